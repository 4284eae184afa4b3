// Brings the game's picture into the window, with bars where the window has other proportions, and takes pictures of it.
#pragma once

#include "engine/Image.h"
#include "engine/Types.h"

namespace Screen {
void Show();                          // called by Window for each drawn frame

// A part of the screen as it looks now, drawn for the purpose: bars, the window's size and other windows don't matter.
// It has as many pixels as in the window unless a size is given. Empty, with a line in the log, when nothing can draw.
Image Capture(Rect part = {0, 0, kScreenWidth, kScreenHeight}, int width = 0, int height = 0);
float pixelsPerUnit();
}
