// Goodbye to a small cat: it walks over to another family, and the player gets a diamond for having raised it.
#pragma once

#include "data/UserItems.h"
#include "engine/Component.h"

#include <optional>

class AnimalSpriteAnime;
class MessageWindow;

class CatStatusWindow : public Component {
public:
    void OpenCheckWindow(const CatRow& cat);     // asks
    void OepnGoodByeWindow();                    // yes
    void BabySell();                             // it has arrived

    // ---- set in the scene
    Link<MessageWindow> checkWindow, goodByeWindow;
    Link<AnimalSpriteAnime> babySprite;
    Link<SceneObject> myHouse, otherHouse, heart;
    FIELDS(CatStatusWindow, checkWindow, goodByeWindow, babySprite, myHouse, otherHouse, heart)
    CALLS(CatStatusWindow, OepnGoodByeWindow)

private:
    Routine GoodBye();
    std::optional<CatRow> cat;
    bool leaving = false;
};
