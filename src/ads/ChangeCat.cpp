#include "ads/ChangeCat.h"

#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Time.h"

COMPONENT(ChangeCat)

void ChangeCat::OnStart() { catnum = Random::Range(1, 6); }
void ChangeCat::OnStep() {
    constexpr float each = 0.75f;
    timer += Time::delta();
    GetComponent<Sprite>()->spriteName("ad_cat" + NumberText(catnum) + (timer > each ? "_5" : "_4"));
    if (timer > 2 * each) {
        timer = 0;
    }
}
