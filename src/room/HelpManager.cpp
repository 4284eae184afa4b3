#include "room/HelpManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "net/ResourcesBytesLoader.h"

#include <numeric>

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
    window->CloseWhenOpened();
}

void HelpManager::ChangeHelp(std::string stringIndex) {
    const int index = ReadInt(stringIndex).value_or(-1);
    if (index != statusIndex && index >= 0 && index < int(helpStatusList.size())) {
        statusIndex = index;
        ShowPage();
    }
}

std::vector<int> HelpManager::Papers() {
    const HelpStatus& now = HelpStatusNow();
    std::vector<int> all(std::size_t(now.paperMax - now.paperMin + 1));
    std::iota(all.begin(), all.end(), now.paperMin);
    return now.papers.empty() ? all : now.papers;
}

void HelpManager::Turn(int pages) {
    HelpStatus& now = HelpStatusNow();
    const int before = now.paperNo;
    const std::vector<int> papers = Papers();
    const auto place = std::ranges::find(papers, before) - papers.begin() + pages;
    now.paperNo = papers[std::size_t(std::clamp<std::ptrdiff_t>(place, 0, std::ssize(papers) - 1))];
    if (now.paperNo == before) {
        return;
    }
    constexpr float width = 430;
    const TweenWay slide{.duration = 0.25f, .curve = Curve::OutQuad};
    const auto picture = [&](int no) { return "Sprite/Help/" + LocalizationCustom::Get(now.spriteName) + NumberText(no); };
    const float way = width * float(pages);
    leaving->Set(picture(before));
    leaving->object().localPosition({0, 0, 0});
    Tween::MoveTo(leaving->object(), Axes::X(-way), slide);
    ShowPage();
    page->object().localPosition({0, 0, 0});
    Tween::MoveFrom(page->object(), Axes::X(way), slide);
}

void HelpManager::ShowPage() {
    HelpStatus& now = HelpStatusNow();
    const std::vector<int> papers = Papers();
    const auto place = std::ranges::find(papers, now.paperNo);
    const int index = place == papers.end() ? 0 : int(place - papers.begin());
    now.paperNo = papers[std::size_t(index)];
    const std::string prefix = LocalizationCustom::Get(now.spriteName);
    page->Set("Sprite/Help/" + prefix + NumberText(now.paperNo));
    Write(pageIndexLabel, NumberText(index + 1) + "/" + NumberText(int(papers.size())));
    // "help_3" is about what the text "help 3" says.
    const std::string about = prefix.substr(0, prefix.size() - 1) + " " + NumberText(now.paperNo);
    Write(subject, LocalizationCustom::Exists(about) ? LocalizationCustom::Get(about) : "");
    const bool last = index + 1 == int(papers.size());
    Show(prevPaperButton, index > 0);
    Show(nextPaperButton, !last);
    Show(endObject, last);
    const bool several = papers.size() > 1;
    Show(paperFooter, several);
    constexpr int footer = 84, height = 684;
    card->height(several ? height : height - footer);
    card->object().localPosition({0, several ? 0.0f : footer / 2.0f, 0});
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
