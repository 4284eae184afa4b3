// In somebody else's home: whose it is, what they say to guests, and the way back.
#pragma once

#include "engine/Component.h"

class Label;
class Sprite;

class VisitHeader : public Component {
public:
    void ReturnMyHome();
    void ToggleComment();

    Link<Label> visitUserNameLabel, commentLabel;
    Link<Sprite> portrait;                       // one of the cats
    Link<SceneObject> comment;

    FIELDS(VisitHeader, visitUserNameLabel, commentLabel, portrait, comment)
    CALLS(VisitHeader, ReturnMyHome, ToggleComment)

    void OnStart() override;
    void OnStep() override;
};
