/*
 * Keeps one toy on its way from SetFeatherToy to a cat. While IsUse is set, OnStep either moves
 * fingerObject round beside the waiting toy or, once Press has set IsPress, lets the toy follow
 * the finger. Use then gives it to a cat and ends in Cancel, which clears both flags. They are
 * static, so others such as Header read them without a manager at hand.
 */
#include "room/FeatherToyManager.h"

#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "room/TouchMove.h"
#include "shop/BuyDiamondWindow.h"
#include "social/PostManager.h"

#include <cmath>

COMPONENT(FeatherToyManager)
COMPONENT(FeatherToyItem)

std::string FeatherToyManager::GetImageNameQuil(int id) { return "feather_toy_" + NumberText(id); }
std::string FeatherToyManager::GetSpritePath(int id) { return "Sprite/Feeling/" + GetImageNameQuil(id); }

SceneObject& FeatherToyManager::Toy() const { return featherToySprite->object(); }

void FeatherToyManager::SetFeatherToy(const Mst_Feather_Toy* toy) {
    if (!toy || PostManager::Visiting()) {
        return;
    }
    CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::FeatherToy);
    currentFeatherToy = toy;
    featherToySprite->spriteName(GetImageNameQuil(toy->id));
    // A toy that was let go stays where the finger left it, so the next one has to be put back to
    // the origin.
    Toy().localPosition({0, 0, 0});
    Toy().active(true);
    IsUse = true;
}
void FeatherToyManager::SetFeatherToy(const std::string& id) {
    SetFeatherToy(SaveData::instance->GetFeatherToyFromId(std::atoi(id.c_str())));
}

void FeatherToyManager::OnStep() {
    if (!IsUse) {
        return;
    }
    // What hangs at the finger doesn't hide the cats below from it.
    Toy().GetComponent<Collider>()->enabled(!IsPress);
    fingerObject->active(!IsPress);
    if (IsPress) {
        if (const Touch* touch = finger.touch()) {
            Toy().localPosition(Picking::ToLocal(object(), touch->place));
        } else {
            // The touch has ended while IsPress was still set, so the toy is let go here and
            // touchMove may run again.
            Press(false);
        }
        return;
    }
    constexpr float turn = 2 * 3.14159f;
    fingerAngle = std::fmod(fingerAngle + Time::delta(), 1.0f);
    // A flat ellipse, one round a second: a fingerAngle of 0 gives (0, 10), 0.25 gives about (20,
    // 0).
    fingerObject->localPosition({20 * std::sin(turn * fingerAngle), 10 * std::cos(turn * fingerAngle), 0});
}

void FeatherToyManager::Press(bool isDown) {
    IsPress = isDown;
    finger = Input::finger();
    if (touchMove) {
        touchMove->stop = isDown;
        touchMove->ResetMove();
    }
}

void FeatherToyManager::Use(CatManager& cat) {
    if (!currentFeatherToy || !IsPress) {
        return;
    }
    const Mst_Feather_Toy& toy = *currentFeatherToy;
    SaveData& save = *SaveData::instance;
    // Love and stock change before the report below, which sends cityLove and the item count as
    // they are afterwards.
    cat.AddCityLove(toy.love);
    cat.SetFeatherToyMotion(&toy);
    constexpr auto toys = SaveData::ItemCategory::featherToy;
    save.AddItemCity(toys, toy.id, -1, true);
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::FeatherToy), .id = toy.id, .type = toy.love, .count = cat.catNo,
                                         .before = cat.identityNo, .after = cat.cityLove, .money = save.GetItemCityNum(toys, toy.id),
                                         .moneyBefore = save.data.coinNum, .moneyAfter = save.data.diamondPoint});
    Cancel();
}

// currentFeatherToy stays set; the cleared IsPress is what keeps Use from giving it a second time.
void FeatherToyManager::Cancel() {
    Press(false);
    Toy().active(false);
    IsUse = false;
}
void FeatherToyManager::CancelStatic() {
    if (Instance) {
        Instance->Cancel();
    }
}
