// Now and then a cat of the room says what it wishes for: a bubble with the thing pops up over its head, stays for a moment, and
// leads to the cat's note on the board.
#pragma once

#include "engine/Component.h"

class CageManager;
class CatManager;
class WorldSprite;

class WishBubble : public Component {
public:
    void Click();

    // ---- set in the scene
    Link<CageManager> cageManager;
    Link<SceneObject> bubble;
    Link<WorldSprite> picture;
    FIELDS(WishBubble, cageManager, bubble, picture)
    CALLS(WishBubble, Click)

    void OnStep() override;

private:
    bool MaySay(const Link<CatManager>& cat) const;
    void Pop();

    Link<CatManager> cat;                        // says it now
    int group = 0;
    float time = -5;                             // that it has been seen; below 0: until the next one
};
