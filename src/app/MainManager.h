// The app object. It starts the game in its fixed order (kStart in MainManager.cpp), keeps the clocks that run in every
// scene, and leads out of the game: whatever ends or interrupts it, the player's state is stored and sent first. There
// is one, from the scene "Start" on.
#pragma once

#include "data/SaveDataTypes.h"
#include "engine/Component.h"

class InformationDialog;
class MessageWindow;

class MainManager : public Component {
public:
    inline static Link<MainManager> instance;
    inline static std::string firstScene = "Title";      // where the start leads; "": nowhere, and nothing is started
    inline static bool CheckedATT = false;               // the start has been gone through
    inline static bool& catFlag = SharedState::catFlag;     // cats and the first things of a new player are loaded

    // Blocks all input; lifts itself after three seconds, whatever happens to who asked for it.
    void DisplayFillter(bool blocked);
    // … at least so long, whoever else lifts it. A finger that is still down goes on.
    static void KeepTouchesOff(float seconds);
    [[maybe_unused]] static std::string GetTweetButtonLabel();

    // ---- the way out. The window's cross, the quit questions and "quit" buttons all end in ApplicationQuit.
    void ApplicationQuit();
    void Finish() { ApplicationQuit(); }
    [[maybe_unused]] void AndroidBackButtonNeutral();    // the third button of the question before the end: a page
    std::string backButtonNeutralUrl;

    // ---- what features do in the app's course. Each signs in beside its rules, before the game begins.
    enum class Moment { StartNoLife, StartRoulette, Title, SpecialAd, Max };
    static bool SignIn(Moment moment, void (*act)());
    static void Tell(Moment moment);

    // ---- clocks that run in every scene (MainManagerTime.cpp)
    double playTimeTotal = 0;                            // seconds, this run included
    void InitChancePoint();                              // the time away reaches every countdown, once
    void SetChallengeStage();                            // draws a new one

    // ---- reminders while the game is closed (MainManagerNotifications.cpp)
    void SetNotification();

    // ---- copies of cats and furniture (MainManagerGifts.cpp); they are told apart by identity numbers, from 0
    static void GetCatGift(ORMAccess::CategoryType category, int itemNo, int scale);         // one more
    static int GetIdentityNo(ORMAccess::CategoryType category, int itemNo);                  // of the next copy
    // True: a copy was sold earlier, and this is its number.
    static bool GetIdentityNoWithUseFlagSell(ORMAccess::CategoryType category, int itemNo, int& identityNo);
    [[maybe_unused]] static int GetBuildingTypeIdentityCount(ORMAccess::CategoryType category, int type);    // copies of all buildings of a type

    // ---- ads
    struct AdList {                                      // how the server tunes them
        struct Ad {
            int id = 0, appearanceId = 0, percentage = 0;
            int state01 = 0, state02 = 0, state03 = 0, state04 = 0, state05 = 0, state06 = 0;
            std::string string01, string02;
            FIELDS(Ad, id, appearanceId, percentage, state01, state02, state03, state04, state05, state06, string01,
                   string02)
        };
        std::vector<Ad> adList;
        FIELDS(AdList, adList)
    };
    const AdList::Ad* GetAdFlag(int id) const;           // none when the server says nothing of it
    [[maybe_unused]] void PlaySpecialAd(int index);      // one over the whole screen, for players who are far enough

    // ---- what the server has to say to the player: see InformationDialog
    void OpenInformationDialog(int occasion);

    // Set in the scene "Start".
    Link<SceneObject> displayFillter;
    Link<InformationDialog> informationDialog;
    Link<MessageWindow> copied;                          // a shared text lies on the clipboard

    void OnWake() override;
    void OnStart() override;
    void OnStep() override;
    void OnPause() override { Leave(); }
    void OnResume() override;

    FIELDS(MainManager, displayFillter, informationDialog, copied, backButtonNeutralUrl)
    CALLS(MainManager, ApplicationQuit, Finish, AndroidBackButtonNeutral, PlaySpecialAd)

private:
    void Init();
    void InitLanguage();
    void CheckCrash();
    void UpdateSceneChange();
    void UpdateDisplayFillter();
    void UpdateFirstUser();

    void InitUserLogin();
    void SaveUserLogin();
    void Leave();
    void UpdatePlayTime();
    void UpdateChancePoint();
    void UpdateTrainingStamina();

    Routine RequestNotificationPermissionAsync();

    void InitAdvertisement();
    void UpdateSpecialAd();

    int sceneChangeFrame = 0;                            // frames since the start, until it leads on
    bool onTheWay = false;
    float displayFillterTimer = 0, leavingTimer = 0;
    int startTime = 0;                                   // of the running play period, in seconds of this run
    bool playing = false;                                // one is running
    std::optional<AdList> adList;
    bool specialAdPlay = false;
};
