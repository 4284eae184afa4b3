// What the player has, wherever a scene shows it: hearts and the time of the next one, coins, diamonds. The numbers follow the
// player's record, also after a purchase in a window above them. The template "Purse" brings them.
#pragma once

#include "data/RewardCategory.h"
#include "engine/Component.h"

class Label;

class Counts : public Component {
public:
    // Diamonds set aside for what is chosen but not bought yet: wanted, and as far as the number has run.
    int diamondDummy = 0, diamondDummyNow = 0;

    // Set in the scene; any may be missing.
    Link<Label> hearts, heartTime, coins, diamonds;
    Link<SceneObject> freePlay;                  // stands in the number's place while stages cost no heart
    Link<SceneObject> heartSale, coinSale;       // marks: they are cheaper now

    FIELDS(Counts, hearts, heartTime, coins, diamonds, freePlay, heartSale, coinSale)

    void OnStart() override;
    void OnStep() override;

private:
    static constexpr int DispFrame = 60;         // in which the coins close a gap
    int dispCoin = 0, coinNumPrev = 0, addNum = 0;
};

// Won and stored, but not seen yet: as long as it is kept back, all counters leave it out.
class Surprise {
public:
    ~Surprise() { Show(); }
    void Keep(RewardCategory newCategory, int newNumber);
    void Show();

private:
    RewardCategory category = RewardCategory::None;
    int number = 0;
};
