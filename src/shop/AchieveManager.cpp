#include "shop/AchieveManager.h"

#include "app/MessageWindow.h"
#include "app/ServerList.h"
#include "app/UINotice.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/PrizeRow.h"
#include "stage/StageData.h"

#include <algorithm>

COMPONENT(AchieveManager)

namespace {
using Achieve = AchieveManager::Achieve;
using Type = AchieveManager::AchieveType;
using enum RewardCategory;
using Record = PlayerRecord;

constexpr Achieve kLove[] = {{1, Diamond, 5}, {3, Diamond, 5}, {5, Diamond, 5}, {10, Diamond, 10}, {15, Diamond, 10},
                             {20, Diamond, 10}, {30, Diamond, 15}, {50, Diamond, 5}, {75, Diamond, 5}, {90, Diamond, 10}};
constexpr Achieve kLoginDay[] = {{3, LifeUp, 1}, {7, Cross, 1}, {14, Hammer, 1}, {30, Bomb, 1}, {50, Rainbow, 1},
                                 {100, Diamond, 10}, {150, Diamond, 10}, {200, Diamond, 10}, {250, Diamond, 5}, {300, Diamond, 5},
                                 {350, Diamond, 5}, {365, Diamond, 15}, {500, Diamond, 10}, {750, Diamond, 10}, {1000, Diamond, 30}};
constexpr Achieve kCatNum[] = {{3, Bomb, 1}, {5, Rainbow, 1}, {10, Cross, 1}, {15, LifeUp, 3}, {20, Diamond, 5},
                               {30, Diamond, 10}, {50, Diamond, 5}, {75, Diamond, 5}, {90, Diamond, 10}};
constexpr Achieve kStageNum[] = {{30, Rainbow, 1}, {50, Cross, 1}, {100, LifeUp, 3}, {150, Bomb, 1}, {200, Diamond, 5},
                                 {250, Diamond, 5}, {300, Diamond, 5}, {350, Diamond, 10}};
constexpr Achieve kItemUse[] = {{5, LifeUp, 1}, {10, Bomb, 1}, {30, Cross, 1}, {50, Rainbow, 1}, {75, Hammer, 1},
                                {100, Bomb, 1}, {300, Cross, 1}, {500, Rainbow, 1}, {1000, Hammer, 1}};
constexpr Achieve kLevel[] = {{10, Bomb, 1}, {15, Cross, 1}, {30, Rainbow, 1}, {50, LifeUp, 3}, {60, Hammer, 3}};
constexpr Achieve kPlayTime[] = {{3, Diamond, 3}, {10, Bomb, 1}, {30, Cross, 1}, {50, Rainbow, 1}, {75, Hammer, 1},
                                 {100, Bomb, 1}, {300, Cross, 1}, {500, Rainbow, 1}, {1000, Hammer, 1}};

struct Row {
    std::span<const Achieve> ladder;
    int Record::* taken;
    const char* text;
    int (*counter)();
    int (*most)() = nullptr;                     // that it can count; none: there is no end
};
Record& Player() { return SaveData::instance->data; }
const Row kRows[] = {                            // by their types
    {{}, &Record::strokeAchieveId, "289", [] { return CatManager::StrokeNum; }},
    {{}, &Record::eatAchieveId, "290", [] { return CatManager::EatNum; }},
    {kLove, &Record::loveAchieveId, "291", [] { return CatManager::LoveMaxNum; }},
    {kLoginDay, &Record::loginDayAchieveId, "292", [] { return Player().totalLoginDay; }},
    {kCatNum, &Record::catNumAchieveId, "293", [] { return int(SaveData::instance->tbl_user_catList.size()); }},
    {kStageNum, &Record::stageNumAchieveId, "294", [] { return int(Player().stageStars.size()); }, StageData::stageTotal},
    {{}, &Record::stageClearAchieveId, "295", [] { return Player().stageClearTotal; }},
    {{}, &Record::stageGameOverAchieveId, "296", [] { return Player().stageGameOverTotal; }},
    {kItemUse, &Record::itemUseAchieveId, "297", [] { return Player().itemUseTotal; }},
    {kLevel, &Record::levelAchieveId, "298", [] {
         const Mst_User_Level* level = SaveData::instance->GetLevel().currentLevel;
         return level ? level->id : 1;
     }, [] { return int(SaveData::instance->userLevelList.size()); }},
    {kPlayTime, &Record::playTimeAchieveId, "299", [] { return int(Player().playTime) / 3600; }},
    {{}, &Record::badgeAchieveId, "300", [] { return Player().badgeNum; }},
};
const Row* Find(Type type) { return int(type) >= 0 && type < Type::Max ? &kRows[int(type)] : nullptr; }
}

