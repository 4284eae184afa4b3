// On a button that pays for something that the server gives. While the answer to another such purchase is on its way, it is grey:
// the same coins would pay for both.
//
//     "Button": { "onClick": "~.ClickPurchase" }, "PurchaseButton": {}
#pragma once

#include "engine/Component.h"

class PurchaseButton : public Component {
public:
    FIELDS(PurchaseButton)

    void OnStep() override;
};
