// Is anything open that the player has to leave, or that is to be read? Then no other window opens by itself.
#pragma once

namespace OpenWindows {
bool Any();
}
