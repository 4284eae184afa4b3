// What the two ways to hand out goods share: BuyDiamondWindow::GetItem for rewards, BuyDiamondButton::AddItem for
// purchases. Where they differ, they differ on purpose.
#pragma once

#include "data/Amount.h"
#include "data/ORMAccess.h"
#include "data/PlayerRecord.h"

namespace Grants {
enum class Way { Reward, Purchase };

// Adds to the count that belongs to the category and says how many there are now; none where it isn't a mere count.
std::optional<int> AddCount(Way way, RewardCategory category, int number);
std::optional<int> AddCoinPack(RewardCategory category);       // none: not a pack, or not on offer
void Prolong(double& timer, int seconds);                       // to so many seconds, if fewer are left
void StartFreePlay(int seconds);                               // and fills up the hearts

int& Balance(CurrencyType currency);                           // the player's coins or diamonds
using ::Raise;

// Where copies of such a good stand in the inventory.
ORMAccess::CategoryType RowCategory(RewardCategory category);
bool IsOldRoomItem(RewardCategory category);                   // Post, Shop to Swing
}
