/*
 * Shows the device's questions one at a time in a window of the game. Ask only queues; OnStep
 * opens the first question once the window is at rest, and Answer takes it from the queue and runs
 * what was chosen. A question whose window shuts without an answer stays first and is shown again.
 */
#include "app/GameDialogs.h"

#include "app/MessageWindow.h"
#include "engine/Label.h"
#include "engine/Later.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"

COMPONENT(GameDialogs)

namespace {
constexpr int kAnswerHeight = 62, kTextHeight = 130, kMargin = 46;
}

// The first one to wake keeps the post, and OnDestroy gives it up only if it is this one's.
void GameDialogs::OnWake() { Device::dialogs = Device::dialogs ? Device::dialogs : this; }
void GameDialogs::OnDestroy() {
    if (Device::dialogs == this) {
        Device::dialogs = nullptr;
    }
}

void GameDialogs::Ask(Device::Question asked) { waiting.push_back(std::move(asked)); }
void GameDialogs::CloseQuestions() {
    waiting.clear();
    // Without this, a tap while the window closes would let Answer read the front of an empty
    // queue.
    shown = false;
    question->CloseWhenOpened();
}
void GameDialogs::OnStep() {
    // Holds the next question back until the window has finished closing over the last one.
    if (question->isAnimated() || question->GetWindowActiveInHierarchy()) {
        return;
    }
    shown = !waiting.empty();
    if (shown) {
        Show(waiting.front());
        question->Open();
    }
}
void GameDialogs::Show(const Device::Question& asked) {
    question->titleLabel->text(asked.title);
    question->titleLabel->object().parent()->active(!asked.title.empty());
    question->text(asked.message);
    const int top = card->height() / 2 + int(card->object().localPosition().y);         // stays where it is
    int y = top - kMargin - (asked.message.empty() ? 0 : kTextHeight);
    for (std::size_t i = 0; i < answers.size(); i++) {
        SceneObject& answer = *answers[i];
        answer.active(i < asked.choices.size());
        if (answer.active()) {
            answer.localPosition({0, y - kAnswerHeight / 2, 0});
            answer.Child("Label")->GetComponent<Label>()->text(asked.choices[i].text);
            y -= kAnswerHeight;
        }
    }
    // With a message and two answers, y ends 46 + 130 + 2 * 62 = 300 below the top, and the card
    // becomes 323 high. Its centre then moves so that the top edge keeps its place.
    card->height(top - y + kMargin / 2);
    card->object().localPosition({0, top - card->height() / 2, 0});
}
void GameDialogs::Answer(const std::string& number) {
    const std::size_t index = std::size_t(ReadInt(number).value_or(0));
    // The exchange lets a second tap on the same question do nothing.
    if (!std::exchange(shown, false) || index >= waiting.front().choices.size()) {
        return;
    }
    // A copy, because pop_front destroys the question it comes from.
    const Device::Choice chosen = waiting.front().choices[index];
    waiting.pop_front();
    question->CloseWhenOpened();
    if (!chosen.link.empty()) {
        Device::Current().OpenLink(chosen.link);
    }
    Later([call = chosen.call] { call.Run(); });
}

void GameDialogs::ShowProgress(const std::string& title, const std::string& message) {
    progress->titleLabel->text(title);
    progress->text(message);
    progress->Open();
}
void GameDialogs::CloseProgress() { progress->CloseWhenOpened(); }
