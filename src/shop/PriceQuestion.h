// Diamonds never go at the first touch. What has a price of its own asks in the window in which everything else is bought, too:
//
//     AskPrice(*buyDiamondWindow, CatalogueItem::DressUpGacha, [] { return std::optional(Offer{…}); }, object(), "Bought");
//
// Bought() takes the price, in one step with what it brings: nothing is paid before.
#pragma once

#include "shop/BuyDiamondWindow.h"

// The good gives the picture.
void AskPrice(BuyDiamondWindow& window, CatalogueItem good, BuyDiamondWindow::Seller seller, SceneObject& whom, const std::string& yes,
              const std::string& value = "");
