// What lists of offers and presents mean. They come as a category, a thing and an amount. One of something that has a name may leave the
// amount out; of a mere count it then stands in the thing's place.
#pragma once

#include "shop/GetWindow.h"

namespace Offers {
bool IsNamed(RewardCategory category);
bool IsPiece(RewardCategory category);           // … and each one is a row of its own, or counts as one
int AmountOf(const ObtainedItem& offer);         // at least 1
bool CanBeGiven(const ObtainedItem& offer);      // false: more than anybody gives
bool IsKnown(const ObtainedItem& offer);         // false: of a newer version, and it would be lost on this one
}
