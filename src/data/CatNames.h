// What a cat is called: as the player has named it, else like its kind. Who grew up in this home is the little one.
#pragma once

#include <string>

struct CatRow;

std::string NameOf(const CatRow& cat);
std::string CardOf(const CatRow& cat);           // its object in a list of cats
