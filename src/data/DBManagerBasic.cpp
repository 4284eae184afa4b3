/*
 * Registers the four database holders, all with the same wake order.
 */
#include "data/DBManagerBasic.h"

COMPONENT(DBManagerBasic, wakeOrder = -45)
COMPONENT(DBManagerBasicMst, wakeOrder = -45)
COMPONENT(DBManagerBasicSrv, wakeOrder = -45)
COMPONENT(DBManagerBasicDeviceId, wakeOrder = -45)
