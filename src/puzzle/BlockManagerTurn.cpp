// The end of a turn, once the board is still: enemies move, bombs count down, the hungry eat, belts and holes go on.
#include "puzzle/BlockManager.h"

#include "app/SoundManager.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "puzzle/BlockEffects.h"

namespace {
constexpr int kTries = 10;
constexpr struct {
    int x, y;
} kWays[] = {{0, -1}, {0, 1}, {-1, 0}, {1, 0}};

const Material* OfColor(const std::vector<Material>& materials, const Block& block) {
    return block.blockColor < int(materials.size()) ? &materials[std::size_t(block.blockColor)] : nullptr;
}
void Play(const Link<Particles>& particles, const Material* material) {
    if (particles) {
        if (material) {
            particles->material(*material);
        }
        particles->Play();
    }
}
}

void BlockManager::UpdateCombo() {
    if (comboCount < 1 || fallTotal != 0 || releaseTotal != 0 || swapTotal != 0) {
        return;
    }
    comboCount = 0;
    EachColumn([this](Block& block) {
        MoveByItself(block);
        ChangeColorByItself(block);
    });
    std::vector<Link<Block>> hungry;
    if (userSwapFlag && !changeFlag) {
        bool bombWentOff = false;
        EachColumn([&](Block& block) {
            bombWentOff |= timeBlockBreakFlag <= 0 && !block.releasePossibleStop && CountDown(block);
            if (block.attribute().eatFlag) {
                hungry.emplace_back(&block);
            }
            block.RebornCount(block.RebornCount() + 1);
        });
        timeBlockBreakFlag = bombWentOff ? 2 : timeBlockBreakFlag;
    }
    if (EatBlockCheck(hungry, false)) {
        userSwapFlag = false;
    }
    CheckEatBlockBreakFlag();
    LineMove();
    BlackHoleMove();
    comboFinishCallMethodList.Run();
    judgeTimingCallMethodList.Run();
}

Block* BlockManager::AnyNeighbor(const Block& block) const {
    auto way = kWays[Random::Range(0, int(std::size(kWays)))];
    return GetBlock(block.indexX + way.x, block.indexY + way.y);
}

bool BlockManager::SwapByItself(Block& block, Block* other) {
    if (!other || other == &block || other->status() != Block::Status::Wait || !other->canBeCarried() ||
        other->timeBombCount == 1) {
        return false;
    }
    BlockSwap(block, *other);
    block.SwapStart(*other, true);
    other->SwapStart(block, true);
    return true;
}

void BlockManager::MoveByItself(Block& block) {
    const BlockAttribute& rules = block.attribute();
    if (block.status() != Block::Status::Wait || !(rules.autoMoveFlag || rules.autoLongSwapFlag)) {
        return;
    }
    for (int tries = 0; tries < kTries; tries++) {
        Block* other;
        if (rules.autoMoveFlag) {
            other = AnyNeighbor(block);
        } else {
            int y = Random::Range(0, blockTotalY), x = Random::Range(0, blockTotalX);
            other = GetBlock(x, y);
        }
        const Material* material = rules.autoLongSwapFlag ? OfColor(rules.particleMaterialList, block) : nullptr;
        if (SwapByItself(block, other)) {
            if (rules.autoLongSwapFlag) {
                Play(block.particle, material);
            }
            return;
        }
    }
}

void BlockManager::ChangeColorByItself(Block& block) {
    const BlockAttribute& rules = block.attribute();
    if (!rules.autoColorChangeFlag || block.status() != Block::Status::Wait) {
        return;
    }
    block.ChangeBlockColor(Random::Range(0, std::min(blockColorTotal, int(rules.spriteNames.size()))));
    if (const Material* material = OfColor(rules.bonusParticleMaterialList, block); material && block.bonusParticle) {
        block.bonusParticle->material(*material);
    }
    Play(block.particle, OfColor(rules.particleMaterialList, block));
    judgeFlag = true;
}

bool BlockManager::CountDown(Block& block) {
    if (block.timeBombCount < 1) {
        return false;
    }
    block.timeBombCount--;
    const BlockAttribute& rules = block.attribute();
    if (block.timeBombCount > 0) {
        block.ShowCount();
        return false;
    }
    const Sent oneMove{std::string("1")};
    if (rules.restTouchEnemyFlag) {
        restTouchTimeBombCallMethodList.Run(oneMove);
        block.timeBombCount = rules.timeBombCount;
        block.ShowCount();
    }
    if (rules.restTouchTimeBombFlag) {
        restTouchTimeBombCallMethodList.Run(oneMove);
        if (timeBombBlockEffect) {
            timeBombBlockEffect->Create(block, block);
            timeBombBlockEffect->CreateRestTouch(block);
        }
        block.ReleaseTweenStart(true, false);
        block.ShowCount();
    }
    SoundManager::PlaySE("TimeBomb", true);
    return rules.restTouchTimeBombFlag;
}
