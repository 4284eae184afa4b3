#include "shop/RecordManager.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/Tabs.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/RecycledRows.h"

#include <array>

COMPONENT(RecordManager)

namespace {
constexpr int kOnPlank = 5, kPlanks = 3;                 // of a kind
struct Kind {
    const char* title;
    const char* icon;
    std::array<int, kOnPlank * kPlanks> marks;
    int (*reached)();
};
int Hours() { return int(MainManager::instance->playTimeTotal / 3600); }
const Kind kKinds[] = {
    {"hours at home", "kit/icon_clock", {1, 3, 5, 7, 10, 15, 20, 30, 40, 50, 60, 75, 100, 150, 300}, Hours},
    {"visits", "kit/icon_home", {3, 5, 10, 20, 30, 50, 100, 150, 200, 300, 400, 500, 600, 750, 1000},
     [] { return SaveData::instance->data.loginTotal; }},
    {"stages", "kit/icon_play", {3, 5, 10, 15, 20, 30, 40, 50, 60, 70, 80, 100, 110, 120, 150},
     [] { return int(SaveData::instance->data.stageStars.size()); }}};
constexpr const char* kMetals[] = {"wood", "iron", "copper", "silver", "gold"};    // three of each

void ShowPlank(SceneObject& plank, int index) {
    const Kind& kind = kKinds[index / kPlanks];
    const int reached = kind.reached(), first = index % kPlanks * kOnPlank;
    SceneObject& title = *plank.Find("Title");
    title.active(first == 0);
    title.Find("Icon")->GetComponent<Sprite>()->picture(FindPicture(kind.icon));
    title.Find("Text")->GetComponent<Label>()->text(LocalizationCustom::Get(kind.title));
    title.Find("Number")->GetComponent<Label>()->text(NumberText(reached));
    for (int i = 0; i < kOnPlank; i++) {
        const int mark = kind.marks[std::size_t(first + i)];
        SceneObject& trophy = *plank.Find("Trophy " + NumberText(i + 1));
        Sprite& cup = *trophy.GetComponent<Sprite>();
        cup.spriteName(std::string("trophy_") + kMetals[(first + i) / 3]);
        cup.alpha(reached >= mark ? 1 : 0.3f);
        trophy.Find("Number")->GetComponent<Label>()->text(NumberText(mark));
    }
}
}

std::string RecordManager::TimeText(double seconds) {
    const auto whole = std::int64_t(seconds);
    const int days = int(whole / 86400), rest = int(whole % 86400);
    return (days > 0 ? NumberText(days) + "." : "") + NumberText(rest / 3600, 2) + ":" + NumberText(rest / 60 % 60, 2) + ":" +
           NumberText(rest % 60, 2);
}

void RecordManager::Open() {
    SwitchTab("Record");
    trophies->Show(int(std::size(kKinds)) * kPlanks, ShowPlank);
    window->Open();
}
void RecordManager::SwitchTab(std::string tab) {
    const bool records = tab == "Record";
    tabs->chosen(records ? 0 : 1);
    recordWindow->active(records);
    trophyWindow->active(!records);
}
void RecordManager::OnStep() {
    if (!window->GetWindowActiveInHierarchy()) {
        return;
    }
    const PlayerRecord& player = SaveData::instance->data;
    values[0]->text(TimeText(MainManager::instance->playTimeTotal));
    values[1]->text(NumberText(player.loginTotal));
    values[2]->text(NumberText(int(player.stageStars.size())));
    values[3]->text(NumberText(player.endressScore));
}
