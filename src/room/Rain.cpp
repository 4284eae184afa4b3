#include "room/Rain.h"

#include "engine/Random.h"
#include "engine/Time.h"

COMPONENT(Rain)
COMPONENT(RainDrop)

void Rain::OnEnable() {
    constexpr int DefaultCreateNum = 10;
    dropBase->object().active(false);
    timer = 0;
    for (int i = 0; i < DefaultCreateNum; i++) {
        CreateDrop();
    }
}

void Rain::CreateDrop() {
    constexpr float RangeX = 700, RangeY = 100;
    SceneObject& drop = dropBase->object().Copy();
    const Vec3 place = drop.localPosition();
    drop.localPosition({Random::Range(-RangeX / 2, RangeX / 2), place.y + Random::Range(0.0f, RangeY), place.z});
    drop.localScale(drop.localScale() * Random::Range(0.5f, 1.0f));
    auto& falling = *drop.GetComponent<RainDrop>();
    falling.speed = DropSpeed + Random::Range(0.0f, DropSpeedRange);
    drop.active(true);
    rainDropList.emplace_back(falling);
}

void Rain::OnStep() {
    constexpr float CreateTime = 0.02f, ground = -250;
    std::erase_if(rainDropList, [](const Link<RainDrop>& drop) {
        if (!drop) {
            return true;
        }
        SceneObject& object = drop->object();
        object.localPosition(object.localPosition() - Vec3(0, drop->speed * Time::delta(), 0));
        const bool fallen = object.localPosition().y < ground;
        if (fallen) {
            object.Destroy();
        }
        return fallen;
    });
    timer += Time::delta();
    if (timer >= CreateTime) {
        timer = 0;
        CreateDrop();
    }
}

void Rain::OnDisable() {
    for (const Link<RainDrop>& drop : rainDropList) {
        if (drop) {
            drop->object().Destroy();
        }
    }
    rainDropList.clear();
}
