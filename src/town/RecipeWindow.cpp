#include "town/RecipeWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/Amount.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/ScrollView.h"
#include "engine/Time.h"
#include "event/EventTutorialManager.h"
#include "net/AtlasList.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondWindow.h"
#include "town/CreateFurniture.h"
#include "town/FurnitureManager.h"
#include "town/ShorterWorkingWindow.h"

#include <algorithm>
#include <cmath>

COMPONENT(RecipeItem)
COMPONENT(RecipeWindow)

using Text = LocalizationCustom;
using ItemCategory = SaveData::ItemCategory;

namespace {
int Owned(const Mst_Item& item) { return std::abs(SaveData::instance->GetItemCityNumFromItemId(item.id)); }
}

// --------------------------------------------------------------------------------------------------------------- one recipe

std::array<RecipeItem::Material, 4> RecipeItem::Materials(const Mst_Recipe& recipe, int dishes) {
    std::array<Material, 4> materials;
    for (std::size_t i = 0; i < materials.size(); i++) {
        Material& one = materials[i];
        one.item = SaveData::instance->GetMstItem(recipe.need_item_id()[i]);
        one.needed = one.item ? recipe.need_item_num()[i] * dishes : 0;
        one.missing = one.item ? std::max(one.needed - Owned(*one.item), 0) : 0;
    }
    return materials;
}

int RecipeItem::DiamondsFor(const std::array<Material, 4>& materials) {
    constexpr double perDiamond = 600;
    constexpr int maker = 1, planter = 2;
    double time = 0;
    for (const Material& one : materials) {
        if (one.missing > 0) {
            const Mst_Building* box = SaveData::instance->GetMstBuilding(maker, planter, one.item->type);
            const int harvest = box ? std::max(box->create_num, 1) : 1;
            time += std::ceil(double(one.missing) / harvest) * one.item->time;
        }
    }
    return int(std::ceil(time / perDiamond));
}

void RecipeItem::Init(const Mst_Recipe& newRecipe, bool locked, bool isNew) {
    recipe = &newRecipe;
    const Mst_Item* dish = SaveData::instance->GetMstItem(recipe->item_id);
    recipeItemSprite->picture(AtlasList::ItemPicture(dish));
    recipeItemSprite->alpha(locked ? 0.4f : 1);
    recipeNameLabel->text(recipe->GetName(Text::LocalizeType::Normal));
    recipeTimeLabel->text(NumberText(recipe->time / 60) + " " + Text::Get("minutes"));
    Show(lockObject, locked);
    Show(openObject, !locked);
    Show(haveObject, !locked);
    GetComponent<Sprite>()->spriteName(locked ? "row_grey" : "row");
    Show(newLabel, isNew && !locked);
    if (locked) {
        const bool atStage = recipe->condition_id == int(Mst_Recipe::ConditionType::Stage);
        lockLabel->text(atStage ? Text::Format("won at stage", Text::LocalizeType::Normal, {NumberText(recipe->condition_num)})
                                : Text::Get("sold in shop"));
    }
    if (isNew) {
        SaveData::instance->ClearItemCityNew(ItemCategory::recipe, recipe->id);
    }
    Refresh();
}

void RecipeItem::Refresh() {
    if (!recipe) {
        return;
    }
    const Mst_Item* dish = SaveData::instance->GetMstItem(recipe->item_id);
    recipeHaveNumLabel->text("x" + NumberText(dish ? Owned(*dish) : 0));
    const auto materials = Materials(*recipe);
    const AtlasRef kit = FindAtlas("kit");
    for (std::size_t i = 0; i < materials.size(); i++) {
        const Material& one = materials[i];
        Show(materialCards[i], one.item != nullptr);
        if (one.item) {
            materialCards[i]->picture(kit->Find(one.missing > 0 ? "card_coral" : "card_mint"));
            recipeMaterialSpriteList[i]->picture(AtlasList::ItemPicture(one.item));
            recipeMaterialNumList[i]->text(NumberText(Owned(*one.item)) + "/" + NumberText(one.needed));
        }
    }
    const int price = DiamondsFor(materials);
    Show(enoughButton, price == 0);
    Show(missingButton, price > 0);
    for (const Link<SceneObject>& button : {enoughButton, missingButton}) {
        button->Find("Coins/Amount")->GetComponent<Label>()->text(AmountText(recipe->money));
    }
    diamondLabel->text(NumberText(price));
}

void RecipeItem::SetCreateFood() {
    if (recipeWindow && recipe) {
        recipeWindow->SetCreateFood(*this);
    }
}

// ---------------------------------------------------------------------------------------------------------------- the window

