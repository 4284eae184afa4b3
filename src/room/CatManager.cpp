#include "room/CatManager.h"

#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Animator.h"
#include "engine/Area.h"
#include "engine/Camera.h"
#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "net/AssetResourcesLoader.h"
#include "net/AtlasList.h"
#include "net/URL.h"
#include "room/CageManager.h"
#include "room/PlayThing.h"
#include "shop/BuyDiamondButton.h"
#include "town/EmergencyOrderManager.h"
#include "town/ExtensionManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

COMPONENT(CatManager)

using Velmora::Scenic::WWW::Json::URL;

// ----------------------------------------------------------------------------------------------------------- its life

void CatManager::OnWake() {
    spriteLoader = SpriteLoader(URL::AssetBundle(), SpriteLoader::AssetBundleVersion, catSprite);
    ground = GetComponent<Area>();
    if (!visitorFlag) {
        DeleteVisitor();
    }
    if (iconFlag) {
        ChangeSprite();
        return;
    }
    if (!moveIconFlag && !careFlag) {
        SetDefaultScale();
        motionType = MotionType::None;
        ChangeMotionRandom();
    }
    CheckCollisionWall();
}

void CatManager::InitOnEnable() {
    blinkTimer = Random::Look(1, 4);
    swayTimer = Random::Look(1, 6);
    if (iconFlag) {
        ChangeSprite();
        if (!moveIconFlag) {
            SetDefaultScale();
            ChangeMotionRandom();
        }
    } else if (!moveIconFlag) {
        InitStationary();
    }
}

void CatManager::OnStep() {
    if (visitorFlag && !EmergencyOrderManager::IsCheck) {        // it waits where the player sees it first
        object().localPosition({15, 154, 0});
        SetReverce(false);
        SetSortingOrder();
        return;
    }
    const Vec3 beforePos = object().localPosition();
    blinkTimer = blinkTimer > 0 ? blinkTimer - Time::delta() : Random::Look(1.5f, 5);
    swayTimer = swayTimer > 0 ? swayTimer - Time::delta() : Random::Look(3, 7);
    if (iconFlag) {
        StepFrames();
        return;
    }
    UpdateTouch();
    UpdateFeeling();
    if (catchFlag) {
        UpdateHeld();
        return;
    }
    if (Row().MoveAction) {
        prevMotionTimer = motionTimer;
        motionTimer += Time::delta();
        (this->*Row().MoveAction)();
    }
    UpdateHeart();
    UpdateTurn();
    StepFrames();
    if (posStopFlag) {
        object().localPosition(beforePos);
    } else if (!playThing) {
        PushOut();
    }
    SetSortingOrder();
    CheckCollisionWall();
}

// ------------------------------------------------------------------------------------------------------- which animal

int CatManager::CatMax() { return SaveData::instance ? int(SaveData::instance->mst_catList.size()) : 0; }

bool CatManager::CheckCageCat(int cageNo, int catNo, int identityNo) {
    return SaveData::instance && SaveData::instance->IsCatIn(cageNo, catNo, identityNo);
}
void CatManager::SetImageQuil(Sprite& uiSprite, int catNo) {
    if (SaveData::instance) {
        uiSprite.atlas(AtlasList::GetCatAtlas(SaveData::instance->GetMstCat(catNo)));
        uiSprite.spriteName(SpriteLoader::ImageName + NumberText(catNo) + "_1");
    }
}

void CatManager::SetCat(const CatRow& cat, bool change) {
    catNo = cat.id;
    identityNo = cat.identityNo;
    scale(1);
    if (change) {
        ChangeSprite();
        SetDefaultScale();
    }
}
void CatManager::ChangeAtlas(int newCatNo, int newIdentityNo) {
    catNo = newCatNo;
    identityNo = newIdentityNo;
    ChangeSprite();
}
bool CatManager::ChangeCatCage() {
    scale(1);
    const std::vector<CatRow> cats = CageManager::GetCageCats(0);
    if (cats.empty()) {
        catNo = 1;
        identityNo = 0;
    } else {
        SetCat(cats[std::size_t(Random::Range(0, int(cats.size())))], false);
    }
    ChangeSprite();
    return !cats.empty();
}
bool CatManager::ChangeCatCage(const CatRow* cat) {
    if (cat) {
        SetCat(*cat, false);
        ChangeSprite();
    }
    return cat != nullptr;
}
void CatManager::ChangeSprite() {
    if (catSprite && object().activeInHierarchy()) {
        ShowFrame();
    }
}

// ------------------------------------------------------------------------------------------------------ how it stands

SceneObject& CatManager::CatScale() {
    if (!catScale) {
        catScale = object();
    }
    return *catScale;
}
void CatManager::scale(float value) {
    Scale = value;
    SetDefaultScale();
}
void CatManager::SetDefaultScale() {
    constexpr float width = 140;                 // of every cat's picture, also while it is on its way
    catDefaultScaleX = width;
    catScaleHalf = width * Scale / 2;
    CatScale().localScale({Scale, Scale, Scale});
    if (iconFlag && boxCollider) {
        boxCollider->size = {width / Scale, width / Scale, 0};
    }
}
float CatManager::GetScaleGap() { return (catDefaultScaleX - catDefaultScaleX * CatScale().localScale().x) / 2; }

