#include "town/FloorTap.h"

COMPONENT(FloorTap)
