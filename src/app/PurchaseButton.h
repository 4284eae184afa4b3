// On a button that pays for something that the server gives. While the answer to such a purchase is on its way, it is grey: who has
// tapped sees that it counts.
//
//     "Button": { "onClick": "~.ClickPurchase" }, "PurchaseButton": {}
#pragma once

#include "engine/Component.h"

class PurchaseButton : public Component {
public:
    FIELDS(PurchaseButton)

    void OnStep() override;
};
