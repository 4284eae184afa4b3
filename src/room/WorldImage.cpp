#include "room/WorldImage.h"

#include "app/SoundManager.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"

COMPONENT(WorldImage)
COMPONENT(WorldImage2)

namespace {
Wait Fade(const Component& shown, float to, float seconds) {
    return Tween::FadeTo(shown.object(), to, {.duration = seconds, .curve = Curve::Linear});
}
}

void WorldImage::StartWorldImage() {
    object().active(true);
    StartRoutine(Tell());
}

Routine WorldImage::Tell() {
    constexpr float phase1CatTime = 0.75f, phase3TapTime = 0.25f;
    constexpr int phase3TapCount = 3;
    co_await Seconds(1.5f);
    co_await Fade(*_phase1Sprite, 1, 1);
    co_await Fade(*_phase1CatSprite, 1, phase1CatTime);
    co_await Seconds(1);
    co_await Fade(*_phase2Sprite, 1, 1);
    co_await Seconds(1);
    co_await Fade(*_phase3Sprite, 1, 1);
    while (tapCount < phase3TapCount) {
        co_await Seconds(phase3TapTime);
        SceneObject& knock = _phase3TapSprite->object();
        knock.active(!knock.active());
        tapCount += knock.active();
        if (knock.active()) {
            SoundManager::PlaySE("Knock");
        }
    }
    co_await Seconds(1);
    SoundManager::PlaySE("StrokeCry");               // somebody purrs
    co_await Fade(*_phase4Sprite, 1, 1);
    Tween::ScaleTo(_phase4Effect1Sprite->object(), 1, {.duration = 1, .curve = Curve::Linear});
    co_await Tween::ScaleTo(_phase4Effect2Sprite->object(), 1, {.duration = 1, .curve = Curve::Linear});
    co_await Seconds(1);
    co_await Fade(*_phase5Sprite, 1, 1);
    earlier->active(false);                          // else it shines through the last picture while that fades
    co_await Seconds(2.5f);
    co_await Fade(*_panel, 0, 1);
    object().active(false);
}

// ------------------------------------------------------------------------------------------------------------- the second one

void WorldImage2::StartWorldImage() {
    for (const auto& picture : {_phase1Sprite, _phase2Sprite, _phase3Sprite, _phase4Sprite, _whiteSprite}) {
        picture->alpha(0);
    }
    _catsSprite->active(false);
    _catsSprite->localPosition({startPos, 0});
    object().active(true);
    StartRoutine(Tell());
}

Routine WorldImage2::Tell() {
    constexpr float bright = 160 / 255.0f;
    co_await Seconds(1.5f);
    co_await Fade(*_phase1Sprite, 1, 1);
    co_await Fade(*_phase2Sprite, 1, 1);
    StartRoutine(WakeUp());
    co_await Fade(*_phase3Sprite, 1, 1);
    co_await Fade(*_phase4Sprite, 1, 1);
    co_await Seconds(0.5f);
    co_await Fade(*_whiteSprite, bright, 1);
    co_await Seconds(0.5f);
    _catsSprite->active(true);
    Tween::MoveTo(_catsSprite, Vec3(finishPos, 0), {.duration = 3, .curve = Curve::Linear});
    co_await Seconds(2.5f);                          // they still come while all fades
    co_await Fade(*_panel, 0, 0.5f);
    object().active(false);
}
Routine WorldImage2::WakeUp() {
    co_await Seconds(0.5f);
    _phase2Sprite->spriteName("anima2_2");
}

void WorldImage2::OnStep() {
    constexpr float changeTime = 0.5f;
    if ((changeCount += Time::delta()) >= changeTime) {
        changeCount = 0;
        idx = 1 - idx;
    }
    const std::string frame = "_" + NumberText(idx + 1);
    _phase1Sprite->spriteName("anima1" + frame);
    _phase3Sprite->spriteName("anima3" + frame);
    _phase4Sprite->spriteName("anima4" + frame);
}
