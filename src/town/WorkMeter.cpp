/*
 * Keeps a sign above the furniture touched last and fills it with the progress, the time left and
 * the price. FurnitureManager::touchEventDownFurniture is shared state: each step reads it, and
 * clears it when the sign has stood long enough or something is being moved. `shownFor` remembers
 * whose sign it is, so that a change restarts the clock and the button acts on the thing shown.
 */
#include "town/WorkMeter.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Time.h"
#include "engine/WorldSprite.h"
#include "event/EventTutorialManager.h"
#include "net/AtlasList.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "room/Header.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(WorkMeter)

bool WorkMeter::IsShown() {
    const Link<FurnitureManager>& touched = FurnitureManager::touchEventDownFurniture;
    return touched && touched->buildingItem && touched->buildingItem->restTime > 0 && !touched->visitMode;
}

void WorkMeter::OnStep() {
    constexpr float shownFor5 = 5;
    Link<FurnitureManager>& touched = FurnitureManager::touchEventDownFurniture;
    if (StationaryMove::NowStationaryMove) {
        touched = nullptr;                           // nor does its sign come back afterwards
    }
    if (shownFor != touched) {
        shownFor = touched;
        eventCount = 0;
    }
    meterObject->active(IsShown());
    // Below this, `touched` and its buildingItem are known to be set; Fill follows both without
    // asking.
    if (!IsShown()) {
        return;
    }
    Fill(*touched);
    constexpr float cat = 96;                        // so high reaches one that lies there
    const float picture = touched->spriteRenderer->object().localPosition().y + touched->spriteRenderer->size().y / 2;
    // The sign clears whichever is higher: a picture ending at 80 with a cat at 20 gives 116.
    const float above = touched->careCat ? std::max(picture, touched->careCat->object().localPosition().y + cat) : picture;
    constexpr float higher = 34;
    const Sprite& card = *meterObject->GetComponent<Sprite>();
    const Vec2 size(card.width(), card.height());
    Vec2 place = Picking::ToScreen(touched->object(), {0, above, 0}) + Vec2(0, higher);
    // `place` is the sign's centre, so half its size is taken off to give Aside the corner. The
    // answer shifts it sideways only.
    place.x += Header::Aside({place.x - size.x / 2, place.y - size.y / 2, size.x, size.y}, place.x);
    const Vec3 at = Picking::ToLocal(object(), place);
    meterObject->localPosition({at.x, at.y, 0});
    eventCount += Time::delta();
    // The seconds go on counting during a tutorial, so a sign that is overdue goes in the first
    // step after it.
    if (eventCount >= shownFor5 && !CityTutorial::Tutorial && !EventTutorialManager::IsTutorial()) {
        touched = nullptr;
    }
}

void WorkMeter::Fill(const FurnitureManager& thing) {
    const BuildingItem& work = *thing.buildingItem;
    meterFrontSprite->fillAmount(float(thing.Progress()));
    timeLabel->text(SaveData::TimeConvertToString(int(work.restTime)));
    priceLabel->text(NumberText(thing.GetShorteningValue()));
    // Only a Maker looks up its product. Other kinds, and a Maker whose item is not found, get the
    // clock.
    const Mst_Item* made = work.categoryType == ORMAccess::CategoryType::Maker ? SaveData::instance->GetMstItem(work.createNo) : nullptr;
    meterIconSprite->picture(made ? AtlasList::ItemPicture(made) : FindPicture("kit/icon_clock"));
}

void WorkMeter::Shorten() {
    if (shownFor) {
        shownFor->Shortening();
    }
}
