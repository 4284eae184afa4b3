// Sparks on the world map where a finger comes down, and a trail that follows it.
#pragma once

#include "engine/Component.h"

class Particles;
class Sprite;
class TweenScale;

class TouchParticle : public Component {
public:
    // Set in the scene.
    Link<Sprite> sprite;                         // the mark under the finger …
    Link<TweenScale> tweenScale;                 // … and how it spreads
    Link<Particles> particle, trail;             // at the touch; behind the finger
    FIELDS(TouchParticle, sprite, tweenScale, particle, trail)
    CALLS(TouchParticle, EndTween)

    void OnStep() override;
    void EndTween();                             // the mark has spread
};
