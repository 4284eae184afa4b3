#include "stage/TouchParticle.h"

#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Particles.h"
#include "engine/Sprite.h"
#include "engine/TweenComponents.h"

COMPONENT(TouchParticle)

void TouchParticle::OnStep() {
    const std::vector<Touch>& touches = Input::touches();
    if (touches.empty() || touches[0].ending()) {
        trail->Stop();
        return;
    }
    object().position(Picking::ToWorld(object(), touches[0].place));
    if (touches.size() == 1 && touches[0].phase == TouchPhase::Began) {
        sprite->alpha(0.75f);
        tweenScale->Restart();
        particle->Clear();
        particle->Play();
    }
    // The trail begins when the sparks are half burnt, and goes on as long as the finger stays.
    if (particle->time() >= particle->startLifetime() / 2 && !(trail->isPlaying() && trail->time() < trail->duration)) {
        trail->Play();
    }
}
void TouchParticle::EndTween() { sprite->alpha(0); }
