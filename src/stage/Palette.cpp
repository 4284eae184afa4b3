#include "stage/Palette.h"

#include "engine/Sprite.h"

COMPONENT(Palette)

void Palette::OnStep() { check->object().active(mode == SelectMode); }
