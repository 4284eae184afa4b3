/*
 * Shows the state of one of the player's cats and starts what can be done with it. Open finds the
 * cat's row and its kind, which the other methods then take as given. UpdateStatus fetches the row
 * again and redraws the card from it; OnStep calls it at intervals and several actions call it at
 * once, so changes made elsewhere show up too. Other windows are got from CageWindowManager, and a
 * step that needs one is left out if it is not there.
 */
#include "room/CatInfoWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/CatNames.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "net/AtlasList.h"
#include "room/AnimalSelectWindow.h"
#include "room/AnimalSpriteAnime.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatEffectWindow.h"
#include "room/CatManager.h"
#include "room/CatStatusWindow.h"
#include "room/CouplingCheckWindow.h"
#include "room/Meals.h"
#include "room/NameInputWindow.h"

#include <algorithm>

COMPONENT(CatInfoWindow)

namespace {
const std::vector<int> kStands{1}, kPurrs{4, 5};
// An unknown dish gives a null item, which hides the sprite. ItemPicture is called even then, so
// it has to accept null.
void ShowDish(const Link<Sprite>& sprite, int dish) {
    const Mst_Item* item = SaveData::instance->GetMstItem(dish);
    sprite->object().active(item);
    sprite->picture(AtlasList::ItemPicture(item));
}
}

void CatInfoWindow::Open(int catNo, int identityNo) {
    SaveData& save = *SaveData::instance;
    cat = save.oRMAccess->Find<CatRow>(catNo, identityNo);
    kind = save.GetMstCat(catNo);
    // Without a kind the card cannot open either, as UpdateStatus reads through that pointer
    // unchecked.
    if (!cat || !kind) {
        return;
    }
    ofTaste = false;
    catStatusWindow->Open();
    portrait->animeNoList = kStands;
    portrait->SetAnimalNo(catNo);
    portrait->object().localScale(Vec3(1.28f * CatManager::ScaleOf(*cat)));
    portrait->object().localPosition({0, cat->small() ? -16.0f : 6.0f, 0});         // both stand on the same ground
    UpdateStatus();
}

void CatInfoWindow::OnStep() {
    constexpr float each = 1;
    if (!cat || !catStatusWindow->openFlag()) {
        return;
    }
    // UpdateStatus sets the timer back to 0, so a redraw after a tap puts off the next one by a
    // whole interval.
    if ((updateTimer += Time::delta()) >= each) {
        UpdateStatus();
    }
    // The first test makes the end of purring happen once: afterwards the timer is 0 or less and
    // this is skipped until the next stroke.
    if (purrTimer > 0 && (purrTimer -= Time::delta()) <= 0) {
        portrait->animeNoList = kStands;
        heart->active(false);
    }
}

void CatInfoWindow::UpdateStatus() {
    using enum LocalizationCustom::LocalizeType;
    updateTimer = 0;
    const SaveData& save = *SaveData::instance;
    // The kept row is a copy and grows old. If the cat is no longer found, the card leaves
    // everything as it was.
    const auto now = save.oRMAccess->Find<CatRow>(cat->id, cat->identityNo);
    if (!now) {
        return;
    }
    cat = now;
    WriteName(titleLabel, NameOf(*cat));
    breedLabel->text(kind->GetName(Normal));
    strokeNumLabel->text(AmountText(std::max(cat->strokes, 0)));
    eatNumLabel->text(AmountText(std::max(cat->meals, 0)));
    const int love = std::clamp(cat->love, 0, CatManager::fullLove);
    // Without the cast this would be a division of integers, and the bar would stay empty until
    // love is full.
    loveBarSprite->fillAmount(float(love) / CatManager::fullLove);
    loveLabel->text(love == CatManager::fullLove ? "MAX" : NumberText(love) + "%");
    ShowDish(dishSprite, kind->like_recipe_id);
    dishLabel->text(save.GetMstItemName(kind->like_recipe_id));
    babyMark->active(cat->raised());
    favoriteMark->active(save.data.favoriteAnimalId == cat->id && save.data.favoriteAnimalIdentityNo == cat->identityNo);

    // The ids in the kind count from 1 and the descriptions from 0, so skill_id 4 is read at 3. An
    // empty text hides its row.
    const std::string skill = save.GetSkillDescription(kind->skill_id - 1), score = save.GetSkillDescription(kind->skill_score_id - 1);
    skillRow->active(!skill.empty());
    const bool loves = love == CatManager::fullLove;
    skillLabel->text(loves ? skill : LocalizationCustom::Format("at full love", Normal, {skill}));
    skillScoreRow->active(!score.empty());
    skillScoreLabel->text(score);
    // The fraction is cut off, so a rest of 0.6 becomes 0 and is no longer shown.
    const int rest = int(save.GetSkillCoolTime(cat->id, cat->identityNo));
    skillRest->active(rest > 0);
    skillRestLabel->text(SaveData::TimeConvertToString(rest));

    const bool home = cat->room == int(UserItemUse::Cage1);
    WriteKey(homeLabel, home ? "at home" : "call home");
    const bool small = cat->small();
    sellButton->active(small);                   // … where the others have a few words
    aboutLabel->object().active(!small);
    // The cat's id ends the key: cat 7 has "about cat7" and "taste cat7", and Stroke switches
    // between them.
    aboutLabel->text(LocalizationCustom::Get((ofTaste ? "taste cat" : "about cat") + NumberText(cat->id)));
    for (SceneObject* button : {homeButton.get(), &feedButton->object()}) {
        button->localPosition({button->localPosition().x, small ? -218.0f : -250.0f, 0});
    }
    mixButton->active(CouplingCheckWindow::MayPair(*cat));
    const int dish = Dish();
    // With nothing to give, the favourite dish is pictured all the same, but the button below
    // cannot be used.
    ShowDish(feedSprite, dish > 0 ? dish : kind->like_recipe_id);
    // Feeding needs a cat at home, a dish in stock, no care under way and no disease.
    feedButton->usable(home && dish > 0 && !save.CheckRunCare(*cat) && save.GetFeelingType(cat->id, cat->identityNo) != FeelingType::Disease);
    const bool favourite = dish == kind->like_recipe_id;
    // The gain in love is hidden once love is full, while the one in experience depends on the
    // dish alone.
    feedLove->object().parent()->active(dish > 0 && !loves);
    feedLove->text("+" + NumberText(Meals::Love(favourite)));
    feedExp->object().parent()->active(dish > 0);
    feedExp->text("+" + NumberText(CatManager::MealExp(SaveData::instance->GetCurrentLevelNum(), kind->eating_exp, favourite)));
}

