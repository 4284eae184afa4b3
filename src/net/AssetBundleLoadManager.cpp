#include "net/AssetBundleLoadManager.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SoundManager.h"
#include "data/Global.h"
#include "data/LocalizationCustom.h"
#include "data/ORMAccessMst.h"
#include "data/ORMAccessSrv.h"
#include "data/SaveData.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Label.h"
#include "engine/Package.h"
#include "engine/Sprite.h"
#include "engine/Text.h"
#include "engine/Time.h"
#include "net/AtlasList.h"
#include "net/JsonController.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "util/TestComponents.h"

#include <algorithm>
#include <optional>

using namespace Vm::AssetBundle;
using Velmora::Scenic::WWW::Json::URL;
using Category = ORMAccessSrv::Category;

COMPONENT(AssetBundleLoadManager)

namespace {
constexpr int kSteps = int(Category::Max) - 1;
constexpr int kPhases = kSteps + 2;              // the packages, the versions, each kind of master data
constexpr float kBarSpeed = 1.6f;                // of the whole bar, a second
constexpr int kSoundVersion = 1;
constexpr int kLongestRange = 1000;
constexpr std::size_t kMostPackages = 3000;      // that the server's rows may name

// The sound effects that every player must have.
constexpr const char* kSounds[] = {
    "AnimalCatch", "AnimalRelease", "BigStuffedToy", "BlockClash", "BlockSwap", "Bomb", "BookFlip", "Box",
    "BuildingComplete", "BuildingFinish", "BuildingHarvest", "BuyShop", "CashExchange", "ChangeShopCategory",
    "CityLevelUp", "ClearBlock", "Clock", "CropHarvest", "CropPlanting", "Cry", "Damage", "Do", "Do_High",
    "DrinkWater", "Dust", "EatFood", "EnemyExplosion", "Fa", "FallFinish", "FatHouse", "Flower", "FoodHarvest",
    "Gacha", "GameOver", "GetDiamond", "GetExp", "GetNewCat", "HeartSound", "HinderCrush", "Hurdle", "La",
    "LevelUp", "LineRelease", "LockCrush", "LoginBonus", "Mi", "MouseBorn", "MouseCrush", "Mushroom", "MusicBox",
    "OrangeCatDoll", "OrderButton", "OrderRecieve", "OrderRewardReceive", "OrderStamp1", "OrderStamp2", "Piano",
    "Rainbow", "RainbowBlockCreate", "Re", "RebornLockBreak", "RebornLockReborn", "ReleaseNewCat", "Rest5Touch",
    "RestTouchBonus", "Ribbon", "Santa", "SantaCatDoll", "Seed", "SetFood", "Si", "Sol", "SpecialBlockCreate",
    "SpecialMixBomb", "SpecialMixLine", "StageClear", "StageLockOpen", "StageOpen", "Star", "Stroke", "StrokeAngry",
    "StrokeCry", "StrokeExp", "TimeBomb", "TimeCountDown", "TouchSound", "TrainingLevelUp", "TreeConstruction",
    "TreeFinish", "TreeHarvest", "UseDiamond", "UseHammer", "WakeUp", "Wheel",
};

// What makes delivered rows known, by category. The first one is about packages, and no such step; features sign in for theirs.
using LoadStep = void (*)();
constinit LoadStep loadSteps[kSteps] = {
    nullptr,
    LocalizationSrv::Load,
    [] { SaveData::instance->AddSrvBuilding(); },
    [] { SaveData::instance->AddSrvItem(); },
    [] { SaveData::instance->AddSrvRecipe(); },
    [] { SaveData::instance->AddSrvCat(); },
    [] { SaveData::instance->AddSrvCatEffect(); },
    nullptr,                                     // BabyCare
    nullptr,                                     // PuzzleStage
    [] { SaveData::instance->AddSrvStageItem(); },
};
void RunLoadStep(int category) {
    if (const auto step = loadSteps[category - 1]) {
        World::Guard(nullptr, "delivered data", step);
    }
}

struct VersionJson : Vm::Json::JsonBase {
    std::vector<AssetBundleLoadManager::VersionDto> versionList;
    FIELDS(VersionJson, versionList)
};
struct MstData {
    int id = 0;
    std::string data;
    int version = 0, need_app_ver = 0;
    FIELDS(MstData, id, data, version, need_app_ver)
};
struct MstDataJson : Vm::Json::JsonBase {
    std::optional<std::vector<MstData>> dataList;        // a reply without one is none; an empty one empties the table
    FIELDS(MstDataJson, dataList)
};

int StoredVersion(const std::vector<Mst_Version>& stored, int category) {
    const auto row = std::ranges::find(stored, category, &Mst_Version::id);
    return row == stored.end() ? 0 : row->version;
}

// Hands a package to those who use it all the time; of the others it is enough that they are stored.
void HandOver(AssetBundleLoader& loader) {
    if (!loader.AssetBundle) {
        return;
    }
    const std::string& name = loader.AssetBundle->name();
    if (name.find("se_") != std::string::npos) {
        SoundManager::InitializeSE(loader.Clip(name.substr(3)));
    } else if (name.find("atlas") != std::string::npos) {
        AtlasList::SetServerAtlas(name, loader.Atlas());
    }
    AssetBundleLoaderManager::RemoveAssetBundleLoaderFromCache(loader.parameter.Url);
}

std::vector<AssetBundleLoadParameter> NeededPackages() {
    std::vector<AssetBundleLoadParameter> packages;
    for (const Mst_Cat& cat : ORMAccessMst::Instance()->GetMstCatAll()) {
        if (cat.id != 1) {
            packages.push_back({URL::AssetBundle() + "chara_" + NumberText(cat.id), AssetBundleLoadManager::CatVersion});
        }
    }
    for (const char* sound : kSounds) {
        packages.push_back({URL::AssetBundle() + "se_" + Lowercase(sound), kSoundVersion});
    }
    return packages;
}
}

