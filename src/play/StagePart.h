// One subject of a play: its goals, its stars, its end … Each is a component of the controller's object, with links of its
// own, and stands in content/templates/StagePlay.jsonc, whose order is that of the calls below.
#pragma once

#include "play/StageModeManager.h"

class StagePart : public Component {
public:
    using Play = StageModeManager;                     // what is played: Play::kind(), Play::Rules()

    virtual void Begin() {}                            // the play begins: the board stands, moves and time are known
    virtual void Frame() {}                            // each step from then on

    Link<StageModeManager> play;                       // from before Begin on

    FIELDS(StagePart)
};
