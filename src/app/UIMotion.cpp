#include "app/UIMotion.h"

#include "engine/Animator.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/TweenComponents.h"

COMPONENT(TweenManager)
COMPONENT(SpriteChangeAnimation)
COMPONENT(SpriteCollorChangeFill)
COMPONENT(InterchangeButton)
COMPONENT(ProgressBar)
COMPONENT(ButtonTapAnimation)

void ProgressBar::OnStep() {
    if (start) {
        object().eulerAngles({0, 0, object().eulerAngles().z + Time::delta() * SPEED * 360});
    }
}

void ButtonTapAnimation::OnEnable() {
    if (anim) {
        anim->controller("");
    }
}
void ButtonTapAnimation::Play(const std::string& animation) {
    if (anim && !downAnim.empty() && !tapAnim.empty()) {
        tapEnable = !tapEnable;
        anim->controller("");
        anim->controller(animation);
    }
}
void ButtonTapAnimation::DownAnimation() {
    if (!tapEnable) {
        Play(downAnim);
    }
}
void ButtonTapAnimation::TapAnimation() {
    if (tapEnable) {
        Play(tapAnim);
    }
}

void TweenManager::OnActiveAll() {
    for (Component* part : object().components()) {
        if (dynamic_cast<TweenPosition*>(part) || dynamic_cast<TweenScale*>(part) || dynamic_cast<Label*>(part)) {
            part->enabled(true);
        }
    }
    for (SceneObject* child : object().children()) {
        Particles::PlayBelow(*child);
    }
}

void TweenManager::OnActiveTweenAll() {
    for (const auto& one : object().GetComponentsBelow<TweenManager>(true)) {
        if (one && one != this) {
            one->OnActiveAll();
        }
    }
}

void TweenManager::TweenSkipAll(const SceneObject& object) {
    for (SceneObject* child : object.children()) {
        for (const auto& tween : child->GetComponentsBelow<Tweener>(true)) {
            if (dynamic_cast<TweenPosition*>(tween.get()) || dynamic_cast<TweenScale*>(tween.get())) {
                tween->duration = 0;
            }
        }
    }
}

void SpriteChangeAnimation::OnStep() {
    timer += Time::delta();
    if (!changeList.empty() && timer >= changeList[num].changeTime) {
        timer = 0;
        num = (num + 1) % changeList.size();
        changeSprite->spriteName(changeList[num].changeSpriteName);
    }
}

void SpriteCollorChangeFill::OnStep() {
    if (changeColorList.empty()) {
        return;
    }
    const float fill = changeSprite->fillAmount();
    std::size_t next = 0;
    while (next < changeColorList.size() && changeColorList[next].changenum < fill) {
        next++;
    }
    if (next == 0 || next == changeColorList.size()) {
        changeSprite->color(changeColorList[next ? next - 1 : 0].color);
        return;
    }
    const auto &lower = changeColorList[next - 1], &upper = changeColorList[next];
    const float share = (fill - lower.changenum) / (upper.changenum - lower.changenum);
    changeSprite->color(Lerp(lower.color, upper.color, share).WithAlpha(upper.color.a));
}

void InterchangeButton::OpenInterchange() {
    const bool forward = animator->GetFloat(SpeedParamName) < 1;
    animator->SetFloat(SpeedParamName, forward ? 1 : -1);
    if (forward ? animator->time() <= 0 : animator->time() >= 1) {
        animator->Replay(forward ? 0 : 1);
    }
}
