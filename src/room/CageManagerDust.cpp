// The dust that gathers at home.
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Random.h"
#include "engine/WorldSprite.h"
#include "room/CageManager.h"
#include "room/DustManager.h"
#include "social/PostManager.h"
#include "town/ExtensionManager.h"
#include "town/StationaryMove.h"

#include <algorithm>

namespace {
constexpr int DustMaxX = 240, DustMaxY = 200, DustLen = 32, DustNumMin = 5, DustNumMax = 8;
constexpr float kNextDust = 9000;                    // seconds

Vec2 Drawn(int x, int y) { return {float(Random::Range(-x, x)), float(Random::Range(-y, y))}; }
}

// Two clusters, in which each heap lies beside the one before.
void CageManager::InitDust() {
    if (!dustManagerBase) {
        return;
    }
    dustManagerBase->object().active(false);
    PlayerRecord& data = SaveData::instance->data;
    if (PostManager::Visiting()) {
        return;
    }
    if (data.dustTimer <= 0) {
        data.dustNum = Random::Range(DustNumMin, DustNumMax);
    }
    if (data.dustNum <= 0) {
        return;
    }
    Vec2 clusters[] = {Drawn(DustMaxX, DustMaxY), Drawn(DustMaxX, DustMaxY)};
    bool begun[] = {false, false};
    for (int i = 0; i < data.dustNum; i++) {
        const int which = Random::Range(0, 1000) > 500 ? 0 : 1;
        Vec2& place = clusters[which];
        if (std::exchange(begun[which], true)) {
            place += Drawn(DustLen, DustLen);
        }
        SceneObject& made = dustManagerBase->object().Copy();
        auto& dust = *made.GetComponent<DustManager>();
        const Vec2 half = Vec2(dust.boxCollider->size) / 2.0f, room(DustMaxX, DustMaxY);
        place = glm::min(glm::max(place, half - room), room - half);
        while (!extensionManager->IsCheckInsideFloor({place, 0}) && glm::length(place) > 1) {
            place *= 0.9f;                           // not on a wall
        }
        made.localPosition({place.x, place.y, 0});
        made.active(true);
        StationaryMove::TileCheck(made, made.GetComponentsBelow<WorldSprite>(), false, true);
        dustList.emplace_back(dust);
    }
    data.dustTimer = kNextDust;
}

Link<DustManager> CageManager::CheckActiveDust() const {
    const auto left = std::ranges::find_if(dustList, [](const auto& dust) { return dust && dust->boxCollider->enabled(); });
    return left == dustList.end() ? nullptr : *left;
}
