// The yarn wheel, a game of skill: a cat runs in it, and the player throws balls of yarn at its rim. When all of them hang there, a prize
// rolls out; one that touches another ends the game. Courses and prizes come from the server.
//
// It is switched off: nobody sees its button and nothing is asked, until something sets DispFlag.
#pragma once

#include "shop/RouletteList.h"

class AnimalSpriteAnime;
class BuyDiamondButton;

class WheelGame : public Component {
public:
    inline static bool DispFlag = false;
    MEMBER_ENUM(GameMode, Easy, Normal, Hard, Max)
    struct WebData {                             // a course
        int id = 0, category = 0;                // its mode, from 1
        std::string data, time;                  // see SetData; "power&seconds&gain_…", one after another
        FIELDS(WebData, id, category, data, time)
    };
    struct WebDataList {
        std::vector<WebData> wheel_game_list;
        FIELDS(WebDataList, wheel_game_list)
    };
    inline static WebDataList GameData;
    static void Load();
    static std::vector<RouletteList> Prizes(int mode);
    static bool CheckInformation(int mode);      // there are courses, a price and prizes

    void OpenMessageWindow();
    void PlayEasy() { Play(GameMode::Easy); }    // paid for
    void PlayNormal() { Play(GameMode::Normal); }
    void PlayHard() { Play(GameMode::Hard); }
    void Shoot();
    void ClickReStartOne();                      // takes the last ball back …
    void ClickYesReStartOne();
    void ClickSlow();                            // … slows the wheel down
    void ClickYesSlow();
    void CloseResult();

    // Set in the scene.
    Link<MessageWindow> messageWindow, activeFalse, failure;             // the modes, the game, "Oops!"
    Link<MessageWindow> reStartOneCheckWindow, slowCheckWindow;
    Link<SceneObject> wheelGameButton, machine, targetRotate, targetBase, hand;    // the wheel with its cat, what of it turns, a ball on its thread
    Link<AnimalSpriteAnime> cat;
    Link<Label> restLabel, coinNumLabel;
    Link<Sprite> slowTimerBar;
    Link<BuyDiamondButton> reStartOneButton, slowButton;                 // each with "Held"
    std::vector<Link<SceneObject>> modes;                                // their rows
    std::vector<Link<Sprite>> prizes;                                    // of the game that is played
    FIELDS(WheelGame, messageWindow, activeFalse, failure, reStartOneCheckWindow, slowCheckWindow, wheelGameButton, machine, targetRotate, targetBase, hand, cat,
           restLabel, coinNumLabel, slowTimerBar, reStartOneButton, slowButton, modes, prizes)
    CALLS(WheelGame, OpenMessageWindow, PlayEasy, PlayNormal, PlayHard, Shoot, ClickReStartOne, ClickYesReStartOne, ClickSlow, ClickYesSlow, CloseResult)

    void OnStart() override;
    void OnStep() override;

private:
    struct WheelTime {
        float speed, time, plusSpeed;
    };
    void Play(GameMode mode);
    void LoadGameData(GameMode mode);
    static void SetData(std::size_t index, const std::string& text);
    Link<SceneObject> CreateBall(Vec3 place, float width);
    void CreateTargetPlayer(int number);
    void TurnWheel(float seconds);
    void MoveBalls(float seconds);
    void Hang(Link<SceneObject> ball, float angle);
    void Success();
    void Miss();
    void OpenResult(bool won);
    void ReStartOne();
    bool Ask(const BuyDiamondButton& button, int held, MessageWindow& question);
    void Use(BuyDiamondButton& button, int& held);
    void ShowHelper(const BuyDiamondButton& button, int held, bool usable);

    GameMode currentGameMode = GameMode::Easy;
    int currentWheelGameListId = 0;
    std::vector<WheelTime> wheelTimeList;
    std::vector<Link<SceneObject>> hanging;      // on the rim
    std::vector<Link<SceneObject>> targetPlayerList;           // to throw, the next one first
    std::vector<Link<SceneObject>> shootList;    // thrown
    std::size_t wheelTimeIndex = 0;
    float power = 0, wheelTimer = 0, slowTimer = 0;
    bool flipFlag = false, flying = false, gameOver = false;
    int color = 0;
};