// Its dishes, in the order of the master data.
std::vector<const Mst_Recipe*> RecipeWindow::Recipes() const {
    SaveData& save = *SaveData::instance;
    const std::vector<int>& known = save.GetItemCityList(ItemCategory::recipe);
    std::vector<const Mst_Recipe*> found;
    for (const Mst_Item* dish : save.GetMstItemList(ItemCategory::food)) {
        const Mst_Recipe* recipe = dish->type == selectKitchen->mstBuilding->color ? save.GetRecipeFromItemId(dish->id) : nullptr;
        if (recipe && recipe->id >= 1 && recipe->id <= int(known.size()) &&
            !(recipe->isHide() && known[std::size_t(recipe->id - 1)] == 0)) {
            found.push_back(recipe);
        }
    }
    // What can be cooked stands first, and before it what an event asks for.
    std::ranges::stable_partition(found, [&](const Mst_Recipe* one) { return known[std::size_t(one->id - 1)] != 0; });
    std::ranges::stable_partition(found, [](const Mst_Recipe* one) { return EventTutorialManager::Offers(*one); });
    return found;
}

void RecipeWindow::Open(FurnitureManager& kitchen) {
    CageWindowManager::CancelFunctionStatic();
    selectKitchen = kitchen;
    const std::vector<const Mst_Recipe*> recipes = Recipes();
    if (recipes.empty()) {
        return;
    }
    kitchen.BringIntoView(0, false);                 // seen when the window closes
    constexpr float apart = 138;
    const std::vector<int> known = SaveData::instance->GetItemCityList(ItemCategory::recipe);
    for (std::size_t i = 0; i < recipes.size(); i++) {
        if (i >= recipeItemList.size()) {
            SceneObject& made = recipeItemBase->object().Copy();
            made.localPosition(recipeItemBase->object().localPosition() - Vec3(0, apart * float(i), 0));
            recipeItemList.emplace_back(made.GetComponent<RecipeItem>());
        }
        const int count = known[std::size_t(recipes[i]->id - 1)];
        recipeItemList[i]->object().active(true);
        recipeItemList[i]->Init(*recipes[i], count == 0, count < 0);
    }
    for (std::size_t i = recipes.size(); i < recipeItemList.size(); i++) {
        recipeItemList[i]->object().active(false);
    }
    uIScrollView->Reset();
    uIScrollView->enabled(!CityTutorial::Tutorial && !EventTutorialManager::IsTutorial());
    messageWindow->Open();
}

void RecipeWindow::ScrollTo(int dish) {
    for (const Link<RecipeItem>& row : recipeItemList) {
        if (row->object().active() && row->recipe->item_id == dish) {
            uIScrollView->ScrollWithin({0, recipeItemBase->object().localPosition().y - row->object().localPosition().y});
        }
    }
}

void RecipeWindow::OnStep() {
    constexpr float every = 1;
    if (!messageWindow->openFlag() || (updateTimer += Time::delta()) < every) {
        return;
    }
    updateTimer = 0;                                 // planters go on meanwhile, and friends may send something
    for (const Link<RecipeItem>& row : recipeItemList) {
        if (row->object().active()) {
            row->Refresh();
        }
    }
}

void RecipeWindow::SetCreateFood(RecipeItem& row) {
    chosen = row.recipe;
    ordered = 0;
    if (SaveData::instance->data.coinNum < chosen->money) {
        buyDiamondWindow->CheckCurrency(true, CurrencyType::Coin, chosen->money);
        return;
    }
    if (RecipeItem::DiamondsFor(RecipeItem::Materials(*chosen)) > 0) {
        ShowMissing();
        chargeMessageWindow->Open();
        return;
    }
    createFoodSprite->picture(AtlasList::ItemPicture(SaveData::instance->GetMstItem(chosen->item_id)));
    createFoodNameLabel->text(chosen->GetName(Text::LocalizeType::Normal) + Text::Get("684"));
    CityTutorial::SetData(CityTutorial::Place::StartCooking, false);
    EventTutorialManager::NextPhaseStatic();
    confirmationMessageWindow->Open();
}

Link<SceneObject> RecipeWindow::GetButton(const Mst_Recipe& recipe) const {
    for (const Link<RecipeItem>& row : recipeItemList) {
        if (row->recipe == &recipe && row->object().activeInHierarchy()) {
            return row->enoughButton->active() ? row->enoughButton : row->missingButton;
        }
    }
    return nullptr;
}

std::array<RecipeItem::Material, 4> RecipeWindow::Materials() const { return RecipeItem::Materials(*chosen, std::max(ordered, 1)); }
int RecipeWindow::coins() const { return ordered > 0 ? 0 : chosen->money; }

