#include "shop/RecordManager.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/Tabs.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "stage/StageData.h"

#include <algorithm>
#include <array>

COMPONENT(RecordManager)

namespace {
constexpr int kOnPlank = 5, kPlanks = 3;                 // of a kind
struct Kind {
    const char* text;                            // "trophy hours": what one is for; with a metal's number: a word about it
    std::array<int, kOnPlank * kPlanks> marks;
    int (*reached)();
    int (*most)() = nullptr;                     // that can be reached; none: there is no end
};
int Hours() { return int(MainManager::instance->playTimeTotal / 3600); }
const Kind kKinds[] = {
    {"trophy hours", {1, 3, 5, 7, 10, 15, 20, 30, 40, 50, 60, 75, 100, 150, 300}, Hours},
    {"trophy logins", {3, 5, 10, 20, 30, 50, 100, 150, 200, 300, 400, 500, 600, 750, 1000}, [] { return SaveData::instance->data.loginTotal; }},
    {"trophy stages", {3, 5, 10, 15, 20, 30, 40, 50, 60, 70, 80, 100, 110, 120, 150}, [] { return int(SaveData::instance->data.stageStars.size()); },
     StageData::stageTotal}};
constexpr const char* kMetals[] = {"wood", "iron", "copper", "silver", "gold"};    // three of each
constexpr int kOfAMetal = 3;

// The first so many trophies of a plank, in its middle.
void Arrange(const SceneObject& plank, int shown) {
    const auto x = [&](int place) { return plank.Find(NumberText(place))->localPosition().x; };
    const float middle = shown > 0 ? (x(1) + x(shown)) / 2 : 0;
    for (int place = 1; place <= kOnPlank; place++) {
        SceneObject& trophy = *plank.Find(NumberText(place));
        trophy.active(place <= shown);
        trophy.localPosition(trophy.localPosition() - Vec3(middle, 0, 0));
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
    ShowTrophies();
    window->Open();
}
void RecordManager::ShowTrophies() {
    for (std::size_t kind = 0; kind < titles.size(); kind++) {
        const int reached = kKinds[kind].reached();
        const auto& marks = kKinds[kind].marks;
        const auto latest = std::ranges::upper_bound(marks, reached) - marks.begin() - 1;
        const bool ends = kKinds[kind].most != nullptr;                  // more than all stages can't be won
        const int there = ends ? int(std::ranges::upper_bound(marks, kKinds[kind].most()) - marks.begin()) : int(marks.size());
        titles[kind]->Find("Number")->GetComponent<Label>()->text(AmountText(reached));
        for (int plank = 0; plank < kPlanks; plank++) {
            Arrange(*planks[kind * kPlanks + std::size_t(plank)], std::clamp(there - plank * kOnPlank, 0, kOnPlank));
        }
        for (int i = 0; i < int(marks.size()); i++) {
            SceneObject& trophy = *planks[kind * kPlanks + std::size_t(i / kOnPlank)]->Find(NumberText(i % kOnPlank + 1));
            const int mark = marks[std::size_t(i)];
            Sprite& cup = *trophy.GetComponent<Sprite>();
            cup.spriteName(std::string("trophy_") + kMetals[i / kOfAMetal]);
            cup.alpha(reached >= mark ? 1 : 0.3f);
            trophy.Find("Shine")->active(i == latest);
            trophy.Find("Number")->GetComponent<Label>()->text(AmountText(mark));
        }
    }
}
void RecordManager::Tell(std::string trophy) {
    constexpr int each = kOnPlank * kPlanks;
    const int number = std::clamp(ReadInt(trophy).value_or(0), 0, each * int(std::size(kKinds)) - 1), place = number % each;
    const Kind& kind = kKinds[number / each];
    const int mark = kind.marks[std::size_t(place)];
    whatLabel->text(LocalizationCustom::Format(kind.text, LocalizationCustom::LocalizeType::Normal, {AmountText(mark)}));
    const bool won = kind.reached() >= mark;     // else there is one line, in the bubble's middle
    constexpr float upper = 14, middle = 2;
    whatLabel->object().localPosition({0, won ? upper : middle, 0});
    wordLabel->text(won ? LocalizationCustom::Get(kind.text + (" " + NumberText(place / kOfAMetal + 1))) : "");
    says->active(true);
    sayTime = 3;
    SoundManager::PlaySE("Star");
    Tween::ScaleFrom(planks[std::size_t(number / kOnPlank)]->Find(NumberText(number % kOnPlank + 1)), 1.3f, {.duration = 0.4f, .curve = Curve::OutBounce});
}
void RecordManager::SwitchTab(std::string tab) {
    const bool records = tab == "Record";
    tabs->chosen(records ? 0 : 1);
    recordWindow->active(records);
    trophyWindow->active(!records);
    says->active(false);
}
void RecordManager::OnStep() {
    if (!window->GetWindowActiveInHierarchy()) {
        return;
    }
    if (sayTime > 0 && (sayTime -= Time::delta()) <= 0) {
        says->active(false);
    }
    const PlayerRecord& player = SaveData::instance->data;
    values[0]->text(TimeText(MainManager::instance->playTimeTotal));
    values[1]->text(AmountText(player.loginTotal));
    values[2]->text(NumberText(int(player.stageStars.size())));
    values[3]->text(AmountText(player.endressScore));
}
