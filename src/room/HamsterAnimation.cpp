#include "room/HamsterAnimation.h"

#include "data/SaveData.h"
#include "engine/WorldSprite.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"
#include "town/TrainingLevelManager.h"

#include <algorithm>
#include <map>

COMPONENT(HamsterAnimation)

namespace {
// A picture, how its body leans, and the paws that lie before a coat: none while it holds them up or at its sides.
struct Pose {
    const char* picture;
    Vec2 place{0, 0};
    float turn = 0;
    const char* hands = nullptr;
    bool runs = false;                                       // to the right; its face is there, too
};
constexpr const char* kPaws = "hamster/clothes_1_2";
constexpr Pose kStands{"hamster/hamster_1", {0, 0}, 0, kPaws}, kLeft{"hamster/hamster_3", {0, 1}, -3, kPaws},
    kRight{"hamster/hamster_7", {0, 1}, 3, kPaws}, kCheers{"hamster/hamster_2", {0, 3}}, kHops{"hamster/hamster_6", {0, 8}, 4},
    kSleeps{"hamster/hamster_8", {0, -5}, 0, kPaws}, kAngry{"hamster/hamster_9"}, kStartled{"hamster/hamster_10", {0, 2}},
    kDizzy{"hamster/hamster_11", {0, -2}, -7}, kStrides{"race/runner_1_1", {0, 0}, 0, "race/runner_hands_1", true},
    kGathers{"race/runner_1_2", {0, 0}, 0, "race/runner_hands_2", true};

// By the look of its motion; two that take turns. What is missing here it does standing.
const std::map<std::string_view, std::array<Pose, 2>> kPoses{
    {"walk", {kStrides, kGathers}}, {"run", {kStrides, kGathers}},  {"spin", {kStrides, kGathers}},  {"leap", {kStrides, kStrides}},
    {"look", {kLeft, kLeft}},       {"scratch", {kLeft, kRight}},   {"purr", {kCheers, kHops}},      {"sit", {kCheers, kCheers}},
    {"play", {kHops, kCheers}},     {"sleep", {kSleeps, kSleeps}},  {"wake", {kStartled, kStartled}}, {"angry", {kAngry, kAngry}},
    {"held", {kStartled, kStartled}}, {"dizzy", {kDizzy, kDizzy}},
};
constexpr Vec2 kFaceAhead{12, 0}, kHatAhead{5, 0};
}

void HamsterAnimation::OnWake() {
    catMotion[std::size_t(MotionType::Walk)].changeTime = catMotion[std::size_t(MotionType::TouchWalk)].changeTime = 0.16f;      // short legs
    CatManager::OnWake();
}
void HamsterAnimation::OnEnable() {
    CatManager::OnEnable();
    SetDress();
}

// ------------------------------------------------------------------------------------------------------ what it wears

void HamsterAnimation::SetDress() {
    DressUp::EachWorn([this](DressUp::Type type, int itemNo) { ChangeDressItemNo(type, itemNo); });
}
bool HamsterAnimation::ChangeDressItemNo(DressUp::Type type, int itemNo) {
    if (itemNo != 0 && !DressUp::Exists(type, itemNo)) {
        return false;
    }
    dressList[std::size_t(type)]->spriteName(DressUp::SpriteName(type, itemNo));
    ShowFrame();
    return true;
}

// ------------------------------------------------------------------------------------------------------ how it is drawn

// Each picture stands on the middle of its body, which lies at one height in all of them.
void HamsterAnimation::ShowFrame() {
    const auto found = kPoses.find(Row().look);
    const Pose& pose = found == kPoses.end() ? kStands : found->second[std::size_t(spriteIndex)];
    const auto show = [](WorldSprite& sprite, const char* picture) {
        constexpr float middle = 60, runner = 68;            // above the lower edge
        const PictureRef shown = FindPicture(picture);
        sprite.picture(shown);
        sprite.pivot({0.5f, (std::string_view(picture).starts_with("race") ? runner : middle) / shown->size.y});
    };
    show(*catSprite, pose.picture);
    const bool coat = dressList[std::size_t(DressUp::Type::clothes)]->hasPicture();
    hands->object().active(coat && pose.hands);
    if (pose.hands) {
        show(*hands, pose.hands);
    }
    worn->localPosition({pose.place, 0});
    worn->localEulerAngles({0, 0, pose.turn});
    dressList[std::size_t(DressUp::Type::face)]->object().localPosition({pose.runs ? kFaceAhead : Vec2(0), 0});
    dressList[std::size_t(DressUp::Type::head)]->object().localPosition({pose.runs ? kHatAhead : Vec2(0), 0});
}

void HamsterAnimation::SetSortingOrder() {
    CatManager::SetSortingOrder();
    hands->sortingOrder(catSprite->sortingOrder());
    for (const Link<WorldSprite>& dress : dressList) {
        dress->sortingOrder(catSprite->sortingOrder());
    }
}

// A stroke of it refreshes the cats' stamina a little.
bool HamsterAnimation::TakeStrokeExp() {
    SaveData& save = *SaveData::instance;
    const double most = TrainingLevelManager::MaxStamina() * SaveData::StaminaTime();
    if (double& stamina = save.data.trainingStaminaTimer; stamina < most) {
        stamina = std::min(stamina + DiamondShop::StaminaPlusSec(), most);
        if (const auto bar = CageWindowManager::Window<TrainingLevelManager>()) {
            bar->PlayCoinNum();
        }
    }
    return false;
}
