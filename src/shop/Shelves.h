// How the shop and the item box sort things: shelves, and kinds on each of them. Kitchens and planters stand before the
// decorations, and their kinds are counted first.
#pragma once

#include "data/ORMAccess.h"
#include "data/ORMAccessMst.h"

class Sprite;
struct Mst_Building;
struct Mst_Item;

namespace Shelves {
enum Kind { All = -1, InUse = 0 };                   // the others are numbered from 1

std::vector<const Mst_Building*> Goods(RewardCategory shelf);
std::vector<ORMAccess::CategoryType> Rows(RewardCategory shelf);
int KindOf(ORMAccessMst::BuildingCategory category, int type);
int KindOf(const Mst_Building& building);
std::vector<int> Kinds(RewardCategory shelf);        // with All and InUse, in order
std::string Picture(RewardCategory shelf, int kind); // of the kind's tab; "_on" when it is chosen
std::string Where(RewardCategory thing);             // tells the shelf of the item box on which such a gift waits; "": on none

std::string Name(const Mst_Building& building);
// No side longer than that, and never enlarged.
void ShowPicture(Sprite& sprite, const Mst_Building& building, int most);
void ShowPicture(Sprite& sprite, const Mst_Item* item, int most);    // a flower or a dish
}
