#include "room/AnimalSpriteAnime.h"

#include "engine/Time.h"
#include "net/URL.h"

COMPONENT(AnimalSpriteAnime)

using Velmora::Scenic::WWW::Json::URL;

void AnimalSpriteAnime::OnWake() {
    spriteLoader = SpriteLoader(URL::AssetBundle(), SpriteLoader::AssetBundleVersion, spriteRenderer);
    SetSprite();
}
void AnimalSpriteAnime::SetAnimalNo(int catNo) {
    animalNo = catNo;
    index = 0;
    changeTimer = 0;
    SetSprite();
}
// Nothing is loaded before it is shown.
void AnimalSpriteAnime::SetSprite() {
    if (index < animeNoList.size() && object().activeInHierarchy()) {
        spriteLoader.Load(animalNo, animeNoList[index]);
    }
}
void AnimalSpriteAnime::OnStep() {
    if ((changeTimer += Time::delta()) >= changeTime && !animeNoList.empty()) {
        changeTimer = 0;
        index = (index + 1) % animeNoList.size();
        SetSprite();
    }
}
