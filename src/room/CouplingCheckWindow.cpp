#include "room/CouplingCheckWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "net/DiamondShop.h"
#include "room/AnimalSpriteAnime.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "shop/BuyDiamondButton.h"

#include <algorithm>
#include <cmath>

COMPONENT(CouplingCheckWindow)

namespace {
bool Dreams(const CatRow& cat) { return cat.room == int(UserItemUse::Coupling) || cat.room == int(UserItemUse::CouplingEnd); }
}

std::vector<CatRow> CouplingCheckWindow::Pair() {
    std::vector<CatRow> cats = SaveData::instance->oRMAccess->List<CatRow>();
    std::erase_if(cats, [](const CatRow& cat) { return !Dreams(cat); });
    return cats;
}

bool CouplingCheckWindow::OpenFor(const CatRow& cat) {
    const auto pair = CageWindowManager::Window<CouplingCheckWindow>();
    if (!Dreams(cat) || !pair) {
        return false;
    }
    pair->Open();
    return true;
}

void CouplingCheckWindow::Open() {
    const std::vector<CatRow> pair = Pair();
    window->Open();
    for (std::size_t i = 0; i < icons.size(); i++) {
        const bool there = i < pair.size();
        icons[i]->object().active(there);
        names[i]->object().parent()->active(there);
        if (there) {
            const Mst_Cat* kind = SaveData::instance->GetMstCat(pair[i].id);
            icons[i]->SetAnimalNo(pair[i].id);
            WriteName(names[i], !pair[i].name.empty() ? pair[i].name : kind ? kind->GetName(LocalizationCustom::LocalizeType::Normal) : "");
        }
    }
}

void CouplingCheckWindow::OnStep() {
    if (!window->openFlag()) {
        return;
    }
    const SaveData& save = *SaveData::instance;
    const bool over = save.couplingCatList.empty();
    const float rest = save.CalcCouplingRestTime(), whole = std::max(SaveData::CouplingTime(), 1.0f);
    const float dreamt = over ? 1 : std::clamp(1 - rest / whole, 0.0f, 1.0f);
    heartSprite->fillAmount(dreamt);
    gaugeSprite->fillAmount(dreamt);
    restTimeLabel->text(over ? "" : SaveData::TimeConvertToString(int(std::ceil(rest))));
    desLabel->text(LocalizationCustom::Get(over ? "333" : "dreaming"));
    priceLabel->text(NumberText(Price()));
    buyShortObject->active(!over);
    nextObject->active(over);
}

int CouplingCheckWindow::Price() {
    const SaveData& save = *SaveData::instance;
    const float hours = std::max(1.0f, std::ceil(save.CalcCouplingRestTime() / 3600));
    return save.data.couplingFree ? std::max(1, int(DiamondShop::MixTimeMagni() * hours)) : 0;
}

void CouplingCheckWindow::BuyShort() {
    BuyDiamondButton::UpdatePrice(CatalogueItem::CouplingShortening, Price(), true);
    buyShortButton->OpenBuyWindow();
}

void CouplingCheckWindow::Next() {
    SaveData& save = *SaveData::instance;
    if (!save.couplingCatList.empty()) {
        return;
    }
    const std::vector<CatRow> pair = Pair();
    if (pair.empty()) {
        return;
    }
    for (const CatRow& cat : pair) {
        save.UpdateItemUseFlag(ORMAccess::CategoryType::Cat, cat.id, cat.identityNo, UserItemUse::Get);
    }
    save.couplingFinish = false;
    const int parent = pair[std::size_t(Random::Range(0, int(pair.size())))].id;
    const bool born = Random::Range(0, 100) < save.data.bornPercent;
    if (born) {
        Bear(parent);
    }
    window->Close();
    CageWindowManager::OpenAnimalSelectWindow();
    CatManager::SetImageQuil(*bornSprite, parent);
    bornSprite->object().localScale(Vec3(born ? CatManager::BabyScale : 1));
    bornLabel->text(LocalizationCustom::Get(born ? "337" : "338"));
    bornWindow->Open();
}

// A small cat of that kind. The first copy's number belongs to the one that is raised in the baby room.
void CouplingCheckWindow::Bear(int kind) {
    SaveData& save = *SaveData::instance;
    int copy = 1;
    for (const CatRow& cat : save.oRMAccess->List<CatRow>()) {
        copy = cat.id == kind ? std::max(copy, cat.identityNo) : copy;
    }
    copy++;
    save.oRMAccess->Insert(CatRow{.id = kind, .identityNo = copy, .form = 2});
    save.Save();
    save.LoadUserCat();
    save.CheckAndAddStrokeCoolTimeCat(kind, copy);
    SaveData::SendGetCatData(kind, copy, 2, ORMAccess::CategoryType::Cat);
}
