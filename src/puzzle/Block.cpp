// What lies in a cell: its kind, its looks, its motion.
#include "puzzle/Block.h"

#include "app/SoundManager.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "puzzle/BlockManager.h"

#include <cmath>
#include <numbers>

COMPONENT(Block)

namespace {
constexpr float kPi = std::numbers::pi_v<float>;
constexpr float kPopUp = 0.3f;
constexpr float kFallWait = 0.1f;                  // a block hangs for a moment before it falls
constexpr float kInFront = -2;                     // the cover lies before the block
constexpr float kPassing = -4, kLarge = -8;        // and these before their neighbours: a dragged block, a boss

// How a resting block plays now and then.
enum { NoPlay, Wobble, Breathe, Squash, Land };
// Look stays below 4, so the cast at the draw gives NoPlay to Squash and never Land.
constexpr float kPlays = 4;                        // to choose from; the last one comes after each fall
constexpr float kLandTime = 0.16f, kLandSquash = 0.14f;
constexpr float kTremble = 11, kTrembleSpeed = 65, kSwell = 0.1f;      // of an armed one
constexpr float waitRotateZ = 15, waitScale1 = 0.055f, waitScale2 = 0.277f, waitScale3 = 0.018f;
}

Block* Block::GetBlock(int x, int y) const { return blockManager->GetBlock(x, y); }
// Looked up by the present kind each time, so the rules change as soon as kind does.
const BlockAttribute& Block::attribute() const { return blockManager->attribute(kind); }

bool Block::matches() const { return attribute().sameCheckFlag && !sameCheckFlagStop; }
// An onlyColor other than -1 fixes the colour of the kind.
bool Block::takesColors() const { return attribute().colorful() && attribute().onlyColor == -1; }
bool Block::canSwap() const { return attribute().swapPossible && swapPossibleCustom; }
// Stricter than canSwap: the kind itself must also allow a swap to succeed.
bool Block::canBeCarried() const { return canSwap() && attribute().swapSuccess; }

// ------------------------------------------------------------------------------------------------------ what lies here

void Block::Become(Type newType) {
    // Fetched before kind changes, since CountKind needs the rules of both kinds.
    const Attribute& before = attribute();
    kind = newType;
    blockManager->CountKind(before, attribute(), blockColor);
}

void Block::SetType(Type newType) {
    Become(newType);
    changeTypeTemp = Type::Normal;                 // asked of what lay here before
    const Attribute& rules = attribute();
    if (rules.onlyColor != -1) {
        // The old colour is kept if the new kind has a picture for it. With three pictures colour
        // 2 stays, while colour 4 becomes 0.
        blockColor = rules.onlyColor;
    } else if (blockColor >= int(rules.spriteNames.size())) {
        blockColor = 0;
    }
    timeBombCount = rules.timeBombCount;
    lifePoint = rules.lifePoint;
    // Comes last, as it draws the colour, count and life set above.
    ShowContent();
}

void Block::TypeRandom() {
    SetType(Type::Normal);
    // This kind hides the member of the same name, which SetType changes. Each kind gets its own
    // draw, and a later hit replaces an earlier one; 0 keeps a kind out of the draw.
    for (int kind = 0; kind < int(Type::Total); kind++) {
        int oneIn = blockManager->attribute(Type(kind)).autoCreateProbability;
        if (oneIn != 0 && Random::Range(0, oneIn) == 0) {
            SetType(Type(kind));
        }
    }
}

void Block::ShowContent() {
    const Attribute& rules = attribute();
    ChangeBlockColor(blockColor);
    if (bonusParticle) {
        if (rules.bonusParticleMaterialList.empty()) {
            bonusParticle->Stop();
        } else {
            // A colour beyond the list keeps the material it had, and the particles play all the
            // same.
            if (blockColor < int(rules.bonusParticleMaterialList.size())) {
                bonusParticle->material(rules.bonusParticleMaterialList[std::size_t(blockColor)]);
            }
            bonusParticle->Play();
        }
    }
    ShowCount();
    if (background) {
        background->active(rules.backgroundUse);
    }
    ShowLife();
    SetLineSprite();
}

const Material& Block::particleMaterial() const {
    const Attribute& rules = attribute();
    if (rules.explosionMaterial) {
        return rules.explosionMaterial;
    }
    const bool own = !rules.colorful() && !rules.particleMaterialList.empty();         // not red, as of colour 0
    const auto& byColor = own ? rules.particleMaterialList : blockManager->particleMaterials;
    // Colours past the end take the last material: with five of them, colour 7 gets number 4. The
    // list mustn't be empty, or size() - 1 would wrap around.
    return byColor[std::min(std::size_t(blockColor), byColor.size() - 1)];
}

void Block::ShowCount() {
    const Attribute& rules = attribute();
    if (hideSprite) {
        bool counts = rules.timeBombCount > 0;
        // A time bomb loses its cover when the count reaches 0. It needs an onSpriteName too,
        // though the number is shown in its place.
        bool covered = !rules.onSpriteName.empty() && (!counts || timeBombCount > 0);
        hideSprite->object().active(covered);
        if (covered) {
            hideSprite->spriteName(counts ? BlockManager::GetTimeBombSprite(timeBombCount) : rules.onSpriteName);
            hideSprite->MakePixelPerfect();        // a number is smaller than a lock
            hideSprite->object().localScale(rules.onSpriteScale);
        }
    }
}

