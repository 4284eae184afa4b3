/*
 * Shows the stars of a result in two rounds. InitStar copies three frames, three landing stars and
 * three flying ones from templates, all in one layout. UpdateStar then reveals the frames and the
 * earned stars by timers, and StartNewStarTween sends off the newly won ones. In both rounds only
 * the star marked last reports its end, through Complete, so whoever waits isn't called for the
 * others.
 */
#include "play/StarManager.h"

#include "app/SoundManager.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"

COMPONENT(StarBase)
COMPONENT(StarManager)

// ------------------------------------------------------------------------------------------------------------- one star

void StarBase::Complete() {
    if (last) {
        Send(onCompleteTarget, onComplete);
    }
}

void StarBase::Land(float scale) {
    Tween::ScaleTo(star->object(), Axes(scale, scale),
                   {.duration = 1.2f, .curve = Curve::OutBounce, .then = {this, &StarBase::Complete}});
}

void StarBase::Fly() {
    if (!moveTarget) {
        FinishNewStarTween();
        return;
    }
    // The manager's own position is taken off because the star's move is counted from there; z is
    // left as it was.
    const Vec3 to = moveTarget->localPosition() - starManager->object().localPosition();
    Tween::MoveTo(object(), Axes(to.x, to.y),
                  {.duration = 0.75f, .curve = Curve::InOutCubic, .then = {this, &StarBase::FinishNewStarTween}});
}

void StarBase::FinishNewStarTween() {
    if (bonusParticle) {
        bonusParticle->object().active(false);
    }
    if (last && heartParticle) {
        heartParticle->object().active(true);
        heartParticle->Play();
    }
    Tween::ScaleTo(scaleObject, 0, {.duration = 1.5f});
    // Complete hangs on the turn, so the message goes out after 0.3 seconds, while the shrinking
    // still runs.
    Tween::TurnTo(rotateObject, 720, {.duration = 0.3f, .then = {this, &StarBase::Complete}});
}

// ---------------------------------------------------------------------------------------------------------- all of them

SceneObject& StarManager::Place(SceneObject& base, int index, const char* name) const {
    // The template is the left one and the right one mirrors it: from x -100, y -20 and turn 15
    // come (-100, -20) at 15, (0, 0) at 0 and (100, -20) at -15.
    const float side = float(1 - index);                 // left, centre, right
    const Vec3 at = base.localPosition(), turn = base.writtenEulerAngles();
    SceneObject& copy = base.Copy();
    copy.name = name + std::to_string(index + 1);
    copy.localPosition({at.x * side, index == 1 ? 0 : at.y, at.z});
    copy.localEulerAngles({turn.x, turn.y, turn.z * side});
    return copy;
}

// stars must be 0 to 3, since UpdateStar indexes starList up to it. With 0, no star is last and
// nothing is reported.
void StarManager::InitStar(int stars, int previousStars) {
    starTotal = stars;
    prevStarTotal = previousStars;
    starCount = 0;
    starTimer = wakuTimer = 0;
    newStarFlag = false;
    starBase->object().active(false);
    newStarBase->object().active(false);
    starFrame->active(false);
    for (int i = 0; i < 3; i++) {
        starLFrameist.push_back(Place(starFrameBase->object(), i, "StarFrame_"));

        StarBase& star = *Place(starBase->object(), i, "Star_").GetComponent<StarBase>();
        star.last = starTotal == i + 1;
        star.Land(i == 1 ? StarBase::defaultScaleCenter : StarBase::defaultScale);
        starList.push_back(star);

        StarBase& flying = *Place(newStarBase->object(), i, "NewStar_").GetComponent<StarBase>();
        flying.last = starTotal == i + 1;
        // With 3 stars now and 1 before, the second and third are new. Whenever there are new
        // ones, the last star is among them.
        flying.newStar = i < starTotal && prevStarTotal < i + 1;
        newStarFlag |= flying.newStar;
        newStarList.push_back(flying);
    }
    starFrameBase->object().active(false);
    Tween::ScaleTo(starFrame, Axes(1, 1), {.duration = 0.5f, .curve = Curve::OutBounce});
}

void StarManager::UpdateStar() {
    const float seconds = Time::delta();
    if (starCount < starTotal) {
        starTimer += seconds;
        if (starTimer > starDiray) {
            starList[std::size_t(starCount++)]->object().active(true);
            SoundManager::PlaySE("Star");
            starTimer = 0;
        }
    }
    if (!starFrame->active()) {
        wakuTimer += seconds;
        if (wakuTimer > starDiray) {
            starFrame->active(true);
        }
    }
}

// Without a new star this only plays the sound and nothing reports back; newStarFlag tells that
// beforehand.
void StarManager::StartNewStarTween() {
    for (const auto& star : newStarList) {
        if (star->newStar) {
            star->object().active(true);
            star->Fly();
        }
    }
    SoundManager::PlaySE("GetExp");
}
