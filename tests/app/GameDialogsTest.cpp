// The questions of a phone, where the game asks them itself.
#include "Game.h"

#include "app/GameDialogs.h"
#include "app/MessageWindow.h"
#include "app/SceneCalls.h"

TEST(GameDialogs, AskOneAfterTheOtherAndForgetWhatIsTakenBack) {
    LoadScene("Start");
    SceneObject& lamp = SceneObject::Create("Lamp");
    lamp.AddComponent<QuilEvent>();
    GameDialogs& dialogs = Get<GameDialogs>("Dialogs");
    const Device::Choice off{"Off", Call{lamp, "ActiveFalse"}, ""}, on{"On", Call{lamp, "ActiveTrue"}, ""};
    dialogs.Ask({"Light", "Which?", {off, on}});
    dialogs.Ask({"Light", "And now?", {on}});
    const std::string first = dialogs.answers.front()->Path();
    Steps(60);
    Tap(first);
    Steps(2);
    EXPECT_FALSE(lamp.active());
    Steps(120);
    Tap(first);
    Steps(2);
    EXPECT_TRUE(lamp.active());

    Steps(60);
    dialogs.Ask({"Light", "Off?", {off}});
    Steps(60);
    dialogs.CloseQuestions();
    dialogs.Answer("0");                         // a finger that was quicker than the window
    Steps(60);
    EXPECT_TRUE(lamp.active());
    EXPECT_FALSE(dialogs.question->GetWindowActiveInHierarchy());
}
