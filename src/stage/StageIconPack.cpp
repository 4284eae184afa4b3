#include "stage/StageIconPack.h"

#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "stage/MapScenery.h"
#include "stage/StageIcon.h"
#include "stage/StageMapManager.h"
#include "stage/WorldManager.h"

COMPONENT(StageIconPack)

namespace {
constexpr int kCushions[] = {3, 4, 5, 8, 2, 7, 4, 6};      // the colour of each land's stages

template <class T> void Fill(std::vector<Link<T>>& made, const Link<T>& base, std::size_t count) {
    base->object().active(false);
    while (made.size() < count) {
        made.push_back(Link<T>(base->object().Copy().template GetComponent<T>()));
    }
    for (std::size_t i = 0; i < made.size(); i++) {
        made[i]->object().active(i < count);
    }
}
}

void StageIconPack::Show(int newPage) {
    page = newPage;
    const StageMapData::Page& map = StageMapManager::PageOf(page);
    const float y = float(page) * StageMapData::PageHeight;
    object().localPosition({0, y, y * StageMapData::Nearness});
    object().active(true);
    ground->picture(FindPicture(StageMapManager::GroundPicture(StageMapManager::Land(page))));
    Fill(things, scenery, map.scenery.size());
    for (std::size_t i = 0; i < map.scenery.size(); i++) {
        things[i]->Init(map.scenery[i]);
    }
    Fill(stageIconList, icon, map.stages.size());
    for (std::size_t i = 0; i < map.stages.size(); i++) {
        const Vec2 at = map.stages[i];
        stageIconList[i]->object().localPosition({at, at.y * StageMapData::Nearness});
    }
    SetStageIndex();
}

void StageIconPack::SetStageIndex() {
    const int cushion = kCushions[(StageMapManager::Land(page) - 1) % int(std::size(kCushions))];
    for (std::size_t i = 0; i < stageIconList.size(); i++) {
        stageIconList[i]->Init(page * StageMapManager::NormalStageNum + int(i) + 1, cushion);
    }
}

StageIcon* StageIconPack::Icon(int stage) const {
    const int place = stage - 1 - page * StageMapManager::NormalStageNum;
    return page >= 0 && object().active() && place >= 0 && place < int(stageIconList.size())
               ? stageIconList[std::size_t(place)].get()
               : nullptr;
}