// ------------------------------------------------------------------------------------------------------ who comes here

void AssetBundleLoadManager::LoadScene(const std::string& nextScene) {
    _nextScene = nextScene;
    SceneManager2::instance->Load("AssetBundleLoad");
}

// The way may not be free at once: one scene may just be following another.
void AssetBundleLoadManager::GoForRestore() {
    if (!SceneManager2::instance) {
        return;                                  // the start of the program leads there
    }
    SceneManager2::instance->StartRoutine([before = restores]() -> Routine {
        while (restores == before) {
            const std::string& scene = World::activeScene();
            if (scene != "Start" && scene != "AssetBundleLoad") {
                LoadScene("Title");
            }
            co_await NextFrame();
        }
    });
}

bool AssetBundleLoadManager::SignIn(Category category, LoadStep load) {
    loadSteps[int(category) - 1] = load;
    return true;
}

bool AssetBundleLoadManager::CheckUpdateVersion(const std::vector<VersionDto>& serverList) {
    if (serverList.empty()) {
        return false;
    }
    const auto stored = ORMAccessSrv::Instance()->GetMstVersion();
    return stored.empty() || std::ranges::any_of(serverList, [&](const VersionDto& one) {
        return one.id <= kSteps && one.version >= 1 && StoredVersion(stored, one.id) < one.version;
    });
}

// -------------------------------------------------------------------------------------------------------- the delivery

void AssetBundleLoadManager::OnStart() {
    Test::Destroy();
    AssetBundleLoaderManager::RemoveAllAssetBundleLoaderFromCache();
    ShowProgress();
    StartRoutine(Deliver());
}

