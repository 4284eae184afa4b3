// The hamster of the home. It lives there like a cat (CatManager) and has no needs; it is drawn by pictures of its own, with what
// the player has chosen for it to wear over them. In windows it is a HamsterPicture.
#pragma once

#include "room/CatManager.h"
#include "room/DressUp.h"

class HamsterAnimation : public CatManager {
public:
    void SetDress();                                         // what the player's hamster wears
    bool ChangeDressItemNo(DressUp::Type type, int itemNo);  // 0: nothing. False: there is no such thing

    // ---- set in the scene
    Link<SceneObject> worn;                                  // holds the three, and leans as its body does
    std::vector<Link<WorldSprite>> dressList;                // by DressUp::Type
    Link<WorldSprite> hands;                                 // before its clothes
    FIELDS(HamsterAnimation, worn, dressList, hands)

    void OnWake() override;
    void OnEnable() override;
    void SetSortingOrder() override;

protected:
    void ShowFrame() override;
    bool TakeStrokeExp() override;
};
