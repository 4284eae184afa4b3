// The scene "AssetBundleLoad": brings what the game needs before it can be played, and goes on to the next scene. First
// the packages that every player must have, then each kind of master data that the server has in a newer version.
//
// The app starts through here. Features whose answers come with a list of versions ask CheckUpdateVersion whether the
// player has to come here again.
#pragma once

#include "data/ORMAccessSrv.h"
#include "engine/Component.h"
#include "net/AssetBundle.h"

#include <map>

class Label;
class MessageWindow;
class Sprite;
struct Mst_Srv;

class AssetBundleLoadManager : public Component {
public:
    static void LoadScene(const std::string& nextScene);
    static void GoForRestore();                  // the player's state is to be taken back here

    // A kind of master data (ORMAccessSrv::Category) and the version that the server has.
    struct VersionDto {
        int id = 0, version = 0;
        FIELDS(VersionDto, id, version)
    };
    static bool CheckUpdateVersion(const std::vector<VersionDto>& serverList);

    // A feature that has delivered rows of its own signs in to make them known, each time after the delivery has brought them.
    static bool SignIn(ORMAccessSrv::Category category, void (*load)());

    static constexpr int CatVersion = 6;         // of the packages with the cats' frames
    // The versions of the packages that the server's data names, by address.
    inline static std::map<std::string, int> AssetBundleVersionList;

    // ---- buttons of the two windows
    void ClickRetry();                           // what has failed, once more
    void ClickQuit();
    void ClickStart();                           // play with what is at hand

    // Set in the scene.
    Link<Sprite> progressBar;                    // the part that fills
    Link<SceneObject> runner;                    // walks along with it
    float runnerWay = 0;                         // from an empty bar to a full one
    Link<Label> progressLabel;
    Link<MessageWindow> failedWindow;            // a package is missing without which nothing goes
    Link<MessageWindow> confirmWindow;           // new data is missing; the old will do
    Link<MessageWindow> noRoomWindow;            // nothing can be stored

    void OnStart() override;
    void OnStep() override;

    FIELDS(AssetBundleLoadManager, progressBar, runner, runnerWay, progressLabel, failedWindow, confirmWindow, noRoomWindow)
    CALLS(AssetBundleLoadManager, ClickRetry, ClickQuit, ClickStart)

    // The packages that rows of the server's asset table name, with their versions.
    static std::map<std::string, int> PackagesOf(const std::vector<Mst_Srv>& rows);

private:
    using Packages = std::vector<Vm::AssetBundle::AssetBundleLoadParameter>;
    Routine Deliver();
    Routine LoadPackages(Packages packages, Link<MessageWindow> trouble);
    Routine AskVersions();
    Routine FetchRows(VersionDto category);
    Routine RestoreState();
    Routine Ask(Link<MessageWindow> window);
    void FinishPhase();
    void ShowProgress();

    inline static std::string _nextScene;
    inline static int restores = 0;              // that were tried in this run
    std::vector<VersionDto> versionList;         // as the server has them
    int loadingIdx = 0;                          // finished phases
    float currentProgress = 0;                   // within the current one
    float creeping = 0;                          // above 0 while a server is asked: the bar moves on, ever slower
    float shown = 0;                             // the bar runs after the truth, smoothly
    bool asking = false;                         // a window waits for the player
};