Routine AssetBundleLoadManager::Deliver() {
    co_await Seconds(0.5f);
    while (!SaveData::instance->hasMasters()) {
        co_await Ask(noRoomWindow);
    }
    co_await LoadPackages(NeededPackages(), failedWindow);
    SoundManager::InitializeOwnSE();
    FinishPhase();
    co_await AskVersions();
    FinishPhase();
    const auto stored = ORMAccessSrv::Instance()->GetMstVersion();
    for (std::size_t i = 0; i < versionList.size() && i < kSteps; i++) {
        const VersionDto category = versionList[i];
        if (category.id >= 1 && category.id <= kSteps) {             // else a kind that this game doesn't know
            if (StoredVersion(stored, category.id) < category.version) {
                co_await FetchRows(category);
            }
            co_await NextFrame();
            RunLoadStep(category.id);
            if (Category(category.id) == Category::Asset) {
                AssetBundleVersionList = PackagesOf(ORMAccessSrv::Instance()->GetMstSrv(Category::Asset));
                Packages packages;
                for (const auto& [url, version] : AssetBundleVersionList) {
                    packages.push_back({url, version});
                }
                co_await LoadPackages(std::move(packages), confirmWindow);
            }
        }
        FinishPhase();
    }
    co_await RestoreState();
    loadingIdx = kPhases;
    co_await Until([this] { return shown >= 1; });
    SceneManager2::instance->Load(_nextScene);
}

void AssetBundleLoadManager::FinishPhase() {
    loadingIdx++;
    currentProgress = creeping = 0;
}

Routine AssetBundleLoadManager::LoadPackages(Packages packages, Link<MessageWindow> trouble) {
    while (true) {
        std::vector<std::shared_ptr<AssetBundleLoader>> loaders;
        for (const auto& package : packages) {
            loaders.push_back(AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload(package, HandOver));
        }
        const auto failed = [](const auto& loader) { return !loader->error.empty(); };
        const auto complete = [](const auto& loader) { return loader->IsComplete; };
        while (!std::ranges::all_of(loaders, complete) && std::ranges::none_of(loaders, failed)) {
            float sum = 0;
            for (const auto& loader : loaders) {
                sum += loader->Progress();
            }
            currentProgress = sum / float(loaders.size());
            co_await NextFrame();
        }
        if (std::ranges::none_of(loaders, failed)) {
            co_return;
        }
        co_await Ask(trouble);
    }
}

Routine AssetBundleLoadManager::AskVersions() {
    while (versionList.empty()) {
        creeping = 1;
        const Vm::Json::JsonController<VersionJson> request(
            URL::GetVersion(), [this](VersionJson& reply) { versionList = reply.versionList; }, nullptr,
            {{"deviceId", Global::deviceId}}, this);
        co_await Until([&request] { return request.IsComplete(); });
        if (versionList.empty()) {
            co_await Ask(confirmWindow);
        }
    }
}

// The rows and their version are stored in one frame, and so together or not at all.
Routine AssetBundleLoadManager::FetchRows(VersionDto category) {
    const auto taken = std::make_shared<bool>(false);
    while (!*taken) {
        creeping = 1;
        const Vm::Json::JsonController<MstDataJson> request(
            URL::GetMstData(), [taken, category](MstDataJson& reply) {
                if (!reply.dataList) {
                    return;
                }
                std::vector<Mst_Srv> rows;
                for (MstData& row : *reply.dataList) {
                    rows.push_back({row.id, std::move(row.data), row.version, row.need_app_ver});
                }
                auto& database = *ORMAccessSrv::Instance();
                database.DeleteMstSrv(Category(category.id));
                database.ReplaceMstSrv(Category(category.id), rows);
                database.ReplaceVersion(category.id, category.version);
                *taken = true;
            }, nullptr, {{"deviceId", Global::deviceId}, {"type", category.id}}, this);
        co_await Until([&request] { return request.IsComplete(); });
        if (!*taken) {
            co_await Ask(confirmWindow);
        }
    }
}

// All master data is here, and nobody plays. A first restore that fails waits for the next start; of one that was asked
// for, the player hears.
Routine AssetBundleLoadManager::RestoreState() {
    while (UserStatus::LoadUserStatusFirst()) {
        creeping = 1;
        restores++;
        const auto request = UserStatus::LoadUserStatus();
        co_await Until([&request] { return request->isComplete; });
        if (!UserStatus::isForced()) {
            break;
        }
        co_await Ask(confirmWindow);
    }
}

