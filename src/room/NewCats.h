// Which kinds of cats the player has, but has not looked at yet.
#pragma once

namespace NewCats {
bool IsNew(int kind);
bool Any();
void See(int kind);
}
