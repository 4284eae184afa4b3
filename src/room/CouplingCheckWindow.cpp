#include "room/CouplingCheckWindow.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UnderWay.h"
#include "data/CatNames.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "engine/TweenComponents.h"
#include "net/DiamondShop.h"
#include "room/AnimalSelectWindow.h"
#include "room/AnimalSpriteAnime.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/Header.h"
#include "shop/BuyDiamondButton.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

COMPONENT(CouplingCheckWindow)
COMPONENT(CouplingBed)
COMPONENT(MagniTime)

bool CouplingCheckWindow::Dreams(const CatRow& cat) {
    return cat.room == int(UserItemUse::Coupling) || cat.room == int(UserItemUse::CouplingEnd);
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
    window->Open();
    bed->Show(Pair());
}
void CouplingBed::Show(const std::vector<CatRow>& pair) {
    Move(frames);
    heart->GetComponent<TweenScale>()->enabled(true);
    kittenSprite->object().active(false);
    for (std::size_t i = 0; i < icons.size(); i++) {
        const bool there = i < pair.size();
        icons[i]->object().active(there);
        names[i]->object().parent()->active(there);
        if (there) {
            icons[i]->SetAnimalNo(pair[i].id);
            WriteName(names[i], NameOf(pair[i]));
        }
    }
}

void CouplingBed::Move(const std::vector<int>& how) {
    for (const Link<AnimalSpriteAnime>& icon : icons) {
        icon->animeNoList = how;
    }
}

Routine CouplingBed::Wake(int kitten, float size) {
    constexpr int beats = 3;
    const float rests = heart->localScale().x;
    heart->GetComponent<TweenScale>()->enabled(false);
    Move({4, 5});                                // they purr
    for (int beat = 1; beat <= beats; beat++) {
        SoundManager::PlaySE("Stroke");
        co_await Tween::ScaleTo(heart, rests * (1 + 0.1f * float(beat)), {.duration = 0.2f, .curve = Curve::OutBack});
        co_await Tween::ScaleTo(heart, rests, {.duration = 0.35f, .curve = Curve::InOutQuad});
    }
    if (kitten == 0) {
        Move({23, 24});                          // and scratch their ears
        co_await Seconds(1.5f);
        co_return;
    }
    CatManager::SetImageQuil(*kittenSprite, kitten);
    kittenSprite->object().localScale(Vec3(size));
    kittenSprite->object().active(true);
    SoundManager::PlaySE("StrokeCry");
    co_await Tween::ScaleFrom(kittenSprite->object(), 0.0f, {.duration = 1.5f, .curve = Curve::OutBounce});
}

// ------------------------------------------------------------------------------------------------------------ falling asleep

bool CouplingCheckWindow::MayPair(const CatRow& cat) {
    return !cat.small() && !cat.young() && CatManager::CheckCityLoveMax(cat.love) && cat.room >= int(UserItemUse::Get) &&
           !SaveData::instance->CheckRunCare(cat);
}

void CouplingCheckWindow::BeginPair(const CatRow& first) {
    const SaveData& save = *SaveData::instance;
    const auto header = CageWindowManager::Window<Header>();
    if (!Pair().empty()) {
        Open();
    } else if (const int kittens = save.GetBabyCatNum(); kittens >= SaveData::babyCatCapacityMax) {      // only older homes have any that count
        fullWindow->Open();
    } else if (kittens >= save.data.babyCatCapacityCurrent) {
        placesButton->OpenBuyWindow();
    } else if (const auto cats = CageWindowManager::Window<AnimalSelectWindow>(); cats && (!header || header->CheckLevel(needLevel, true))) {
        cats->OpenCoupling(first);
    }
}

void CouplingCheckWindow::OpenChoice(const std::vector<CatRow>& pair) {
    chosen = pair;
    choiceWindow->Open();
    choiceBed->Show(chosen);
    SetMagniTime("0");
}

void CouplingCheckWindow::SetMagniTime(const std::string& index) {
    magniIndex = std::atoi(index.c_str());
    for (int i = 0; i < int(magniTimeList.size()); i++) {
        int hours, percent;
        DiamondShop::GetMixTime(i, hours, percent);
        magniTimeList[std::size_t(i)]->Show(hours, percent, i == magniIndex);
    }
}
void MagniTime::Show(int hours, int percent, bool chosen) {
    object().active(hours > 0 && percent > 0);
    frame->spriteName(chosen ? "row_sun" : "row");
    check->active(chosen);
    timeLabel->text(NumberText(hours) + " " + LocalizationCustom::Get("254"));
    magniLabel->text(NumberText(percent) + "%");
    heart->fillAmount(float(percent) / 100);
}

