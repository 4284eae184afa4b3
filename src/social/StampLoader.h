// Shows a stamp on its object, by the stamp's number: one that ships with the game ("Stamp/Stamp_5"), or a package of the
// file server ("stamp_5"). A number that nobody knows shows the first one. The latest call wins.
#pragma once

#include "engine/Component.h"

class StampLoader : public Component {
public:
    void Load(int stampId);                      // 0: none
    int stampId() const { return shown; }

    bool moves = false;                          // in lists stamps stand still

    FIELDS(StampLoader, moves, stampId)

private:
    void Place(const Link<SceneObject>& stamp);
    int shown = 0;
};
