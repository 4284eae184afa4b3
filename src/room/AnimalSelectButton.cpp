#include "room/AnimalSelectButton.h"

#include "app/Setting.h"
#include "data/CatNames.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "net/AtlasList.h"
#include "room/AnimalSelectWindow.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/CouplingCheckWindow.h"
#include "room/NewCats.h"

COMPONENT(AnimalSelectButton)

void AnimalSelectButton::Init(const Mst_Cat& kind, const std::optional<CatRow>& cat) {
    mstCat = &kind;
    row = cat;
    CatManager::SetImageQuil(*animalIcon, kind.id);
    animalIcon->color(row ? Color{1, 1, 1, 1} : secret() ? Color{0, 0, 0, 0.3f} : Color{0.45f, 0.42f, 0.4f, 0.75f});
    animalIcon->object().localScale(Vec3(0.62f * size()));
    const Mst_Item* dish = SaveData::instance->GetMstItem(kind.like_recipe_id);
    foodIcon->object().active(row && dish);
    foodIcon->picture(AtlasList::ItemPicture(dish));
    babyIcon->active(row && row->raised());
    meterObject->active(bool(row));
    animalName->object().active(row && Setting::SettingNameDispFlag());
    lockObject->active(!row);
    newObject->active(row && row->identityNo == 0 && NewCats::IsNew(kind.id));
    for (const Link<Label>& label : needStarNum) {
        label->text(NumberText(kind.need_star));
    }
    Refresh();
}

bool AnimalSelectButton::secret() const { return !row && mstCat->purchase != 0; }
bool AnimalSelectButton::use() const { return row && row->room == int(UserItemUse::Cage1); }
float AnimalSelectButton::size() const { return CatManager::ScaleOf(row && row->small()); }

void AnimalSelectButton::Refresh() {
    const SaveData& save = *SaveData::instance;
    if (row) {
        row = save.oRMAccess->Find<CatRow>(row->id, row->identityNo);
    }
    if (row) {
        const int love = std::clamp(row->love, 0, CatManager::fullLove);
        loveMeter->fillAmount(float(love) / CatManager::fullLove);
        lovePercent->text(love == CatManager::fullLove ? "MAX" : NumberText(love) + "%");
        animalName->text(NameOf(*row));
    }
    frame->spriteName(use() ? "row_sun" : row ? "row" : "row_grey");
    animalBack->spriteName(use() ? "card_sun" : row ? "card_mint" : "card_sand");
    check->active(use());
    const auto& player = save.data;
    favoriteIcon->active(row && player.favoriteAnimalId == row->id && player.favoriteAnimalIdentityNo == row->identityNo);
    const bool pairs = animalSelectWindow->couplingFlag, suits = !pairs || (row && CouplingCheckWindow::MayPair(*row));
    if (row) {
        animalIcon->color(suits ? Color{1, 1, 1, 1} : Color{0.45f, 0.42f, 0.4f, 0.5f});
    }
    const bool dreams = row && CouplingCheckWindow::Dreams(*row);
    sweetheart->active(row && (dreams || animalSelectWindow->IsInPair(*row)));
    const bool room = CageManager::catNum < save.GetCatCapacity(), enough = player.starNum >= mstCat->need_star;
    const bool moves = row && !use() && (dreams ? row->room == int(UserItemUse::CouplingEnd) : room);       // or may be woken
    noticeObject->active(!pairs && (row ? moves : enough && !secret()));
    starButton->active(!row && !secret() && enough);
    starButtonPale->active(!row && !secret() && !enough);
    secretObject->active(secret());
}

void AnimalSelectButton::OnStep() {
    constexpr float each = 1, rests = 0.5f;
    if ((updateTimer += Time::delta()) >= each) {
        updateTimer = 0;
        Refresh();
    }
    if (pressed < 0) {
        return;
    }
    held = (pressed += Time::delta()) >= rests;
    if (held) {
        pressed = -1;
        if (row && !animalSelectWindow->selectFavorite) {
            See();
            AnimalSelectWindow::SetDesLabel();
            CageWindowManager::OpenCatInfoWindow(row->id, row->identityNo);
        }
    }
}

void AnimalSelectButton::SelectCat() {
    if (!std::exchange(held, false)) {
        See();
        row ? animalSelectWindow->SelectCat(*this) : SetRelease();
    }
}
void AnimalSelectButton::See() {
    if (newObject->active()) {
        NewCats::See(mstCat->id);
        newObject->active(false);
    }
}
void AnimalSelectButton::SetRelease() { animalSelectWindow->SetRelease(*this); }
