#include "play/StageModeManager.h"

#include "app/SceneManager2.h"
#include "app/SoundManager.h"
#include "engine/Sprite.h"
#include "puzzle/BlockManager.h"

COMPONENT(StageModeManager)

void StageModeManager::OnWake() { SoundManager::PlayBGM("BgmGame"); }

void StageModeManager::Create() {
    if (!std::exchange(create, true)) {
        Init();
    }
}

void StageModeManager::Stalemate() { SceneManager2::To("Stage"); }
