#include "shop/PriceQuestion.h"

#include "data/LocalizationCustom.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"

void AskPrice(BuyDiamondWindow& window, const PriceQuestion& question, SceneObject& whom, const std::string& yes, const std::string& value) {
    window.itemType = question.good;
    window.titleText = LocalizationCustom::Get(question.title);
    window.textText = LocalizationCustom::Get(question.text);
    window.currency = question.currency;
    window.itemPrise = question.price;
    window.directFlag = window.stageFreeFlag = window.strokeFreeFlag = window.saleFlag = false;
    window.buySccessMethodList.Clear();
    window.buySccessMethodList.Add(whom, yes, value);
    window.Open();
}

void ReturnPrice(const BuyDiamondWindow& window) { Grants::Raise(Grants::Balance(window.currency), window.itemPrise); }
