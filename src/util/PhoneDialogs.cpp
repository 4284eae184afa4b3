/*
 * Turns alerts, menus and the question before the end into a Device::Question, whose choices carry
 * a call by name or a link. Alerts, the menu and SimpleDialog go through Ask, which leaves out
 * buttons without a text; AppExitDialog builds its question itself. Two of the components wait for
 * their step: one for the Menu key, one for its `open` flag.
 */
#include "util/PhoneDialogs.h"

#include "engine/Input.h"
#include "engine/Time.h"

using Velm::Android::AlertDialog;

COMPONENT(Velm::Android::AndroidMenuButton)
COMPONENT(Velmora::Android::Dialog::SimpleDialog)

namespace {
constexpr float kSpan = 1;
constexpr std::size_t kMenuCount = 6;

Device::Choice Choice(const AlertDialog::Button& button) {
    return {button.text, Call{button.gameObject, button.method, button.value, true}, ""};
}
void Ask(const std::string& title, const std::string& message, const std::vector<AlertDialog::Button>& buttons) {
    Device::Question question{title, message, {}};
    for (const auto& button : buttons) {
        if (!button.text.empty()) {
            question.choices.push_back(Choice(button));
        }
    }
    Device::Current().Ask(std::move(question));
}
}

namespace Velm::Android {
void AlertDialog::Show(const Paramater& paramater) {
    Ask(paramater.title, paramater.message,
        {paramater.positiveButton, paramater.neutralButton, paramater.negativeButton});
}

void ProgressDialog::Show(const std::string& title, const std::string& message) {
    Device::Current().ShowProgress(title, message);
    shown = true;
}
void ProgressDialog::Close() {
    Device::Current().CloseProgress();
    shown = false;
}

// The wait runs down to 0 and a press before that is dropped, not kept for later. OnResume clears
// it.
void AndroidMenuButton::OnLateStep() {
    span = std::max(span - Time::delta(), 0.0f);
    if (span <= 0 && Input::WentDown(Key::Menu) && !item.empty()) {
        span = kSpan;
        // The first six are taken before Ask drops those without a text: of eight items with an
        // empty one in front, five are shown.
        Ask("", "", {item.begin(), item.begin() + std::ptrdiff_t(std::min(item.size(), kMenuCount))});
    }
}
}

void Velmora::Android::AppExitDialog::Open(const AlertDialog::Button& positive, const std::string& neutralText,
                                           const std::string& neutralURL, const std::string& negativeText) {
    // Nothing is filtered here, so all three choices are passed on even with empty texts. The
    // neutral one has only a link, the negative one neither call nor link.
    Device::Current().Ask({"", "", {Choice(positive), {neutralText, {}, neutralURL}, {negativeText, {}, ""}}});
}

namespace Velmora::Android::Dialog {
void SimpleDialog::Open() { Ask(title, text, {positive, neutral, negative}); }
void SimpleDialog::OnStep() {
    // The flag is cleared before opening, so one setting asks once and not in every frame.
    if (std::exchange(open, false)) {
        Open();
    }
}
void SimpleDialog::OnDisable() {
    // Used up by the first disabling; a later one closes nothing unless the flag is set again.
    if (std::exchange(autoClose, false)) {
        Close();
    }
}
}
