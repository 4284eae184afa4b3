// What boosters, skills and results ask of the board.
#include "puzzle/BlockManager.h"

#include "app/SoundManager.h"
#include "engine/Random.h"
#include "engine/TweenComponents.h"
#include "puzzle/BlockEffects.h"

namespace {
template <class Fits> std::vector<Link<Block>> Those(const BlockManager& board, Fits&& fits) {
    std::vector<Link<Block>> found;
    board.EachRow([&](Block& block) {
        if (fits(block)) {
            found.emplace_back(&block);
        }
    });
    return found;
}
Link<Block> DrawOne(std::vector<Link<Block>>& blocks) {
    auto drawn = blocks.begin() + Random::Range(0, int(blocks.size()));
    Link<Block> block = *drawn;
    blocks.erase(drawn);
    return block;
}
}

std::vector<Link<Block>> BlockManager::GetColorBlock() const {
    return Those(*this, [](const Block& block) { return block.matches(); });
}
std::vector<Link<Block>> BlockManager::GetNormalBlock() const {
    return Those(*this, [](const Block& block) { return block.type() == Type::Normal; });
}
std::vector<Link<Block>> BlockManager::GetNormalBlock(int num, bool xCheck, bool yCheck) const {
    std::vector<Link<Block>> candidates = GetNormalBlock(), picked;
    while (int(picked.size()) < num && !candidates.empty()) {
        Link<Block> drawn = DrawOne(candidates);
        bool taken = std::ranges::any_of(picked, [&](const Link<Block>& other) {
            return (xCheck && other->indexX == drawn->indexX) || (yCheck && other->indexY == drawn->indexY);
        });
        if (!taken) {
            picked.push_back(drawn);
        }
    }
    return picked;
}

bool BlockManager::SetSpecialBlock() {
    auto candidates = Those(*this, [](const Block& block) {
        return block.type() == Type::Normal && !block.releaseFlag && !block.releasePossibleStop;
    });
    if (candidates.empty()) {
        return false;
    }
    constexpr Type kKinds[] = {Type::Bomb, Type::LineXRelease, Type::LineYRelease, Type::SameColorRelease};
    Type kind = kKinds[Random::Range(0, int(std::size(kKinds)))];
    DrawOne(candidates)->TypeChangeTweenStart(kind, false);
    return true;
}
std::vector<Link<Block>> BlockManager::GetNotExplosionSpecialBlock() const {
    return Those(*this, [](const Block& block) {
        const BlockAttribute& rules = block.attribute();
        return !rules.swapReleaseTypeSameColorList.empty() || rules.lineXReleaseFlag || rules.lineYReleaseFlag ||
               rules.nineReleaseFlag;
    });
}

bool BlockManager::CheckFree(bool typeChangeCheck) const {
    return !releaseFlag && fallTotal <= 0 && releaseTotal <= 0 && swapTotal <= 0 &&
           !(typeChangeCheck && TypeChangeEffect::CheckActive());
}
void BlockManager::ResultAction(bool resultFlag) {
    attribute(Type::Flower).releasePossible = attribute(Type::Flower).sideReleaseFlag = !resultFlag;
    plateChangeFlag = !resultFlag;
}

void BlockManager::SetMoves5Left() {
    if (moves5LeftFlag || !Moves5Left) {
        return;
    }
    moves5LeftFlag = true;
    Moves5Left->active(true);
    for (const auto& tween : Moves5Left->GetComponentsBelow<Tweener>()) {
        tween->Restart();
    }
    SoundManager::PlayDelayedSE("Rest5Touch", 1, 0.3f);
}
void BlockManager::FinishMoves5Left() {
    moves5LeftFlag = false;
    if (Moves5Left) {
        Moves5Left->active(false);
    }
}
