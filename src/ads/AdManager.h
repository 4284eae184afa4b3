// Where adverts may appear, and how often. The server's table says so; the last one is kept, so that the next start has it at
// once. Without either, a small table of the game's own holds.
#pragma once

#include "engine/Component.h"

#include <functional>
#include <optional>

ENUM(AdSetting,
     None = -1, Mediation = 1, InitInterstitical, TitleExitDialog, TitleInterstiticalIcon, ResultIconLeft, ResultIconCenter,
     ResultIconRight, ResultInterstitical, NoLifeIconLeft, NoLifeIconCenter, NoLifeIconRight, NoLifeGameFeatWall,
     ReferrerInterstitical, ReferrerExitDialog, ScreenSwitchingInterstitical, CloseEventInterstitical, CloseShopInterstitical,
     CloseMenuInterstitical, CloseFurnitureShopInterstitical, RewardInterstitial, ResultFooterIcon, ReturnVisitInterstitical,
     TitleCatInterstitialIcon, CageCatInterstitialIcon, ResultHeaderIcon, PlaygroundSwitchingInterstitical,
     TVCMInterstitial = 30, TVCMInterstitialTest, ParadiseInterstitial)

struct AdTable {
    struct Status {
        int id = 0;                              // of the place; 1000 more outside Japan, 2000 more in Taiwan
        int active = 0;
        int state01 = 0, state02 = 0, state03 = 0, state04 = 0, state05 = 0, state06 = 0, state07 = 0, state08 = 0, state09 = 0,
            state10 = 0;                         // per cent for each of ten networks
        std::string string01, string02, string03, string04, string05;
        FIELDS(Status, id, active, state01, state02, state03, state04, state05, state06, state07, state08, state09, state10, string01,
               string02, string03, string04, string05)
    };
    std::vector<Status> list;
    bool status = false, eof = false;
    FIELDS(AdTable, list, status, eof)
};

class AdManager : public Component {
public:
    inline static int ResultInterstatialPercent = 0;       // after a stage's result
    inline static int BannerPercent = 0, ChangeSceneInterstatial = 0;

    struct Chosen {
        int slot = 0;                            // the network; 0: nothing here
        std::optional<AdTable::Status> row;      // the place's own settings
    };
    static Chosen Judge(AdSetting place) { return Judge(int(place)); }
    static Chosen Judge(int id);
    [[maybe_unused]] static bool AdEnabled(AdSetting place);

    static const AdTable& Table();
    [[maybe_unused]] static const AdTable::Status* GetAdStatus(int position);   // none where the table has no such row
    [[maybe_unused]] static bool IsConnect() { return connected; }    // the last answer of the server was a table
    inline static std::function<void(const AdTable&)> StartExecute;      // once, when the start has its table
    static void Use(AdTable table);              // and keep it. Without rows there are no adverts

    FIELDS(AdManager, loaded)
    void OnStep() override;

private:
    static void Load();
    static void Begin();                         // the start's table is there, or none comes
    static const AdTable::Status* Row(int id);
    static AdTable ReadKept();
    static AdTable DefaultTable();
    static void Keep();
    inline static std::optional<AdTable> table;
    inline static bool connected = false;
    bool loaded = false;
};
