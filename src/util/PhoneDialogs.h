// The phone's own dialogs: an alert with up to three buttons, a mark that something goes on, an option menu, the question
// before the end. A pressed button is a call by name. A desktop has none: there they are windows of the game (GameDialogs).
#pragma once

#include "engine/Component.h"
#include "engine/Device.h"

namespace Velm::Android {
class AlertDialog {
public:
    struct Button {
        std::string text;
        Link<SceneObject> gameObject;
        std::string method, value;
        FIELDS(Button, text, gameObject, method, value)
    };
    struct Paramater {
        std::string title, message;
        Button positiveButton, neutralButton, negativeButton;         // without a text: not shown
    };
    static void Show(const Paramater& paramater);
};

class ProgressDialog {
public:
    static void Show(const std::string& title, const std::string& message);
    static void Close();
    [[maybe_unused]] static bool IsShow() { return shown; }

private:
    inline static bool shown = false;
};

// The Menu key opens a list of things to do, once a second at most.
class [[maybe_unused]] AndroidMenuButton : public Component {
public:
    std::vector<AlertDialog::Button> item;       // six at most

    void OnLateStep() override;
    void OnResume() override { span = 0; }

    FIELDS(AndroidMenuButton, item)

private:
    float span = 0;
};
}

namespace Velmora::Android {
// The question before the end, with a link to something else beside "yes" and "no".
class AppExitDialog {
public:
    static void Open(const Velm::Android::AlertDialog::Button& positive, const std::string& neutralText,
                     const std::string& neutralURL, const std::string& negativeText);
};
}

namespace Velmora::Android::Dialog {
// An alert that stands in a scene: setting `open` shows it in the next frame.
class [[maybe_unused]] SimpleDialog : public Component {
public:
    using Button = Velm::Android::AlertDialog::Button;

    bool open = false;
    bool autoClose = false;                      // with its object, all dialogs close
    std::string title, text;
    Button positive, neutral, negative;

    void Open();
    void Close() { Device::Current().CloseQuestions(); }

    void OnStep() override;
    void OnDisable() override;

    FIELDS(SimpleDialog, open, autoClose, title, text, positive, neutral, negative)
    CALLS(SimpleDialog, Open, Close)
};
}
