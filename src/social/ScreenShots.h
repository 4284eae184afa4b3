// Photos that leave the game: where they are kept, and how they are handed on.
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Image.h"

#include <string>
#include <vector>

namespace ScreenShots {
std::string folder();
std::vector<std::string> List();                 // paths, the newest first
std::string Save(const Image& picture);          // its path, after the date and time; "": it could not be kept
std::string SaveNewest(const Image& picture);    // beside the album; the one before it goes
// What is written to a photo, in the language of a channel.
std::string Greeting(LocalizationCustom::LocalizeType channel, const std::string& japaneseTags, const std::string& tags);
// Hands a photo to the device, and tells the server that something was shared.
void Share(const std::string& path, const std::string& text);
}
