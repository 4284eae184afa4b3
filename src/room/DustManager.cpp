/*
 * Sweeps a heap away at a touch, unless a window is open or a cat or thing is being held, and
 * saves that there is one less.
 */
#include "room/DustManager.h"

#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Particles.h"
#include "engine/Tween.h"
#include "room/CageManager.h"
#include "room/TouchMove.h"

COMPONENT(DustManager)

void DustManager::DustDestroy() {
    if (!boxCollider->enabled() || cageManager->CheckWindowOpen() || cageManager->CheckCatsCatch() ||
        cageManager->CheckItemCatch()) {
        return;
    }
    // Switched off first, as a sliding finger calls this again and would count the same heap
    // twice.
    boxCollider->enabled(false);
    SaveData::instance->data.dustNum--;
    SaveData::instance->Save();
    TouchMove::Catch(Input::finger());               // it may go on to the next heap
    SoundManager::PlaySE("Dust");
    Particles::PlayBelow(object());
    constexpr float goes = 0.25f, settles = 1;
    SceneObject& heap = *object().children().front();
    Tween::ScaleTo(heap, 1.4f, {.duration = goes, .curve = Curve::OutQuad});
    Tween::FadeTo(heap, 0, {.duration = goes, .curve = Curve::OutQuad});
    // The heap has faded after a quarter second; the object stays longer for its particles.
    object().DestroyAfter(settles);
}