void Block::ChangeBlockColor(int color) {
    // Kept even without a sprite, since counting and particles go by it.
    blockColor = color;
    if (!sprite) {
        return;
    }
    const Attribute& rules = attribute();
    if (colorFlower == 0) {
        sprite->spriteName(rules.spriteName(color));
    } else {
        std::string name = rules.spriteName(color);
        // Swaps the seed part of the name for its coloured form and adds the number of the flower.
        // A name without that part is used as it is.
        if (auto at = name.find(BlockManager::spriteNamesSeedNo); at != std::string::npos) {
            name.replace(at, BlockManager::spriteNamesSeedNo.size(), BlockManager::spriteNamesColorSeedNo);
            name += "_" + std::to_string(colorFlower);
        }
        sprite->spriteName(name);
    }
    sprite->object().localScale(rules.spriteScale);
}

// -------------------------------------------------------------------------------------------------------------- motion

void Block::status(Status value) {
    // A tween left on the sprite would fight with the motion of the new status.
    if (value != Status::Swap && sprite) {
        Tween::Stop(sprite->object());
    }
    // A block that falls already keeps its speed. A wait set beforehand is kept as well: 0.25
    // stays, while 0 or less becomes 0.1.
    if (value == Status::Fall && statusValue != Status::Fall) {
        posMoveY = 0;
        fallWaitTimer = fallWaitTimer > 0 ? fallWaitTimer : kFallWait;
    }
    statusValue = value;
}

void Block::blockPos(Vec3 value) {
    // Stored without the shifts in depth below, or they would add up each time RestPicture passes
    // the value back in.
    blockPosValue = value;
    float seen = blockManager->Seen(*this);
    // The shifts add up: a large block being dragged lies at -12, and its cover at -14.
    value.z += swapTarget && statusValue == Status::Swap ? kPassing : 0;
    value.z += attribute().spriteScale.x > 1 ? kLarge : 0;
    if (sprite) {
        sprite->object().localPosition(value);
        sprite->alpha(seen);
    }
    if (hideSprite) {
        hideSprite->object().localPosition({value.x, value.y, value.z + kInFront});
        hideSprite->alpha(seen);
    }
}

void Block::RestPicture() {
    if (sprite) {
        sprite->object().localScale(attribute().spriteScale);
        sprite->object().localEulerAngles({0, 0, 0});
    }
    blockPos(blockPosValue);
}

void Block::PopUp() {
    sprite->object().localScale({0, 0, 1});
    Tween::ScaleTo(sprite->object(), attribute().spriteScale, {.duration = kPopUp, .curve = Curve::OutBack});
}

void Block::Halt() {
    // Stops the tweens of the block itself; status() stops those of its sprite. Both must end
    // before RestPicture, or they would move the picture again.
    Tween::Stop(object());
    status(Status::Wait);
    blockPosValue = {0, 0, 0};
    RestPicture();
}

void Block::Step() {
    switch (statusValue) {
    case Status::Wait: UpdateWait(); break;
    case Status::Swap: UpdateSwap(); break;
    case Status::Fall: UpdateFall(); break;
    }
    // Plate and lock are animated in every status, also while the block moves.
    UpdateLoopPlateAnimation();
    UpdateLock2();
}

void Block::UpdateWait() {
    if (attribute().autoRelease && sprite) {       // it can hardly wait
        // The index shifts the phase, so neighbours don't tremble in step. The remainder keeps the
        // number small enough for a float to tell frames apart.
        float t = float(std::fmod(Time::seconds, 60)) * kTrembleSpeed + float(indexX * 2 + indexY);
        sprite->object().localEulerAngles({0, 0, kTremble * std::sin(t)});
        // Swells between 1.0 and 1.2 times the usual size.
        sprite->object().localScale(attribute().spriteScale * (1 + kSwell + kSwell * std::cos(t * 0.4f)));
        return;
    }
    waitAnimationTimer -= Time::delta();
    // Play and rest take turns: a play of one second, then a pause drawn from 1 to 160 seconds.
    if (waitAnimationTimer < 0) {
        if (waitAnimationType != NoPlay) {
            // Clears the scale or turn that the last frame of the play has left.
            RestPicture();
            waitAnimationTimer = Random::Look(1, 160);
            waitAnimationType = NoPlay;
            return;
        }
        waitAnimationTimer = 1;
        waitAnimationType = int(Random::Look(0, kPlays - 0.001f));
    }
    if (waitAnimationType <= NoPlay || !sprite) {
        return;
    }
    // Runs down to 0: from 1 for the plays, from 0.16 for a landing.
    float t = waitAnimationTimer;
    Vec3 scale = attribute().spriteScale;
    SceneObject& picture = sprite->object();
    if (waitAnimationType == Land) {
        // Half a sine, so it starts and ends at rest. Halfway, at 0.08 seconds, the block is 14
        // percent wider and as much lower.
        float flat = kLandSquash * std::sin(kPi * t / kLandTime);
        picture.localScale({scale.x * (1 + flat), scale.y * (1 - flat), scale.z});
        return;
    }
    if (waitAnimationType == Wobble) {
        picture.localEulerAngles({0, 0, waitRotateZ * std::sin(2 * kPi * t)});
    } else if (waitAnimationType == Breathe) {
        picture.localScale({scale.x + waitScale1 * std::sin(4 * kPi * (t + 1)),
                            scale.y + waitScale1 * std::cos(4 * kPi * t), scale.z});
    } else {
        picture.localScale({scale.x - waitScale2 * std::sin(kPi * t) + waitScale3 * std::sin(300 * t),
                            scale.y + waitScale2 * std::sin(kPi * t), scale.z});
    }
}