void CouplingCheckWindow::SaveMagni() {
    SaveData& save = *SaveData::instance;
    int hours, percent;
    DiamondShop::GetMixTime(magniIndex, hours, percent);
    for (CatRow& cat : chosen) {
        cat = save.oRMAccess->Find<CatRow>(cat.id, cat.identityNo).value_or(CatRow());
    }
    if (chosen.size() != 2 || !std::ranges::all_of(chosen, MayPair) || !Pair().empty() || hours <= 0) {
        return;
    }
    save.data.couplingTime = hours;
    save.data.bornPercent = percent;
    save.couplingFinish = false;
    for (const CatRow& cat : chosen) {
        if (cat.room == int(UserItemUse::Cage1)) {
            cageManager->ChangeCatAtlas(cat.id, cat.identityNo, 1);
        }
        save.oRMAccess->UpdateRestTime(ORMAccess::CategoryType::Cat, cat.id, cat.identityNo, hours * 3600, UserItemUse::Coupling);
        save.couplingCatList.push_back({cat.id, cat.identityNo, double(hours * 3600)});
    }
    save.Save();
    save.LoadUserCat();
    choiceWindow->CloseWhenOpened();
    CageWindowManager::OpenAnimalSelectWindow();
    Open();
}

// ------------------------------------------------------------------------------------------------------------------ asleep

void CouplingCheckWindow::ShowFooter() const {
    const SaveData& save = *SaveData::instance;
    const bool dreams = std::ranges::any_of(save.tbl_user_catList, Dreams);
    babyFooterObject->active(dreams);
    if (dreams) {
        babyFooterObject->GetComponentBelow<Label>(true)->text(
            save.couplingCatList.empty() ? LocalizationCustom::Get("ready") : SaveData::TimeConvertToString(int(std::ceil(save.CalcCouplingRestTime()))));
    }
}

void CouplingCheckWindow::OnStep() {
    ShowFooter();
    if (!window->openFlag()) {
        if (birth.isRunning()) {
            TellOfBirth();
        }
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
    priceLabel->text(AmountText(Price()));
    buyShortObject->active(!over);
    nextObject->active(over && !birth.isRunning());
}

int CouplingCheckWindow::Price() {
    const SaveData& save = *SaveData::instance;
    const float hours = std::max(1.0f, std::ceil(save.CalcCouplingRestTime() / 3600));
    return save.data.couplingFree ? std::max(1, int(DiamondShop::MixTimeMagni() * hours)) : 0;
}

void CouplingCheckWindow::BuyShort() {
    buyShortButton->Sell([]() -> std::optional<BuyDiamondButton::Item> {
        if (SaveData::instance->couplingCatList.empty()) {
            return {};                           // the dream is over
        }
        return BuyDiamondButton::Priced(CatalogueItem::CouplingShortening, Price());
    });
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
    const bool born = Random::Range(0, 100) < save.data.bornPercent;
    const int newCat = born ? CheckNewCat() : 0;
    const int kind = newCat ? newCat : pair[std::size_t(Random::Range(0, int(pair.size())))].id;
    if (born) {
        Bear(kind, newCat);
    }
    const float size = CatManager::ScaleOf(born && !newCat);
    CatManager::SetImageQuil(*bornSprite, kind);
    bornSprite->object().localScale(Vec3(size));
    bornLabel->text(LocalizationCustom::Get(newCat ? "336" : born ? "337" : "338"));
    birth = StartRoutine([this, kitten = born ? kind : 0, size]() -> Routine {
        const UnderWay seen(window);
        co_await bed->Wake(kitten, size);
        TellOfBirth();
    });
}

// All is stored by now: who closes the window early misses nothing.
void CouplingCheckWindow::TellOfBirth() {
    birth.Stop();
    window->CloseWhenOpened();
    CageWindowManager::OpenAnimalSelectWindow();
    bornWindow->Open();
}

int CouplingCheckWindow::CheckNewCat() {
    constexpr int onlyBorn = -3;
    for (const Mst_Cat& kind : SaveData::instance->mst_catList) {
        if (kind.stage_no == onlyBorn && !SaveData::instance->CheckHaveCat(kind.id) && Random::Range(0, 1000) < kind.condition_patterns1) {
            return kind.id;
        }
    }
    return 0;
}

// The first of a kind grows up at once; a later one stays small.
void CouplingCheckWindow::Bear(int kind, bool newCat) {
    SaveData& save = *SaveData::instance;
    const int copy = MainManager::GetIdentityNo(ORMAccess::CategoryType::Cat, kind);
    const int form = newCat ? 0 : 2;
    save.oRMAccess->Insert(CatRow{.id = kind, .identityNo = copy, .form = form});
    save.Save();
    save.LoadUserCat();
    save.CheckAndAddStrokeCoolTimeCat(kind, copy);
    SaveData::SendGetCatData(kind, copy, form, ORMAccess::CategoryType::Cat);
}
