#include "app/PurchaseButton.h"

#include "engine/Button.h"
#include "net/Deal.h"

COMPONENT(PurchaseButton)

void PurchaseButton::OnStep() { GetComponent<Button>()->usable(!DealBase::Paying()); }
