#include "town/HarvestEffect.h"

#include "engine/Collider.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "room/CityHeader.h"

#include <algorithm>

COMPONENT(HarvestEffect)

void HarvestEffect::SetHarvestEffect(const SceneObject& from, const Flight& flight) {
    if (Instance && Instance->itemBase) {
        Instance->Fly(from, flight);
    }
}

SceneObject& HarvestEffect::Icon(Vec3 place, const PictureRef& picture, int number) {
    SceneObject& icon = itemBase->Copy();
    icon.localPosition(place);
    icon.GetComponent<Sprite>()->picture(picture);
    Label& label = *icon.GetComponentBelow<Label>(true);
    label.object().active(number > 0);
    label.text("+" + AmountText(number));
    icon.active(true);
    return icon;
}

void HarvestEffect::Fly(const SceneObject& from, const Flight& flight) {
    constexpr int most = 10;
    constexpr float apart = 0.05f, spread = 10, bend = 30, rise = 50, tweenTime = 0.5f;
    const Vec3 start = Picking::ToLocal(object(), Picking::ToScreen(from, {0, flight.height, 0}));
    if (flight.number > 0) {
        const float beside = flight.to == EffectType::Up && flight.picture ? 44 : 0;     // of an icon that rises with it
        SceneObject& number = Icon(start + Vec3(beside, 0, 0), nullptr, flight.number);
        Tween::MoveTo(number, Vec2(start.x + beside, start.y + rise), {.curve = Curve::OutQuad, .then = {[flown = Link<SceneObject>(number)] { flown->Destroy(); }}});
    }
    if (!flight.picture) {
        return;
    }
    const Link<SceneObject> target = flight.to == EffectType::Coin ? coinObject : flight.to == EffectType::Box ? boxObject : nullptr;
    for (int i = 0; i < std::clamp(flight.icons, 1, most); i++) {
        const auto random = [](float most) { return Random::Range(-most, most); };
        const Vec3 begin = flight.to == EffectType::Up ? start : start + Vec3(random(spread), random(spread), 0);
        const Vec3 end = flight.to == EffectType::Up ? begin + Vec3(0, rise, 0)
                         : target ? object().InverseTransformPoint(target->position()) : Vec3(0, 0, 0);
        SceneObject& icon = Icon(begin, flight.picture, 0);
        const Vec3 middle = (begin + end) / 2.0f + Vec3(flight.to == EffectType::Up ? 0 : random(bend), 0, 0);
        const auto land = [target, flown = Link<SceneObject>(icon), coins = i == 0 ? flight.coins : 0, landed = i == 0 ? flight.landed : nullptr] {
            CityHeader::AddMinusCoin(-coins);
            flown->Destroy();
            if (target) {                            // it has got something
                Tween::ScaleFrom(target, 1.2f, {.duration = 0.3f, .curve = Curve::OutBack});
            }
            if (landed) {
                landed();
            }
        };
        Tween::MoveAlong(icon, {middle, end}, {.duration = tweenTime, .curve = Curve::Linear, .delay = float(i) * apart, .smooth = true, .then = {land}});
        Tween::ScaleFrom(icon, 0.2f, {.duration = tweenTime - 0.1f, .curve = Curve::OutBack, .delay = float(i) * apart});
    }
    CityHeader::AddMinusCoin(flight.coins);
}
