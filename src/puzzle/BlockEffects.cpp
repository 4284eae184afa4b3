/*
 * Shows short effects over the cells by lending out copies of prototypes. A Create function takes
 * a hidden copy, sets what its movements need and makes it active; OnEnable then resets the
 * picture and lets Begin start the tweens. From there OnStep lowers one number, alpha, which
 * serves both as the fading and as the clock that hides the copy and so frees it. ReleaseEffect
 * also reports back to its block, so the game's course depends on it and not only the looks.
 */
#include "puzzle/BlockEffects.h"

#include "app/SoundManager.h"
#include "engine/Particles.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "puzzle/BlockManager.h"

COMPONENT(BlockEffect)
COMPONENT(ReleaseEffect)
COMPONENT(TypeChangeEffect)
COMPONENT(EnemyExplosion)
COMPONENT(LineReleaseEffect)
COMPONENT(NineReleaseEffect)
COMPONENT(RainbowBlockEffect)
COMPONENT(DamageEffect)
COMPONENT(TimeBombBlockEffect)
COMPONENT(BlockEffectManager)

namespace {
// Alpha runs on far below 0 to reach this. A ReleaseEffect starts at 2 and loses 6 a second: its
// picture is gone after 0.33 s, but the copy is hidden only after 2 s.
constexpr float kGone = -10;                       // long after the picture: its pieces may still fly
constexpr float kQuick = 0.3f;
constexpr float kScreen = 800;

float AnyAngle() { return Random::Look(-180, 180); }
}

// ----------------------------------------------------------------------------------------------------------- all kinds

BlockEffect& BlockEffect::AddCopy() {
    // Only the prototype keeps a list; a copy starts with an empty one and never lends out others
    // itself.
    auto& copy = *object().Copy().GetComponent<BlockEffect>();
    copy.effectList.clear();
    effectList.emplace_back(&copy);
    return copy;
}

// A copy counts as free until it is made active, so two calls without that in between can return
// the same one. When all are in use the list grows, and it never shrinks.
BlockEffect& BlockEffect::TakeFree(const SceneObject& place) {
    auto free = std::ranges::find_if(effectList, [](const auto& effect) { return !effect->object().active(); });
    BlockEffect& effect = free != effectList.end() ? **free : AddCopy();
    effect.object().position(place.position());
    return effect;
}
// The cast is not checked. It holds because the copies are of the prototype's own class, so Effect
// must be the class of the object that this is called on.
template <class Effect> Effect& BlockEffect::Take(const SceneObject& place) {
    return static_cast<Effect&>(TakeFree(place));
}

void BlockEffect::Show(const Block& block) {
    if (particle) {
        particle->material(block.particleMaterial());
    }
    sprite->spriteName(block.sprite->spriteName());
    // This comes last: Begin reads fields such as scale and fades, which must be set before the
    // copy wakes.
    object().active(true);
}

// A used copy still has the place, turn and size that its last tweens left. They are reset before
// Begin, which may then set its own start.
void BlockEffect::OnEnable() {
    alpha = start;
    SceneObject& picture = sprite->object();
    picture.localPosition({0, 0, 0});
    picture.localEulerAngles({0, 0, 0});
    picture.localScale({1, 1, 1});
    sprite->alpha(alpha);
    Begin();
}

void BlockEffect::OnStep() {
    alpha -= speed * Time::delta();
    if (fades) {
        sprite->alpha(alpha);
    }
    if (alpha <= kGone) {
        object().active(false);
    }
}

// ------------------------------------------------------------------------------------------------ releases and changes