void RecipeWindow::OpenOrder(FurnitureManager& kitchen, const Mst_Recipe& recipe, int dishes, std::function<void(bool)> answered) {
    selectKitchen = kitchen;
    chosen = &recipe;
    ordered = dishes;
    orderAnswered = std::move(answered);
    orderSprite->picture(AtlasList::ItemPicture(SaveData::instance->GetMstItem(recipe.item_id)));
    orderLabel->text(Text::Format("1026", Text::LocalizeType::Normal, {recipe.GetName(Text::LocalizeType::Normal)}) + NumberText(dishes) +
                     Text::Get("1044"));
    const auto materials = Materials();
    for (std::size_t i = 0; i < orderMaterials.size(); i++) {
        SceneObject& card = *orderMaterials[i];
        card.active(materials[i].item != nullptr);
        if (materials[i].item) {
            card.Find("Picture")->GetComponent<Sprite>()->picture(AtlasList::ItemPicture(materials[i].item));
            card.Find("Number")->GetComponent<Label>()->text(NumberText(Owned(*materials[i].item)) + "/" + NumberText(materials[i].needed));
            card.GetComponent<Sprite>()->spriteName(materials[i].missing > 0 ? "card_coral" : "card_mint");
        }
    }
    Center(*orderMaterials.front()->parent(), 8);
    orderWindow->Open();
}
void RecipeWindow::CheckOrder() {
    if (!chosen || ordered <= 0) {
        return;
    }
    if (RecipeItem::DiamondsFor(Materials()) == 0) {
        StartCreateFood(0);
    } else {
        ShowMissing();
        chargeMessageWindow->Open();
    }
}

void RecipeWindow::RefuseOrder() { orderAnswered(false); }

void RecipeWindow::ShowMissing() {
    constexpr float apart = 86;
    const auto materials = Materials();
    const auto missing = std::ranges::count_if(materials, [](const auto& one) { return one.missing > 0; });
    int shown = 0;
    for (std::size_t i = 0; i < materials.size(); i++) {
        SceneObject& card = notEnoughMaterialSpriteList[i]->object();
        card.active(materials[i].missing > 0);
        if (card.active()) {
            notEnoughMaterialSpriteList[i]->picture(AtlasList::ItemPicture(materials[i].item));
            notEnoughMaterialNumList[i]->text("x" + NumberText(materials[i].missing));
            card.localPosition({apart * (float(shown) - float(missing - 1) / 2), card.localPosition().y, 0});
            shown++;
        }
    }
    materialValueLabel->text(NumberText(RecipeItem::DiamondsFor(materials)));
}

void RecipeWindow::CheckMaterial() {
    if (chosen && RecipeItem::DiamondsFor(Materials()) == 0) {
        StartCreateFood(0);
    }
}

void RecipeWindow::CreateByDiamond() {
    if (!chosen) {
        return;
    }
    const auto materials = Materials();
    const int price = RecipeItem::DiamondsFor(materials);
    const int recipeId = chosen->id, dish = chosen->item_id, dishes = ordered;
    std::array<int, 4> shortOf{};                      // below 0: more than enough
    std::ranges::transform(materials, shortOf.begin(), [](const auto& one) { return one.item ? one.needed - Owned(*one.item) : 0; });
    if (buyDiamondWindow->CheckCurrency(true, CurrencyType::Diamond, price) && StartCreateFood(price)) {
        SoundManager::PlaySE("UseDiamond");
        if (dishes > 0) {
            BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::EventRecipeShorter), .id = dish, .type = dishes, .count = shortOf[1],
                                                 .before = shortOf[2], .after = shortOf[3], .money = shortOf[0], .moneyBefore = price,
                                                 .moneyAfter = SaveData::instance->data.diamondPoint});
            return;
        }
        ShorterWorkingWindow::SendHistory(ShorterWorkingWindow::Place::Recipe, materials[1].missing, materials[0].missing, price,
                                          materials[3].missing, materials[2].missing, recipeId);
    }
}

// Takes flowers, coins and diamonds and lights the stove, or does nothing of that.
bool RecipeWindow::StartCreateFood(int diamonds) {
    SaveData& save = *SaveData::instance;
    if (!selectKitchen || selectKitchen->state() != FurnitureManager::WorkState::Idle || save.data.coinNum < coins()) {
        return false;
    }
    for (const RecipeItem::Material& one : Materials()) {
        if (one.item) {
            save.AddItemCityFromItemId(one.item->id, one.missing - one.needed, true);
        }
    }
    Raise(save.data.coinNum, -coins());
    Raise(save.data.diamondPoint, -diamonds);
    selectKitchen->StartCooking(*chosen, std::max(ordered, 1));
    if (ordered > 0) {
        orderAnswered(true);
    }
    save.Save();
    chosen = nullptr;
    SoundManager::PlaySE("SetFood");
    for (const Link<MessageWindow>& window : {messageWindow, confirmationMessageWindow, chargeMessageWindow, orderWindow}) {
        if (window->openFlag()) {
            window->CloseWhenOpened();
        }
    }
    CityTutorial::SetData(CityTutorial::Place::GotoPuzzle, false);
    EventTutorialManager::NextPhaseStatic();
    return true;
}
