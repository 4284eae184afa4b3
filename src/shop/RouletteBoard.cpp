#include "shop/RouletteBoard.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Tween.h"
#include "room/AnimalSpriteAnime.h"
#include "room/CageWindowManager.h"
#include "shop/RouletteManager.h"
#include "shop/WeightedDraw.h"

#include <cmath>

COMPONENT(RouletteBoard)

void RouletteBoard::CreateTarget(PrizeGroups prizes, bool hide) {
    groups = std::move(prizes);
    hidden = hide;
    ready = false;
    board->localEulerAngles({0, 0, 0});
    for (PrizeGroups::Group& group : groups.groups) {
        if (!hide) {                             // what a slice shows is what it gives
            std::vector<int> weights;
            for (const RouletteList& row : group.rows) {
                weights.push_back(row.piece_weight);
            }
            RouletteList row = group.rows[std::size_t(std::max(WeightedDraw(weights), 0))];
            row.weight = group.weight();
            group.rows = {row};
        }
    }
    for (std::size_t i = 0; i < targetList.size() && !empty(); i++) {
        ShowSlice(i, groups.groups[i % groups.groups.size()].rows[0], hide);
    }
    const auto& cats = SaveData::instance->tbl_user_catList;
    cat->SetAnimalNo(cats.empty() ? 1 : cats[std::size_t(Random::Range(0, int(cats.size())))].id);
    Run(false);
}

void RouletteBoard::ShowSlice(std::size_t slice, const RouletteList& row, bool hide) {
    Sprite& icon = *targetList[slice];
    const ObtainedItem shown = row.prize();
    SetSprite(icon, shown, IsCounted(shown) ? 46 : shown.category == RewardCategory::DressUpGacha ? 96 : 62, hide);
    icon.object().Find("Number")->GetComponent<Label>()->text(IsCounted(shown) ? NumberText(shown.volume) : "");
}

RouletteBoard::Won RouletteBoard::Draw() {
    const PrizeGroups::Drawn drawn = *groups.Draw();
    std::vector<std::size_t> slices;             // that show this group
    for (std::size_t i = 0; i < targetList.size(); i++) {
        if (i % groups.groups.size() == drawn.group) {
            slices.push_back(i);
        }
    }
    const RouletteList& row = groups.at(drawn);
    if (slices.empty()) {                        // a board has more than a wheel can show
        prizeNo = std::size_t(Random::Range(0, int(targetList.size())));
        ShowSlice(prizeNo, row, hidden);
    } else {
        prizeNo = slices[std::size_t(Random::Range(0, int(slices.size())))];
    }
    prize = row.prize();
    ready = RouletteManager::AnimationNow = true;
    return {row, int(drawn.piece), drawn.chance};
}

void RouletteBoard::TouchStart() {
    if (std::exchange(ready, false)) {
        StartRoutine(Spin());
    }
}

void RouletteBoard::Run(bool fast) {
    cat->animeNoList = fast ? std::vector<int>{6, 7} : std::vector<int>{4, 5};
    cat->changeTime = fast ? 0.125f : 0.8f;
}

Routine RouletteBoard::Spin() {
    constexpr int turns = 5;
    SoundManager::PlaySE("Gacha");
    Run(true);
    const float slice = 360.0f / float(targetList.size());
    const float within = Random::Range(-0.35f, 0.35f);      // not always in its middle
    const float angle = 360.0f * turns + slice * (float(prizeNo) + within);
    co_await Tween::TurnTo(board, angle, {.duration = 3.2f, .curve = Curve::OutQuart});
    board->localEulerAngles({0, 0, std::fmod(angle, 360.0f)});
    Run(false);
    if (hidden) {
        SetSprite(*targetList[prizeNo], prize, 62);
    }
    SoundManager::PlaySE("GetDiamond");
    co_await Tween::ScaleFrom(targetList[prizeNo]->object(), 1.6f, {.duration = 0.5f, .curve = Curve::OutBounce});
    RouletteManager::AnimationNow = false;
    if (const auto obtained = CageWindowManager::Window<GetWindow>()) {
        obtained->Open({prize});
    }
}

void RouletteBoard::OnStep() {
    close->active(!RouletteManager::AnimationNow);
    bubble->text(LocalizationCustom::Get(ready ? "tap the wheel" : "i run you win"));
    const float angle = board->writtenEulerAngles().z;
    for (const auto& target : targetList) {
        target->object().localEulerAngles({0, 0, -angle});                 // always upright
    }
}
void RouletteBoard::OnDisable() { RouletteManager::AnimationNow = ready = false; }
