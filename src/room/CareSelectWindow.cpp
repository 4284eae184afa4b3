#include "room/CareSelectWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/CatNames.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Collider.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "engine/Screen.h"
#include "engine/ScrollView.h"
#include "engine/Tween.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "room/TouchMove.h"
#include "town/CreateFurniture.h"
#include "town/FurnitureManager.h"
#include "town/Orders.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(CareSelectButton)
COMPONENT(CareSelectWindow)

using Text = LocalizationCustom;

// ---------------------------------------------------------------------------------------------------------------- one cat

void CareSelectButton::SetInfo(const CatRow& cat, bool wishes) {
    constexpr float whole = 0.56f;
    catData = cat;
    busy = SaveData::instance->CheckRunCare(cat);
    CatManager::SetImageQuil(*catSprite, cat.id);
    catSprite->object().localScale(Vec3(whole * CatManager::ScaleOf(cat)));
    catSprite->alpha(busy ? 0.45f : 1);
    WriteName(nameLabel, NameOf(cat));
    Show(orderFlag, wishes && !busy);
    Show(lockObject, busy);
    Show(babyIcon, cat.raised());
    GetComponent<Collider>()->enabled(!busy);
    ShowChosen(false);
}

void CareSelectButton::ShowChosen(bool chosen) {
    frame->spriteName(busy ? "row_grey" : chosen ? "row_sun" : "row");
    back->spriteName(busy ? "card_sand" : chosen ? "card_sun" : "card_mint");
    Tween::MoveTo(card, Axes::Y(chosen ? 8 : 0), {.duration = 0.2f, .curve = Curve::OutBack});
}

void CareSelectButton::SelectCat() { careSelectWindow->SelectCat(*this); }

// ---------------------------------------------------------------------------------------------------------------- the window

bool CareSelectWindow::Open(int type) {
    const auto& all = CreateFurniture::buildingList;
    const auto idle = std::ranges::find_if(all, [type](const Link<FurnitureManager>& thing) {
        return thing && thing->mstBuilding->type == type && thing->state() == FurnitureManager::WorkState::Idle;
    });
    if (idle == all.end()) {
        return false;
    }
    Open(**idle);
    return true;
}

void CareSelectWindow::Open(FurnitureManager& furniture) {
    constexpr float below = 40;                      // the bar covers the lower part of the view
    if (furnitureManager || furniture.state() != FurnitureManager::WorkState::Idle) {
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    furnitureManager = furniture;
    furniture.BringIntoView(below);
    const std::string type = NumberText(furniture.mstBuilding->type);
    titleLabel->text(Text::Get("care question " + type));
    startLabel->text(Text::Get("care start " + type));
    ShowCats();
    animalSelectWindow->Open();
    BringIntoView();
}

void CareSelectWindow::ShowCats() {
    const float width = Screen::visible().width;
    const SaveData& save = *SaveData::instance;
    std::vector<std::pair<int, int>> wishing;        // cats that want to be cared for by such a piece
    for (const Orders::Group& group : Orders::Open()) {
        for (const OrderRow& line : group) {
            if (Orders::Kind(line.kind) == Orders::Kind::Care && line.target == furnitureManager->mstBuilding->type && !Orders::IsDone(line)) {
                wishing.emplace_back(line.catNo, Orders::IdentityOf(line));
            }
        }
    }
    const std::vector<CatRow> cats = Orders::Cats();
    Choose(nullptr);
    Link<CareSelectButton> first;
    careSelectButtonBase->object().active(false);
    uIScrollView->GetComponent<Panel>()->clipSize.x = width;
    const bool fit = float(cats.size()) * 94 <= width;
    const float apart = fit ? 94 : 90;               // else the next one looks in, so that they are pulled along
    const float left = fit ? -apart * float(cats.size() - 1) / 2 : 52 - width / 2;
    bool chosenGains = false;
    for (std::size_t i = 0; i < cats.size(); i++) {
        if (i >= careSelectButtonList.size()) {
            careSelectButtonList.emplace_back(careSelectButtonBase->object().Copy().GetComponent<CareSelectButton>());
        }
        const Link<CareSelectButton>& button = careSelectButtonList[i];
        const bool wishes = std::ranges::find(wishing, std::pair(cats[i].id, cats[i].identityNo)) != wishing.end();
        const bool gains = wishes || CatManager::Answers(furnitureManager->mstBuilding->type, save.GetFeelingType(cats[i].id, cats[i].identityNo));
        button->object().localPosition({left + apart * float(i), 0, 0});
        button->object().active(true);
        button->SetInfo(cats[i], wishes);            // the heart is for a wish on the board, not for whoever would like a bath
        if (!button->busy && (!first || (gains && !chosenGains))) {
            first = button;                          // who wishes for it or needs it is chosen already
            chosenGains = gains;
        }
    }
    for (std::size_t i = cats.size(); i < careSelectButtonList.size(); i++) {
        careSelectButtonList[i]->object().active(false);
    }
    startButton->GetComponent<Button>()->usable(bool(first));
    uIScrollView->Reset();
    Choose(first);
}

void CareSelectWindow::BringIntoView() {
    const float seen = Screen::visible().width / 2 - 50;       // of a card's middle
    if (selectCat) {
        const float beyond = selectCat->object().localPosition().x - seen;
        uIScrollView->Scroll({-std::max(beyond, 0.0f), 0});
    }
}

void CareSelectWindow::Choose(int catNo, int identityNo) {
    for (const Link<CareSelectButton>& button : careSelectButtonList) {
        if (furnitureManager && button->object().active() && button->catData.id == catNo && button->catData.identityNo == identityNo) {
            uIScrollView->Reset();
            Choose(button->busy ? nullptr : button);
            startButton->GetComponent<Button>()->usable(!button->busy);
            BringIntoView();
        }
    }
}

// It is seen on the furniture already, but pale.
void CareSelectWindow::Choose(const Link<CareSelectButton>& button) {
    if (selectCat) {
        selectCat->ShowChosen(false);
    }
    if (preview) {
        preview->object().Destroy();
    }
    selectCat = button;
    if (!button) {
        return;
    }
    button->ShowChosen(true);
    const Link<CageManager> home = furnitureManager ? furnitureManager->stationaryMove->cageManager : nullptr;
    if (!home) {
        return;
    }
    const CatRow& cat = button->catData;
    preview = home->CreateActor("Preview", cat.id, -1);
    preview->scale(CatManager::ScaleOf(cat));
    preview->object().active(true);
    preview->StartCare(*furnitureManager);
    preview->catSprite->alpha(0.6f);
}

void CareSelectWindow::SelectCat(CareSelectButton& button) {
    Choose(button);
    startButton->GetComponent<Button>()->usable(true);
    CityTutorial::SetData(CityTutorial::Place::StartCare, false);
}

void CareSelectWindow::StartCare() {
    const bool free = furnitureManager && furnitureManager->state() == FurnitureManager::WorkState::Idle;
    const std::optional<CatRow> cat = selectCat ? std::optional(selectCat->catData) : std::nullopt;
    Choose(nullptr);
    if (free && cat && !SaveData::instance->CheckRunCare(*cat)) {
        furnitureManager->StartCare(cat->id, cat->identityNo);
        CityTutorial::SetData(CityTutorial::Place::SkipCare, false);
    }
    animalSelectWindow->CloseWhenOpened();
}

void CareSelectWindow::CloseFinish() {
    Choose(nullptr);
    TouchMove::LookBack();
    furnitureManager = nullptr;
}