// Up to the last rung that can be reached.
std::span<const Achieve> AchieveManager::GetAchieveList(AchieveType type) {
    const Row* row = Find(type);
    if (!row || !row->most) {
        return row ? row->ladder : std::span<const Achieve>();
    }
    return row->ladder.first(std::size_t(std::ranges::upper_bound(row->ladder, row->most(), {}, &Achieve::conditionNum) - row->ladder.begin()));
}
int AchieveManager::GetAchieveConditionNum(AchieveType type) { return Find(type) ? Find(type)->counter() : 0; }
int AchieveManager::GetAchieveSaveId(AchieveType type) { return Find(type) ? Player().*Find(type)->taken : 0; }
void AchieveManager::SetAchieveSaveId(AchieveType type, int id) {
    if (Find(type)) {
        Player().*Find(type)->taken = id;
    }
}
const Achieve* AchieveManager::CheckAchieve(AchieveType type, int value) {
    const auto ladder = GetAchieveList(type);
    const auto found = std::ranges::find(ladder, value, &Achieve::conditionNum);
    return found == ladder.end() ? nullptr : &*found;
}

void AchieveManager::CheckAchieveNoticeNum() {
    int ready = 0;
    for (int type = 0; type < int(Type::Max); type++) {
        const auto ladder = GetAchieveList(Type(type));
        const int next = GetAchieveSaveId(Type(type));
        ready += next >= 0 && next < int(ladder.size()) && GetAchieveConditionNum(Type(type)) >= ladder[std::size_t(next)].conditionNum;
    }
    UINotice::SetNotice(UINoticeType::Achieve, ready);
}
void AchieveManager::OnStep() {
    constexpr float between = 5;
    if ((count += Time::delta()) >= between) {
        count = 0;
        CheckAchieveNoticeNum();
    }
}

void AchieveManager::Open() {
    CageWindowManager::CancelFunctionStatic();
    CreateAchieve();
    achieveWindow->Open();
}

// Of each ladder what was taken and the next one.
void AchieveManager::CreateAchieve() {
    std::vector<Entry> groups[3];                // ready, to come, taken
    for (int type = 0; type < int(Type::Max); type++) {
        const auto ladder = GetAchieveList(Type(type));
        const int next = GetAchieveSaveId(Type(type)), counter = GetAchieveConditionNum(Type(type));
        for (int id = 0; id < int(ladder.size()) && id <= next; id++) {
            const bool reached = counter >= ladder[std::size_t(id)].conditionNum;
            groups[!reached ? 1 : id < next ? 2 : 0].push_back({Type(type), id});
        }
    }
    achieveAllDirect.clear();
    for (const auto& group : groups) {
        achieveAllDirect.insert(achieveAllDirect.end(), group.begin(), group.end());
    }
    list->Show(int(achieveAllDirect.size()), [this](SceneObject& object, int index) {
        const Entry entry = achieveAllDirect[std::size_t(index)];
        const Achieve& achieve = GetAchieveList(entry.type)[std::size_t(entry.id)];
        const int counter = GetAchieveConditionNum(entry.type), needed = achieve.conditionNum;
        const bool reached = counter >= needed, done = reached && entry.id < GetAchieveSaveId(entry.type);
        PrizeRow& row = *object.GetComponent<PrizeRow>();
        row.Show({achieve.itemCategory, 1, achieve.itemNum}, LocalizationCustom::Get(Find(entry.type)->text), "",
                 done ? PrizeRow::State::Done : reached ? PrizeRow::State::Ready : PrizeRow::State::Waiting);
        const bool hours = entry.type == Type::PlayTime;
        row.ShowMeter(std::min(float(counter) / float(needed), 1.0f),
                      (hours && reached ? "" : AmountText(std::min(counter, needed)) + "/") + AmountText(needed) +
                          (hours ? LocalizationCustom::Get("254") : ""));
        row.take = [this, type = entry.type] { Take(type); };
    });
}

// Noted first: the grant saves both.
void AchieveManager::Take(AchieveType type) {
    const auto ladder = GetAchieveList(type);
    const int next = GetAchieveSaveId(type);
    if (next >= int(ladder.size()) || GetAchieveConditionNum(type) < ladder[std::size_t(next)].conditionNum) {
        return;
    }
    const Achieve& achieve = ladder[std::size_t(next)];
    SetAchieveSaveId(type, next + 1);
    BuyDiamondWindow::GetItem(achieve.itemCategory, 1, achieve.itemNum);
    CreateAchieve();
    CheckAchieveNoticeNum();
    if (const auto window = CageWindowManager::Window<GetWindow>()) {
        window->Open({{achieve.itemCategory, 1, achieve.itemNum}});
    }
}
