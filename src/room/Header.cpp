#include "room/Header.h"

#include "app/CircleRotation.h"
#include "app/FingerPrefs.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Screen.h"
#include "engine/Sprite.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"
#include "room/FeatherToyManager.h"
#include "room/HeaderButton.h"
#include "town/ExtensionManager.h"

COMPONENT(Header)

namespace {
void Refresh(const SceneObject& buttons, const HeaderButton::Now& now) {
    for (const Link<HeaderButton>& button : buttons.GetComponentsBelow<HeaderButton>(true)) {
        button->Refresh(now);
    }
}
}

void Header::OnStart() {
    if (!Instance) {                             // the map has two
        Instance = *this;
        DiamondShop::LoadProductInfo();
    }
    ShowButtons();
    if (circleRotation) {
        using Finger = FingerPrefs::FingerType;
        constexpr Finger items[] = {Finger::WeeklyEvent, Finger::NormalEvent, Finger::BattleEvent, Finger::GuildEvent};
        const auto shown = std::ranges::find(items, FingerPrefs::GetActiveFingerPrefsKey());
        circleRotation->setAngleFromIndex = shown == std::end(items) ? -1 : int(shown - std::begin(items));
    }
}

// What decides over a button changes now and then: a level, an answer of the server, a film that is to be had.
void Header::OnStep() {
    MakeWay();
    constexpr int halfASecond = 30;
    if (++steps % halfASecond == 0) {
        ShowButtons();
    }
}

void Header::SetHideHeaderObject() {
    HideHeaderFlag(!HideHeaderFlag());
    ShowButtons();
}

// The player has hidden them, is placing something, or looks at a thing that shall be used or at new ground.
void Header::MakeWay() {
    const bool placing = CageWindowManager::IsPlacing() || ExtensionManager::ShowsGround();
    for (const Link<SceneObject>& part : hideHeaderObjectList) {
        part->active(!HideHeaderFlag() && !placing);
    }
    Show(menu, !placing && !FeatherToyManager::IsUse);           // friends and post don't open while a teaser is out
}

void Header::ShowButtons() {
    MakeWay();
    const HeaderButton::Now now = HeaderButton::Now::Read();
    for (const Link<SceneObject>& column : columns) {
        Refresh(*column, now);
        PlaceColumn(*column);
    }
    if (circleRotation) {
        Refresh(circleRotation->object(), now);
    }
    if (bar) {
        Refresh(*bar, now);
        PlaceBar();
    }
}

void Header::PlaceColumn(const SceneObject& column) {
    constexpr float step = 62, note = 10, caption = 20;          // signs under a button need room
    float y = 0;
    for (SceneObject* child : column.children()) {
        const HeaderButton* button = child->GetComponent<HeaderButton>();
        if (child->active() && button) {
            child->localPosition({0, y, 0});
            y -= step + (button->note && button->note->active() ? note : 0) + (button->caption ? caption : 0);
        }
    }
}

void Header::PlaceBar() const {
    constexpr float left = -232, right = 232, tile = 77, gap = 5;
    float x = left;
    for (SceneObject* child : bar->children()) {
        if (child->active() && child->GetComponent<HeaderButton>()) {
            child->localPosition({x + (tile - gap) / 2, 0, 0});
            x += tile;
        }
    }
    if (mainTile) {
        const Vec3 at = mainTile->object().localPosition();
        mainTile->object().localPosition({(x + right) / 2, at.y, at.z});
        mainTile->width(int(right - x));
    }
}

float Header::Aside(const Rect& sign, float owner) {
    constexpr float margin = 4, button = 32;                     // half as wide as one, and a little room
    const Rect screen = Screen::visible();
    float left = screen.x + margin, right = screen.x + screen.width - margin;
    if (owner < screen.x || owner > screen.x + screen.width) {
        return 0;
    }
    for (const Link<SceneObject>& column : Instance ? Instance->columns : std::vector<Link<SceneObject>>()) {
        for (SceneObject* child : column->children()) {          // up to the header there is nothing to see between them
            const Vec2 place = Picking::ToScreen(*child);
            if (child->activeInHierarchy() && child->GetComponent<HeaderButton>() && sign.y + sign.height > place.y - button) {
                place.x < kScreenWidth / 2 ? left = std::max(left, place.x + button) : right = std::min(right, place.x - button);
            }
        }
    }
    return sign.x < left ? left - sign.x : std::min(right - sign.x - sign.width, 0.0f);
}

bool Header::CheckLevel(int required, bool window) {
    const SaveData::Data& player = SaveData::instance->data;
    if (player.newUser != 1 || player.level >= required) {
        return true;
    }
    if (window && levelShortageWindow) {
        // Which level opens it, and no more: how the player stands is read in the header.
        levelShortageWindow->text(LocalizationCustom::Get("340") + NumberText(required) + "\n" + LocalizationCustom::Get("341"));
        levelShortageWindow->openFlag(true);
    }
    return false;
}
