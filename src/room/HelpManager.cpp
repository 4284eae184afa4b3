#include "room/HelpManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "net/ResourcesBytesLoader.h"

COMPONENT(HelpManager)
COMPONENT(PageSwipe)

namespace {
bool OfAStage() { return World::activeScene() == "Stage" || World::activeScene() == "Showroom"; }
}

void HelpManager::OnStart() { Show(flagEndObject, OfAStage() && !PuzzleHelpFlag()); }

void HelpManager::OpenHelp() {
    if (OfAStage()) {
        Preferences::SetInt("PuzzleHelpFlagKey", 1);
    }
    Show(flagEndObject, false);
    Show(leaving, false);
    ShowPage();
    window->Open();
}
void HelpManager::EndPaper() {
    Preferences::SetInt("HelpFlagKey", 1);
    window->Close();
}

void HelpManager::ChangeHelp(std::string stringIndex) {
    const int index = ReadInt(stringIndex).value_or(-1);
    if (index != statusIndex && index >= 0 && index < int(helpStatusList.size())) {
        statusIndex = index;
        ShowPage();
    }
}

void HelpManager::Turn(int pages) {
    HelpStatus& now = HelpStatusNow();
    const int before = now.paperNo;
    now.paperNo = std::clamp(now.paperNo + pages, now.paperMin, now.paperMax);
    if (now.paperNo == before) {
        return;
    }
    constexpr float width = 430;
    const TweenWay slide{.duration = 0.25f, .curve = Curve::OutQuad};
    const auto picture = [&](int no) { return "Sprite/Help/" + LocalizationCustom::Get(now.spriteName) + NumberText(no); };
    const float way = width * float(now.paperNo - before);
    leaving->Set(picture(before));
    leaving->object().localPosition({0, 0, 0});
    Tween::MoveTo(leaving->object(), Axes::X(-way), slide);
    ShowPage();
    page->object().localPosition({0, 0, 0});
    Tween::MoveFrom(page->object(), Axes::X(way), slide);
}

void HelpManager::ShowPage() {
    HelpStatus& now = HelpStatusNow();
    now.paperNo = std::max(now.paperNo, now.paperMin);
    const std::string prefix = LocalizationCustom::Get(now.spriteName);
    page->Set("Sprite/Help/" + prefix + NumberText(now.paperNo));
    Write(pageIndexLabel, NumberText(now.paperNo - now.paperMin + 1) + "/" + NumberText(now.paperMax - now.paperMin + 1));
    // "help_3" is about what the text "help 3" says.
    const std::string about = prefix.substr(0, prefix.size() - 1) + " " + NumberText(now.paperNo);
    Write(subject, LocalizationCustom::Exists(about) ? LocalizationCustom::Get(about) : "");
    Show(prevPaperButton, now.paperNo > now.paperMin);
    Show(nextPaperButton, now.paperNo < now.paperMax);
    Show(endObject, now.paperNo == now.paperMax);
    Show(paperFooter, now.paperMin < now.paperMax);
    for (int i = 0; i < int(helpStatusList.size()); i++) {
        Show(helpStatusList[std::size_t(i)].tabOn, i == statusIndex);
        Show(helpStatusList[std::size_t(i)].tabOff, i != statusIndex);
    }
}

void PageSwipe::OnPress(bool down) {
    constexpr float enough = 60;
    if (!down && std::abs(way) > enough) {
        (way < 0 ? next : previous).Run();
    }
    way = 0;
}
