// The hamster in a window, with what it wears: one thing of each kind, drawn over its fur. All its pictures have one size and
// one place, so that everything fits.
#pragma once

#include "engine/Component.h"
#include "room/DressUp.h"

class Sprite;

class HamsterPicture : public Component {
public:
    void SetDress();                                         // what the player's hamster wears
    bool ChangeDressItemNo(DressUp::Type type, int itemNo);  // 0: nothing. False: there is no such thing
    void Pose();                                             // it likes what it sees

    // ---- set in the scene
    std::vector<Link<Sprite>> dressList;                     // by DressType
    Link<Sprite> hands;                                      // before its clothes
    bool ownDress = false;                                   // wears the player's things from the start
    FIELDS(HamsterPicture, dressList, hands, ownDress)

    void OnEnable() override;
};