// The favourite wins if even one is left. Otherwise the largest stock counts, and among equals the
// first in the list: with 2, 5 and 5 it is the second item. Stocks of 0 never pass the test, so an
// empty larder gives 0.
int CatInfoWindow::Dish() const {
    const SaveData& save = *SaveData::instance;
    if (cageManager->FoodLeft(kind->like_recipe_id) > 0) {
        return kind->like_recipe_id;
    }
    int most = 0, dish = 0;
    for (const Mst_Item* item : save.GetMstItemList(SaveData::ItemCategory::food)) {
        if (const int count = cageManager->FoodLeft(item->id); count > most) {
            most = count;
            dish = item->id;
        }
    }
    return dish;
}

void CatInfoWindow::Stroke() {
    // Strokes during the purring do nothing, so neither the text nor the sound changes again
    // before it ends.
    if (purrTimer <= 0) {
        purrTimer = 1.4f;
        ofTaste = !ofTaste;
        UpdateStatus();
        portrait->animeNoList = kPurrs;
        heart->active(true);
        SoundManager::PlaySE("StrokeCry");
    }
}

void CatInfoWindow::ToggleHome() {
    // If OpenFor returns true, the move is not made here.
    if (CouplingCheckWindow::OpenFor(*cat)) {
        return;
    }
    // When the move fails, a cat under care is the first reason to be told; otherwise the
    // selection window says that the home is full.
    if (!cageManager->ChangeCatAtlas(cat->id, cat->identityNo, CatManager::ScaleOf(*cat))) {
        if (SaveData::instance->CheckRunCare(*cat)) {
            animalsCareWindow->Open();
        } else if (const auto cats = CageWindowManager::Window<AnimalSelectWindow>()) {
            cats->SayFull();
        }
    }
    UpdateStatus();
}

void CatInfoWindow::ToggleFavorite() {
    AnimalSelectWindow::ChooseFavorite(*cat);
    UpdateStatus();
}

void CatInfoWindow::OpenCatNameInputWindow() {
    if (const auto names = CageWindowManager::Window<NameInputWindow>()) {
        names->OpenCatName(cat->id, cat->identityNo);
    }
}

void CatInfoWindow::SayGoodBye() {
    // A cat under care cannot leave, so the check window is not opened for it.
    if (SaveData::instance->CheckRunCare(*cat)) {
        animalsCareWindow->Open();
    } else if (const auto goodBye = CageWindowManager::Window<CatStatusWindow>()) {
        goodBye->OpenCheckWindow(*cat);
    }
}

void CatInfoWindow::PairUp() {
    // The window is fetched before the card closes, so the card stays if there is none.
    if (const auto pair = CageWindowManager::Window<CouplingCheckWindow>()) {
        catStatusWindow->CloseWhenOpened();
        pair->BeginPair(*cat);
    }
}

// All windows go, so that the player sees it eat.
void CatInfoWindow::Feed() {
    const Link<CatManager> eater = cageManager->GetCatManager(cat->id, cat->identityNo);
    // The cat must have a CatManager in the home. If that is missing or PutFood refuses, the card
    // stays open and onFeed does not run.
    if (eater && cageManager->PutFood(Dish(), *eater)) {
        catStatusWindow->CloseWhenOpened();
        onFeed.Run();
    }
}

void CatInfoWindow::OpenSparkles() {
    if (const auto sparkles = CageWindowManager::Window<CatEffectWindow>()) {
        catStatusWindow->CloseWhenOpened();
        // The same calls as after feeding clear away other open windows before the effects appear.
        onFeed.Run();
        sparkles->OpenInRoom(*cat);
    }
}