std::map<std::string, int> AssetBundleLoadManager::PackagesOf(const std::vector<Mst_Srv>& rows) {
    std::map<std::string, int> packages;
    for (const Mst_Srv& row : rows) {
        const auto fields = row.GetSplitData();
        const std::string& beginning = fields[0];
        auto add = [&](const std::string& ending) {
            const std::string url = URL::AssetBundle() + beginning + ending;
            if (packages.size() < kMostPackages || packages.contains(url)) {
                int& version = packages.try_emplace(url, row.version).first->second;
                version = std::max(version, row.version);
            }
        };
        if (beginning.empty()) {
            continue;
        }
        if (fields.size() < 2 || fields[1].empty()) {
            add("");
            continue;
        }
        for (const std::string& part : Split(fields[1], ",")) {
            const auto pieces = Split(part, "_");
            const auto from = ReadInt(pieces[0]), to = ReadInt(pieces.size() > 1 ? pieces[1] : pieces[0]);
            if (from && to && std::abs(std::int64_t(*from) - *to) <= kLongestRange) {
                const auto [first, last] = std::minmax<std::int64_t>({*from, *to});
                for (std::int64_t number = first; number <= last; number++) {      // the last one may be the greatest int
                    add(std::to_string(number));
                }
            } else if (!from || !to) {
                for (const std::string& piece : pieces) {
                    add(piece);
                }
            }
        }
    }
    return packages;
}

// --------------------------------------------------------------------------------------------------------- the windows

// Nothing is fetched a second time by itself: the player decides.
Routine AssetBundleLoadManager::Ask(Link<MessageWindow> window) {
    creeping = 0;
    asking = true;
    const bool room = Files::HasRoom();          // where there is none, that is the reason, whatever has failed
    if (confirmWindow) {
        confirmWindow->text(LocalizationCustom::Get(room ? "delivery offline" : "start without room"));
    }
    if (!room && window != confirmWindow) {
        window = noRoomWindow;
    }
    if (window) {
        co_await Until([&window] { return !window->isAnimated(); });          // it may still be closing
        window->Open();
    }
    co_await Until([this] { return !asking; });
}

void AssetBundleLoadManager::ClickRetry() {
    for (const auto& window : {failedWindow, confirmWindow}) {
        if (window) {
            window->CloseWhenOpened();
        }
    }
    asking = false;
}

void AssetBundleLoadManager::ClickQuit() { Game::Close(); }

void AssetBundleLoadManager::ClickStart() {
    StopRoutines();
    restores++;                                  // who wants to play now has what is still to be restored at the next start
    for (int category = 1; category <= kSteps; category++) {
        RunLoadStep(category);
    }
    // What is stored already is shown, too; it arrives while the next scene opens.
    AssetBundleVersionList = PackagesOf(ORMAccessSrv::Instance()->GetMstSrv(Category::Asset));
    for (const auto& [url, version] : AssetBundleVersionList) {
        if (PackageLoad::Stored(url, version)) {
            AssetBundleLoaderManager::LoadAssetBundleFromCacheOrDownload({url, version}, HandOver);
        }
    }
    SceneManager2::instance->Load(_nextScene);
}

// ----------------------------------------------------------------------------------------------------------- the gauge

void AssetBundleLoadManager::OnStep() {
    if (creeping > 0) {
        creeping += Time::delta();
        currentProgress = 1 - 1 / creeping;
    }
    const float truth = std::clamp((float(loadingIdx) + currentProgress) / kPhases, 0.0f, 1.0f);
    shown = std::clamp(truth, shown, shown + kBarSpeed * Time::delta());         // never back
    ShowProgress();
}

void AssetBundleLoadManager::ShowProgress() {
    if (progressBar) {
        progressBar->fillAmount(shown);
    }
    if (runner) {
        runner->localPosition(Vec3(runnerWay * (shown - 0.5f), runner->localPosition().y, 0));
    }
    if (progressLabel) {
        char text[16];
        std::snprintf(text, sizeof text, "%.2f%%", double(shown) * 100);
        progressLabel->text(text);
    }
}
