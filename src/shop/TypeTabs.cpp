/*
 * Keeps a row of round tabs, copied from one hidden tab and used again for each shelf. Set shows
 * the given kinds and the choice without running onChoose. Choose is for taps and does run it, so
 * a listener may call Set without starting a circle.
 */
#include "shop/TypeTabs.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "engine/Grid.h"
#include "engine/ScrollView.h"
#include "shop/Shelves.h"
#include "town/CreateFurniture.h"

#include <utility>

COMPONENT(TypeTabItem)
COMPONENT(TypeTabs)

void TypeTabItem::OnClick() { tabs->Choose(tabId); }

void TypeTabs::Set(RewardCategory shelf, const std::vector<int>& kinds, int selected) {
    chosen = selected;
    typeTabItemBase->object().active(false);
    // Tabs are added but not removed: after five kinds, a shelf with three hides the last two.
    for (std::size_t i = 0; i < std::max(kinds.size(), typeTabItemList.size()); i++) {
        if (i >= typeTabItemList.size()) {
            typeTabItemList.emplace_back(typeTabItemBase->object().Copy().GetComponent<TypeTabItem>());
        }
        TypeTabItem& tab = *typeTabItemList[i];
        tab.object().active(i < kinds.size());
        if (i < kinds.size()) {
            tab.tabId = kinds[i];
            tab.tabSprite->spriteName(Shelves::Picture(shelf, kinds[i]) + (kinds[i] == selected ? "_on" : ""));
            tab.limitLabel->object().parent()->active(shelf == RewardCategory::Building && kinds[i] >= 1 && kinds[i] <= 6);
        }
    }
    typeTabGrid->LayOut();
    // Another kind on the same shelf leaves the tabs scrolled where they were.
    if (std::exchange(shown, shelf) != shelf) {
        typeTabDraggablePanel->Reset();
    }
}

void TypeTabs::Choose(int tabId) {
    if (tabId != chosen) {
        chosen = tabId;
        SoundManager::PlaySE("ChangeShopCategory");
        onChoose.Run();
    }
}

void TypeTabs::OnStep() {
    if (shown != RewardCategory::Building) {
        return;
    }
    // Kind 3 goes to labels[2]; kinds without a visible tab leave an empty link.
    std::vector<Link<Label>> labels(6);
    for (const auto& tab : typeTabItemList) {
        if (tab->object().active() && tab->tabId >= 1 && tab->tabId <= 6) {
            labels[std::size_t(tab->tabId - 1)] = tab->limitLabel;
        }
    }
    CreateFurniture::SetLimitLabel(labels);
}