void ReleaseEffect::Create(Block& block) {
    const auto& prototype = block.blockManager->releaseEffect;
    if (!prototype) {
        return;
    }
    auto& effect = prototype->Take<ReleaseEffect>(block.object());
    const BlockAttribute& rules = block.attribute();
    // ReleaseTweenEnd of this block is called when the tween that carries `end` is over: after 0.7
    // s, or after 0.3 s for a flower.
    effect.target = &block;
    effect.fades = !rules.flowerFlag;
    if (rules.releaseTweenStartMethodListBlock) {
        (block.blockManager.get()->*rules.releaseTweenStartMethodListBlock)(&block);
    }
    // Pieces fly at once from a block that fades. A flower holds them back until TweenEnd, when it
    // has shrunk away.
    effect.particle->object().active(effect.fades);
    effect.Show(block);
}
void ReleaseEffect::Begin() {
    SceneObject& picture = sprite->object();
    const Then end{this, &ReleaseEffect::TweenEnd};
    if (fades) {
        Tween::TurnTo(picture, Random::Look(-90, 90), {.duration = kQuick, .curve = Curve::InCirc});
        Tween::MoveTo(picture, {0, 10}, {.duration = 0.7f, .curve = Curve::OutBack, .then = end});
    } else {
        Tween::ScaleTo(picture, 0, {.duration = kQuick, .curve = Curve::InBack, .then = end});
        Tween::TurnTo(picture, 360, {.duration = kQuick, .curve = Curve::InCirc});
    }
}
void ReleaseEffect::TweenEnd() {
    if (target) {
        target->ReleaseTweenEnd();
    }
    particle->object().active(true);
}

void TypeChangeEffect::Create(Block& block) {
    const auto& prototype = block.blockManager->typeChangeEffect;
    // Reads changeType, so the block must still have its change ahead of it. Show puts on the old
    // picture, and the last line replaces it with that of the new kind.
    const BlockAttribute& rules = block.blockManager->attribute(block.changeType);
    if (!prototype || rules.spriteNames.empty()) {
        return;
    }
    auto& effect = prototype->Take<TypeChangeEffect>(block.object());
    effect.Show(block);
    effect.sprite->spriteName(rules.spriteName(rules.colorful() ? block.blockColor : 0));
}
void TypeChangeEffect::OnEnable() {
    // Counts the active copies, and OnDisable takes each off again. From 5 at 15 a second a copy
    // stays active for 1 s, so CheckActive holds longer than the 0.33 s in which the picture is
    // seen.
    shown++;
    BlockEffect::OnEnable();
}
void TypeChangeEffect::Begin() {
    Tween::ScaleFrom(sprite->object(), {2, 2}, {.duration = kQuick, .curve = Curve::InCirc});
    Tween::TurnFrom(sprite->object(), AnyAngle(), {.duration = kQuick, .curve = Curve::OutCirc});
}

void EnemyExplosion::Create(Block& block) {
    static Link<EnemyExplosion> prototype;
    // The search is made again at each call until a prototype is found, and then its link is kept
    // for all boards.
    if (!prototype) {
        prototype = World::FindComponent<EnemyExplosion>(true);
    }
    if (!prototype) {
        return;
    }
    auto& effect = prototype->Take<EnemyExplosion>(block.object());
    effect.scale = block.attribute().spriteScale;
    effect.Show(block);
    SoundManager::PlaySE("EnemyExplosion", true);
}
void EnemyExplosion::Begin() {
    timer = 0;
    SceneObject& picture = sprite->object();
    // OnEnable has set the size to 1, so the block's own scale must be put back before the tween
    // doubles it.
    picture.localScale(scale);
    Tween::ScaleTo(picture, {scale.x * 2, scale.y * 2}, {.duration = kQuick, .curve = Curve::OutBounce});
    Tween::TurnTo(picture, AnyAngle(), {.duration = kQuick, .curve = Curve::OutBack});
}
void EnemyExplosion::OnStep() {
    timer += Time::delta();
    // The curve gives shares of kScreen: 0.5 lifts the picture by 400 above the cell.
    sprite->object().localPosition({0, kScreen * positionYCurve.At(timer), 0});
    BlockEffect::OnStep();
}

void DamageEffect::Create(Block& block) {
    auto& effect = Take<DamageEffect>(block.object());
    effect.scale = block.attribute().spriteScale;
    effect.Show(block);
    SoundManager::PlaySE("Damage", true);
}
void DamageEffect::Begin() {
    sprite->object().localScale(scale);
    // Squashed at first, then back to its scale: a block of scale 1 starts 1.4 wide and 0.6 high.
    Tween::ScaleFrom(sprite->object(), {scale.x * 1.4f, scale.y * 0.6f},
                     {.duration = kQuick, .curve = Curve::OutBounce});
}

