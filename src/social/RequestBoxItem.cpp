#include "social/RequestBoxItem.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "social/PostManager.h"
#include "social/ReceiveItem.h"

COMPONENT(RequestBoxItem)

void RequestBoxItem::Init(PostManager& post, int newItem, bool chosen) {
    postManager = post;
    mstId = newItem;
    const SaveData& save = *SaveData::instance;
    const Mst_Item* item = save.GetMstItem(mstId);
    const Mst_Recipe* recipe = ingredients.empty() ? nullptr : save.GetRecipeFromItemId(mstId);
    ReceiveItem::ShowItem(icon, mstId, 56);
    Write(nameLabel, item ? item->GetName(LocalizationCustom::LocalizeType::Normal) : "");
    Write(countLabel, (ingredients.empty() ? "" : "x") + NumberText(std::max(0, save.GetItemCityNumFromItemId(mstId))));
    ShowPicture(card, chosen ? "row_sun" : "row");
    Show(check, chosen);
    for (std::size_t i = 0; i < ingredients.size(); i++) {
        const int part = recipe ? recipe->need_item_id()[i] : 0;
        ReceiveItem::ShowItem(ingredients[i], part, 30);
        Write(ingredientNums[i], part > 0 ? "x" + NumberText(recipe->need_item_num()[i]) : "");
    }
}

void RequestBoxItem::Click() {
    if (postManager) {
        postManager->SetRequestItem(mstId);
    }
}
