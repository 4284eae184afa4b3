// The question before the game ends. The menu key opens it anywhere, the back key on the title.
#pragma once

#include "engine/Component.h"

class MessageWindow;

namespace Velm::Android {
class AndroidButtonDialogQuit : public Component {
public:
    inline static Link<AndroidButtonDialogQuit> instance;

    void Show();
    void Positive();                             // its "yes"

    Link<MessageWindow> window;

    void OnWake() override { instance = *this; }
    void OnStep() override;

    FIELDS(AndroidButtonDialogQuit, window)
    CALLS(AndroidButtonDialogQuit, Show, Positive)
};
}
