// The player's consent to being recognised by ads, which one kind of phone asks for before anything else may start. On
// the others there is nothing to ask, and the start goes on at once. The component is the page that is shown before that
// question: a picture and a button.
#pragma once

#include "engine/Component.h"
#include "engine/Picture.h"

class Sprite;

class ATTManager : public Component {
public:
    static void Check(const std::function<void()>& finish) {
        if (finish) {
            finish();
        }
    }

    void Initialize(std::function<void()> finish);           // shows it
    void ClickNext();                                        // the button: it goes, and `finish` is called

    Link<Sprite> dialog, button;
    PictureRef dialogJp, dialogEn, buttonJp, buttonEn;
    FIELDS(ATTManager, dialog, button, dialogJp, dialogEn, buttonJp, buttonEn)
    CALLS(ATTManager, ClickNext)

private:
    std::function<void()> finishAction;
};