void CatManager::SetDirection(float velX) { SetReverce(velX > 0); }
bool CatManager::GetReverce() const { return catSprite && catSprite->object().localScale().x < 0; }
void CatManager::SetReverce(bool reverce) {
    if (!catSprite || reverce == GetReverce()) {
        return;
    }
    SceneObject& picture = catSprite->object();
    const Vec3 size = picture.localScale();
    picture.localScale({-size.x, size.y, size.z});
    turnTimer = object().activeInHierarchy() ? kTurn : 0;
    if (besides) {
        besides->localScale({reverce ? -1.0f : 1.0f, 1, 1});
    }
}

// It turns round instead of jumping over: what stands above the picture begins as it was and follows.
void CatManager::UpdateTurn() {
    SceneObject* above = catSprite ? catSprite->object().parent() : nullptr;
    if (!above || above == &object() || turnTimer <= 0) {
        return;
    }
    constexpr float narrowest = 0.62f;
    turnTimer = std::max(turnTimer - Time::delta(), 0.0f);
    const float side = std::cos(turnTimer / kTurn * 3.14159f);
    above->localScale({std::copysign(std::max(std::abs(side), narrowest), side), 1, 1});
}

void CatManager::SetSortingOrder() {
    if (!catSprite || (!tileCheckFlag && !careFurniture)) {
        return;
    }
    constexpr int beforeAll = 30000;
    int order;
    if (careFurniture) {                         // in it, or behind it
        order = careFurniture->spriteRenderer->sortingOrder() + (object().localPosition().z > 0 ? -1 : 1);
    } else if (playThing) {
        order = playThing->sortingOrder();       // between its parts
    } else {
        StationaryMove::TileCheck(object(), {catSprite}, catchFlag);
        order = catSprite->sortingOrder() + (catchFlag ? beforeAll : 0);
    }
    ShowSortingOrder(order, 1);
}
void CatManager::ShowSortingOrder(int order, int besides) {
    catSprite->sortingOrder(order);
    if (rimSprite) {
        rimSprite->sortingOrder(order + besides);
    }
    if (shadowSprite) {
        shadowSprite->sortingOrder(order - besides);
    }
    for (const auto& sign : signs) {
        sign->sortingOrder(order + besides);
    }
    if (catEffect) {
        for (const auto& sprite : catEffect->GetComponentsBelow<WorldSprite>()) {
            sprite->sortingOrder(order);
        }
    }
}

void CatManager::CheckCollisionWall() {
    constexpr float wallX = 1420, wallT = 240, wallB = -1360;
    if (nonWall || careFlag) {
        return;
    }
    const Vec3 place = object().localPosition();
    const float half = catScaleHalf;
    object().localPosition({std::clamp(place.x, half - wallX, wallX - half),
                            std::clamp(place.y, half + wallB, half + wallT), place.z});
}
void CatManager::CollisionBuilding(Vec3 pos) {
    if (!careFlag) {
        SetItemPos(pos);
    }
}
// At once; only its picture takes a moment.
void CatManager::HopTo(Vec3 place) {
    const Vec2 back(object().localPosition() - place + CatScale().localPosition());      // also from another hop
    object().localPosition(place);
    Tween::MoveFrom(CatScale(), back, {.duration = 0.25f, .curve = Curve::OutQuad});
}
void CatManager::SetItemPos(Vec3 movePos) { object().localPosition(object().localPosition() + movePos); }

Vec3 CatManager::GetWorldPosFromTargetCamera(const SceneObject& target) const {
    return targetCamera->ViewportToWorld(camera->WorldToViewport(target.position()));
}

void CatManager::SetVisitorInfo(const std::string& name) {
    if (visitorNameLabel) {
        visitorNameLabel->text(PlayerName(name));
        visitorNameLabel->object().localPosition({0, 10 + 118 * Scale, 0});       // close above its ears
        visitorNameLabel->object().active(true);
    }
}
void CatManager::DeleteVisitor() {
    if (visitorNameLabel) {
        visitorNameLabel->object().active(false);
    }
}

// ------------------------------------------------------------------------------------------------------ what it wears

void CatManager::InitializeCatEffect() {
    if (SaveData::instance && SaveData::instance->oRMAccess->Find<CatRow>(catNo, identityNo)) {
        const auto effects = SaveData::instance->oRMAccess->List<CatEffectRow>();
        SetCatEffect(CageManager::GetEquipEffectId(effects, catNo, identityNo));
    }
}

void CatManager::SetCatEffect(int newEffectId) {
    if (catEffect) {
        catEffect->Destroy();
    }
    effectId = newEffectId;
    using Effects = AssetResourcesLoader<Link<SceneObject>>;
    if (!effectLoader) {
        effectLoader = std::make_shared<Effects>(URL::AssetBundle(), "Animation/");
    }
    if (effectId == 0) {
        return;
    }
    effectLoader->Load("Cat_Effect_" + NumberText(effectId), [this, asked = effectId](const Link<SceneObject>& effect) {
        if (effect && catSprite && asked == effectId) {          // not one that was taken off meanwhile
            catEffect = effect->Copy(&catSprite->object());
            catEffect->localPosition({0, 0, 0.5f});
            catEffect->active(true);
        }
    });
}