void Block::UpdateSwap() {
    // The timer stands still meanwhile, so the swap goes on from where it was.
    if (blackHoleAnimeFlag) {
        return;
    }
    swapTimer += Time::delta();
    // The slide is a list of points; three points make two pieces and take twice swapTime. A
    // refused swap takes bounceTime instead.
    float pieces = float(slide.size()) - 1, time = swapSuccess ? BlockManager::swapTime * pieces : bounceTime;
    // Half a step of tolerance ends the swap on the frame nearest to its time.
    if (swapTimer >= time - Time::kStep / 2) {
        SwapFinish();
        return;
    }
    Swell(1 - swapTimer / time);
    if (!swapSuccess) {                            // there and back
        // Goes from 0 to 1 at half time and back to 0, so the block touches its neighbour's place
        // and returns.
        float way = std::sin(swapTimer * kPi / bounceTime);
        Vec3 there = swapBlock->object().localPosition() - object().localPosition();
        blockPos({there.x * way, there.y * way, blockPosValue.z});
        return;
    }
    // With three points and an eased value of 0.75, place is 1.5: halfway from slide[1] to
    // slide[2]. At the very end place is 2, and the limit keeps piece at 1 so that slide[piece +
    // 1] exists. The slide needs two points at least.
    float place = Eased(slideCurve, swapTimer / time) * pieces;
    std::size_t piece = std::min(std::size_t(place), slide.size() - 2);
    blockPos(slide[piece] + (slide[piece + 1] - slide[piece]) * (place - float(piece)));
    if (slideWithLine) {
        PlaceLine(blockPosValue);
    }
}

void Block::UpdateFall() {
    // An empty cell has nothing to drop, but it was counted in fallTotal and must be taken off.
    if (attribute().emptyFlag) {
        status(Status::Wait);
        blockManager->fallTotal--;
        return;
    }
    fallWaitTimer -= Time::delta();
    if (fallWaitTimer > 0) {
        return;
    }
    posMoveY += Time::delta() * BlockManager::gravity;
    blockPosValue.x = 0;
    blockPosValue.y += posMoveY * Time::delta();
    // Heights count from the block's own cell, so above 0 it is still on its way.
    if (blockPosValue.y > 0) {
        RestPicture();
        return;
    }
    posMoveY = 0;
    blockPosValue = {0, 0, 0};                     // also out of a hand that has drawn it
    RestPicture();
    // Each fall that begins adds one to fallTotal and takes it off once, here or above for an
    // empty cell.
    blockManager->fallTotal--;
    // Asks the board to look for matches, now that a block has come to lie.
    blockManager->judgeFlag = true;
    status(Status::Wait);
    // Starts the squash that UpdateWait plays; it replaces whatever play was under way before the
    // fall.
    waitAnimationType = Land;
    waitAnimationTimer = kLandTime;
    SoundManager::PlaySE("FallFinish", true);
    if (attribute().clearBlockFlag) {
        ClearBlockTweenStart();
    } else {
        CheckKeyBottom();
    }
}

// ---------------------------------------------------------------------------------------------------------- a new deal

void Block::ResetTweenStart() {
    Tween::ScaleTo(sprite->object(), {0.01f, 0.01f}, {.duration = 2, .curve = Curve::InOutCubic,
                                                      .then = {this, &Block::ResetTweenEnd}});
    // Ends 0.2 seconds before the shrinking does, so no turn is left running when ResetTweenEnd
    // straightens the picture.
    Tween::TurnTo(sprite->object(), Random::Look(-180, 180), {.duration = 1.8f, .curve = Curve::InOutCubic});
}
void Block::ResetTweenEnd() {
    // Whoever starts the tweens must have set the count to the number of blocks. With three, the
    // calls leave 2, 1 and 0, and the last one deals anew.
    blockManager->resetBlockCount--;
    releaseFlag = false;
    RestPicture();
    if (particle) {
        particle->material(particleMaterial());
        particle->Play();
    }
    if (blockManager->resetBlockCount == 0) {
        blockManager->CreateBlocks();
        // Paired with the count below, which UpdateFall takes off again when this block lands.
        status(Status::Fall);
        blockManager->fallTotal++;
    }
}
