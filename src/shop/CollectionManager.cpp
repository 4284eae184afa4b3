#include "shop/CollectionManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/RecycledRows.h"
#include "engine/Text.h"
#include "room/CageWindowManager.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/GetWindow.h"

#include <algorithm>

COMPONENT(CollectionManager)
COMPONENT(CollectionItem)

namespace {
constexpr const char* kSeen = "OldCollectionListKey";      // the counts when the album was last open
int At(const std::vector<int>& list, int place) { return place < int(list.size()) ? list[std::size_t(place)] : 0; }
}

bool CollectionManager::GetItemCheck(int id) {
    const ItemGetInfo& gift = itemGetInfoList[id];
    return SaveData::instance->GetHaveCollection() >= gift.collectionNum && !SaveData::instance->CheckHaveCat(gift.cat);
}

void CollectionManager::OpenCollectionWindow() {
    SaveData& save = *SaveData::instance;
    save.SaveCollectionNumList();
    std::vector<int> seen;
    for (const std::string& number : Split(Preferences::GetText(kSeen, save.data.collectionNum), "_")) {
        seen.push_back(ReadInt(number).value_or(0));
    }
    Preferences::SetText(kSeen, save.data.collectionNum);
    rows->Show(Collection_Type_Num, [seen](SceneObject& object, int kind) {
        const int have = At(SaveData::instance->collectionNumList, kind);
        object.GetComponent<CollectionItem>()->Init(kind, have, have > 0 && At(seen, kind) <= 0);
    });
    ShowGifts();
    collectionWindow->Open();
}

void CollectionManager::ShowGifts() {
    const int have = SaveData::instance->GetHaveCollection();
    for (std::size_t i = 0; i < gifts.size(); i++) {
        const int cat = itemGetInfoList[i].cat;
        const bool waits = GetItemCheck(int(i));
        const bool unknown = !waits && !SaveData::instance->CheckHaveCat(cat);
        BuyDiamondWindow::SetSpriteName(*gifts[i], RewardCategory::Cat, cat, unknown);
        gifts[i]->alpha(unknown ? 0.22f : 1);
        gifts[i]->FitInto(72);
        gifts[i]->GetComponent<Button>()->usable(waits || unknown);
        gifts[i]->object().Find("Badge")->active(waits);
    }
    meter->fillAmount(std::min(float(have) / 40, 1.0f));
    count->text(NumberText(have) + "/" + NumberText(Collection_Type_Num));
}

void CollectionManager::OpenHamsterGetWindow(std::string id) {
    const int place = ReadInt(id).value_or(0) - 1;
    if (place < 0 || place >= int(std::size(itemGetInfoList))) {
        return;
    }
    const auto [cat, kinds] = itemGetInfoList[place];
    if (const int missing = kinds - SaveData::instance->GetHaveCollection(); missing > 0) {
        tooEarlyWindow->text(FillPlaces(LocalizationCustom::Get("stamps to cat"), {NumberText(missing)}));
        tooEarlyWindow->Open();
        return;
    }
    if (SaveData::instance->CheckHaveCat(cat)) {
        return;
    }
    BuyDiamondWindow::GetItem(RewardCategory::Cat, cat, 1);
    ShowGifts();
    if (const auto window = CageWindowManager::Window<GetWindow>()) {
        window->Open({{RewardCategory::Cat, cat, 1}}, NumberText(kinds) + LocalizationCustom::Get("643"));
    }
}

// -------------------------------------------------------------------------------------------------------------- a stamp

void CollectionItem::Init(int kind, int have, bool isNew) {
    constexpr int columns = 4, size = 90;
    type = kind;
    getNum = have;
    BuyDiamondWindow::SetSpriteName(*sprite, RewardCategory::Collection, kind + 1);
    sprite->FitInto(size);
    sprite->object().active(have > 0);
    place->object().active(have <= 0);
    number->active(have > 1);
    numLabel->text(NumberText(have));
    newSprite->active(isNew);
    strip->active(kind % columns == 0);
}
void CollectionItem::OpenItemMessageWindow() {
    const auto& kinds = SaveData::instance->mst_collectionList;
    if (getNum <= 0 && type < int(kinds.size())) {
        hint->text(LocalizationCustom::Get(kinds[std::size_t(type)].description));
        hint->Open();
    }
}
