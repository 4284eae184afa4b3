/*
 * Gives a thing its ground as a diamond of four corners, in an Area that is added if the object
 * has none.
 */
#include "town/EditPolygonColliderCity.h"

#include "engine/Area.h"

COMPONENT(EditPolygonColliderCity)

void EditPolygonColliderCity::Set(Vec2 newMagnification) {
    magnification = newMagnification;
    // For one tile, 79 by 40 at 0.875 gives quarters of about 17.3 and 8.75, and a diamond about
    // 69 wide and 35 high.
    const Vec2 quarter = baseSize * baseMagnification / 4.0f;
    const float sum = magnification.x + magnification.y, difference = magnification.x - magnification.y;
    object().GetOrAddComponent<Area>().points = {{difference * quarter.x, sum * quarter.y},
                                                 {sum * quarter.x, difference * quarter.y},
                                                 {-difference * quarter.x, -sum * quarter.y},
                                                 {-sum * quarter.x, -difference * quarter.y}};
}
