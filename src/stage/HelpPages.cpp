#include "stage/HelpPages.h"

#include "engine/Text.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"

#include <algorithm>

namespace {
// The number of its picture, and the characters of the boards that it tells of.
const struct {
    int page;
    std::string_view characters;
} kPages[] = {{1, "345def障堅"}, {2, "678=([鎖"}, {3, "124578ef([岩"}, {4, "abc"}, {5, "inopqrstuvwz%"}, {6, "種芽花色"},
              {7, "しシクくすス扉鍵"}, {8, "回障堅鎖"}, {9, "石岩"}, {10, "りリ"}, {11, "←↑→↓■□◆◇▲△▼▽"}, {12, "一二三四"},
              {13, "!#$"}, {14, "xy"}, {15, "&"}, {16, "①②③④⑤⑥⑦⑧"}, {17, "hj"}};

void Add(std::vector<int>& pages, const std::shared_ptr<const StageFormat>& stage) {
    for (const auto& [page, characters] : kPages) {
        const auto lies = [&stage](const std::string& one) { return stage && stage->blocks.find(one) != std::string::npos; };
        if (!std::ranges::count(pages, page) && std::ranges::any_of(Letters(characters), lies)) {
            pages.push_back(page);
        }
    }
}

std::vector<int> OfStages(int count) {
    std::vector<int> pages;
    for (int i = 0; i < std::min(count, StageData::stageTotal()); i++) {
        Add(pages, StageData::StageFormatData[std::size_t(i)]);
    }
    return pages;
}
}

std::vector<int> HelpPages::Met() {
    std::vector<int> pages = OfStages(WorldManager::GetStageStarsCount(WorldManager::Mode::Normal) + 1);
    Add(pages, WorldManager::CurrentStage());
    return pages;
}

int HelpPages::New() {
    std::vector<int> pages = OfStages(WorldManager::GetStageNumber() - 1);
    const std::size_t known = pages.size();
    Add(pages, WorldManager::CurrentStage());
    return pages.size() > known ? pages[known] : 0;
}
