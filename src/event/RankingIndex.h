// A row of a ranking: a medal or the place, the cat, the flag, the name and what they have. A touch leads to that home.
#pragma once

#include "engine/Component.h"

class Label;
class Sprite;

class RankingIndex : public Component {
public:
    struct Entry {
        int place = 0;                                 // 0 or less: not ranked
        int userId = 0;                                // 0: nobody to visit
        int iconId = 0;                                // the favourite cat; 0: one by the name
        std::string userName, countryCode;
        std::string point, stage;                      // stages cleared: "" hides them
        std::string date;                              // of the score
        int iconSize = 0, iconEffect = 0;              // 0: a grown cat; what it sparkles with
    };
    void Show(const Entry& entry);
    void Visit();
    bool isEvent = false;                              // of an event's window: the ranking doesn't open again afterwards

    // ---- set in the scene
    Link<Sprite> back, medal, countrySprite, animalIcon, effectIcon;
    Link<SceneObject> crown, visitButton;
    Link<Label> rank, playerName, point, stage, date;

    FIELDS(RankingIndex, isEvent, userId, back, medal, countrySprite, animalIcon, effectIcon, crown, visitButton, rank, playerName, point, stage, date)
    CALLS(RankingIndex, Visit)

private:
    int userId = 0;
};
