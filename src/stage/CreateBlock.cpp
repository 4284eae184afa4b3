#include "stage/CreateBlock.h"

#include "engine/Sprite.h"
#include "stage/Palette.h"

COMPONENT(CreateBlock)

namespace {
constexpr int kToy = 23, kSeed = 19;

struct Kind {
    const char *mode, *picture, *front = "";
    int plates = 0;
    bool turned = false;
};
constexpr Kind kKinds[] = {
    {"0", "block_1_1"},                 {"1", "block_1_1", "", 1},               {"2", "block_1_1", "", 2},
    {"3", "block_11_1"},                {"4", "block_11_1", "", 1},              {"5", "block_11_1", "", 2},
    {"6", "block_1_1", "block_12_1"},   {"7", "block_1_1", "block_12_1", 1},     {"8", "block_1_1", "block_12_1", 2},
    {"d", "block_20_1"},                {"e", "block_20_1", "", 1},              {"f", "block_20_1", "", 2},
    {"g", ""},                          {"h", "block_19_1", "block_22_1"},       {"x", "block_1_1", "block_27_1"},
    {"y", "block_1_1", "block_27_1", 0, true}, {"z", "block_23_1"},              {"&", "block_30_1"},
    {"%", "block_31_1"},                {"種", "block_35_1"},                    {"!", "block_29_1", "num_3"},
    {"#", "block_29_1", "num_5"},       {"$", "block_29_1", "num_7"},            {"a", "block_8_1"}};
static_assert(std::size(kKinds) == CreateBlock::KindTotal);

void ShowAs(const Link<Sprite>& sprite, const std::string& name) {
    sprite->object().active(!name.empty());
    if (!name.empty()) {
        sprite->spriteName(name);
    }
}
}

int CreateBlock::KindOf(std::string_view mode) {
    const auto found = std::ranges::find(kKinds, mode, &Kind::mode);
    return found == std::end(kKinds) ? -1 : int(found - kKinds);
}
std::string_view CreateBlock::ModeString(int kind) { return kKinds[std::clamp(kind, 0, KindTotal - 1)].mode; }

void CreateBlock::ChangeBubbleColor(int type) {
    type = type >= 0 && type < KindTotal ? type : 0;
    clearBlockNum += (type == kToy) - (blockmode == kToy);
    clearFlowerNum += (type == kSeed) - (blockmode == kSeed);
    blockmode = type;
    ChangeBubbleColor();
}

void CreateBlock::ChangeBubbleColor() {
    const Kind& kind = kKinds[blockmode];
    backGround->spriteName((indexX + indexY) % 2 ? "bg_block_2" : "bg_block");
    ShowAs(sprite, kind.picture);
    ShowAs(flontSprite, kind.front);
    flontSprite->object().localEulerAngles({0, 0, kind.turned ? 90 : 0});
    clearPanelNum += (kind.plates > 0) - (plateLife > 0);
    plateLife = kind.plates;
    ShowAs(plateSprite, kind.plates > 0 ? "block_6_" + std::to_string(kind.plates) : "");
}

void CreateBlock::OnClick() { ChangeBubbleColor(blockmode == Palette::SelectMode ? 0 : Palette::SelectMode); }
