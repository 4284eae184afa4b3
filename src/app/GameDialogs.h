// What a phone would ask in dialogs of its own stands in a window of the game where the device has none: a question with up
// to six answers, one after the other, and the word that something goes on.
#pragma once

#include "engine/Component.h"
#include "engine/Device.h"

#include <deque>

class Label;
class MessageWindow;
class Sprite;

class GameDialogs : public Component, public Device::Dialogs {
public:
    Link<MessageWindow> question, progress;
    Link<Sprite> card;                           // as high as its answers need
    std::vector<Link<SceneObject>> answers;      // buttons, from the top

    void Ask(Device::Question asked) override;
    void CloseQuestions() override;
    void ShowProgress(const std::string& title, const std::string& message) override;
    void CloseProgress() override;

    void Answer(const std::string& number);
    void OnWake() override;
    void OnStep() override;
    void OnDestroy() override;

    FIELDS(GameDialogs, question, progress, card, answers)
    CALLS(GameDialogs, Answer)

private:
    void Show(const Device::Question& asked);

    std::deque<Device::Question> waiting;        // the first one is shown
    bool shown = false;
};
