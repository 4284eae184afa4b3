// The cells of the window of sparkles: one effect, and one cat that may wear it.
#pragma once

#include "room/CatEffectWindow.h"

// Cells make no decision of their own: a tap goes to the CatEffectWindow they are linked to, which
// changes its state and, where needed, fills the cells anew. That window calls InitializeShop or
// InitializeBox on a cell, depending on the open tab, and for the row of cats Initialize followed
// by SetSelect. An effect is passed on by its id alone, while a cat is told by id and identityNo
// together.
class CatEffectItem : public Component {
public:
    // `cat` models it.
    void InitializeShop(const CatEffectDto& offer, CatEffectWindow::PossessionEffect owned, bool isNew, const std::optional<CatRow>& cat);
    void InitializeBox(int effect, CatEffectWindow::PossessionEffect owned, bool worn, const std::optional<CatRow>& cat);
    void Click() { catEffectWindow->ClickEffectItem(effectId); }
    void Look();                                 // a tap on its picture

    // ---- set in the scene
    Link<CatEffectWindow> catEffectWindow;
    Link<Sprite> card, catSprite, effectSprite, moneyTypeSprite;
    Link<Label> possessionLabel, moneyLabel;
    Link<SceneObject> possessionObject, purchaseObject, putOnObject, takeOffObject, allWornObject, newObject;
    FIELDS(CatEffectItem, catEffectWindow, card, catSprite, effectSprite, moneyTypeSprite, possessionLabel, moneyLabel, possessionObject,
           purchaseObject, putOnObject, takeOffObject, allWornObject, newObject)
    CALLS(CatEffectItem, Click, Look)

private:
    void InitializeCommon(int effect, CatEffectWindow::PossessionEffect owned, const std::optional<CatRow>& cat);
    int effectId = 0;
    bool forSale = false;
};

class CatEffectAnimalItem : public Component {
public:
    void Initialize(const CatRow& cat, int effectId);
    void SetSelect(const std::optional<CatRow>& cat);
    // A player may have several cats with the same id, so id 3 with identityNo 1 is not id 3 with
    // identityNo 2.
    bool Shows(const CatRow& cat) const { return tblCat.id == cat.id && tblCat.identityNo == cat.identityNo; }
    void Click() { catEffectWindow->ClickAnimalItem(tblCat); }

    // ---- set in the scene
    Link<CatEffectWindow> catEffectWindow;
    Link<Sprite> frame, catSprite, effectSprite;
    Link<SceneObject> babySprite;
    FIELDS(CatEffectAnimalItem, catEffectWindow, frame, catSprite, effectSprite, babySprite)
    CALLS(CatEffectAnimalItem, Click)

private:
    CatRow tblCat;
};
