// A cat that moves in a window: its frames, one after another.
#pragma once

#include "engine/Component.h"
#include "room/SpriteLoader.h"

class AnimalSpriteAnime : public Component {
public:
    void SetAnimalNo(int catNo);
    int animalNo = 1;

    Link<WorldSprite> spriteRenderer;
    std::vector<int> animeNoList{4, 5};          // frames, by their numbers
    float changeTime = 0.25f;                    // seconds of each
    FIELDS(AnimalSpriteAnime, animalNo, spriteRenderer, animeNoList, changeTime)

    void OnWake() override;
    void OnStep() override;

private:
    void SetSprite();
    SpriteLoader spriteLoader;
    std::size_t index = 0;
    float changeTimer = 0;
};
