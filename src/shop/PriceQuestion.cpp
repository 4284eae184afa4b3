#include "shop/PriceQuestion.h"

#include "data/LocalizationCustom.h"

void AskPrice(BuyDiamondWindow& window, CatalogueItem good, BuyDiamondWindow::Seller seller, SceneObject& whom, const std::string& yes,
              const std::string& value) {
    const std::optional<BuyDiamondWindow::Offer> offer = seller();
    if (!offer) {
        return;
    }
    window.itemType = good;
    window.titleText = LocalizationCustom::Get(offer->title);
    window.textText = LocalizationCustom::Get(offer->text);
    window.currency = offer->currency;
    window.itemPrise = offer->itemPrice;
    window.seller = std::move(seller);
    window.sellerTakesPrice = true;
    window.directFlag = window.stageFreeFlag = window.strokeFreeFlag = window.saleFlag = false;
    window.buySccessMethodList.Clear();
    window.buySccessMethodList.Add(whom, yes, value);
    window.Open();
}