// ------------------------------------------------------------------------------------------------------ special blocks

void LineReleaseEffect::Create(Block& block) {
    Take<LineReleaseEffect>(block.object()).object().active(true);
    SoundManager::PlaySE("LineRelease", true);
}
void LineReleaseEffect::Begin() {
    scaleX = 0.0001f;
    scaleMoveX = 0;
    // It is the effect itself that is stretched here, not the sprite below it. OnEnable resets
    // only the sprite, so a used copy would otherwise start at its last width.
    object().localScale({scaleX, 1, 1});
}
void LineReleaseEffect::OnStep() {                     // ever faster to both sides
    scaleMoveX += 10 * Time::delta();
    scaleX += scaleMoveX;
    object().localScale({scaleX, 1, 1});
    BlockEffect::OnStep();
}

void NineReleaseEffect::Create(Block& block) {
    Take<NineReleaseEffect>(block.object()).Show(block);
    SoundManager::PlaySE("Bomb");
}
void NineReleaseEffect::Begin() {
    Tween::ScaleTo(sprite->object(), 3, {.duration = kQuick, .curve = Curve::OutBounce});
}

void RainbowBlockEffect::Create(Block& block) {
    Take<RainbowBlockEffect>(block.object()).Show(block);
    SoundManager::PlaySE("Rainbow", true);
}
void RainbowBlockEffect::Begin() {
    SceneObject& picture = sprite->object();
    // Alpha falls from 3 to 0 in 1 s, just as the drop and the turning end. The swelling has 1.5
    // s, so its full size is never seen.
    Tween::ScaleTo(picture, 2.6f, {.duration = 1.5f, .curve = Curve::InCirc});
    Tween::MoveTo(picture, {0, -500}, {.duration = 1, .curve = Curve::InBack});
    Tween::TurnTo(picture, 720, {.duration = 1, .curve = Curve::Linear});
}

void TimeBombBlockEffect::Create(Block& at, Block& picture) {
    auto& effect = Take<TimeBombBlockEffect>(at.object());
    // The copy may have served CreateRestTouch, which hides the sprite, and OnEnable does not show
    // it again.
    effect.sprite->object().active(true);
    effect.Show(picture);
    SoundManager::PlaySE("Damage", true);
}
void TimeBombBlockEffect::CreateRestTouch(Block& block) {
    const auto& moves = block.blockManager->restTouch;
    // Without a display of the moves the pieces fly from the block's own cell.
    auto& effect = Take<TimeBombBlockEffect>(moves ? *moves : block.object());
    effect.sprite->object().active(false);
    effect.Show(block);
    SoundManager::PlaySE("Damage", true);
}

// ---------------------------------------------------------------------------------------------------------- beforehand

void BlockEffectManager::OnStart() {
    BlockManager& board = *blockManager;
    if (!board.releaseEffect) {
        board.releaseEffect = World::FindComponent<ReleaseEffect>(true);
    }
    if (!board.typeChangeEffect) {
        board.typeChangeEffect = World::FindComponent<TypeChangeEffect>(true);
    }
}
void BlockEffectManager::OnStep() {
    BlockManager& board = *blockManager;
    // One copy of each prototype in a step spreads the work over CreateCount steps. EnemyExplosion
    // and DamageEffect are not among them: they make their copies when first needed.
    for (BlockEffect* prototype : std::initializer_list<BlockEffect*>{
             board.releaseEffect.get(), board.lineXReleaseEffect.get(), board.lineYReleaseEffect.get(),
             board.nineReleaseEffect.get(), board.rainbowBlockEffect.get(), board.timeBombBlockEffect.get(),
             board.typeChangeEffect.get()}) {
        if (prototype) {
            prototype->AddCopy();
        }
    }
    // Steps are counted, not copies: a prototype that is missing gets none, and those that
    // TakeFree adds meanwhile come on top.
    if (++createNumCount == CreateCount) {
        enabled(false);
    }
}
