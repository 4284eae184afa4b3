// Keep the objects that carry the databases alive from scene to scene; a second one, brought by a scene that is entered
// again, removes itself. One class for each database.
#pragma once

#include "util/Singleton.h"

class DBManagerBasic : public Velm::SingletonDontDestroy<DBManagerBasic> {       // the player's
public:
    FIELDS(DBManagerBasic)
};
class DBManagerBasicMst : public Velm::SingletonDontDestroy<DBManagerBasicMst> {       // the shipped master data
public:
    FIELDS(DBManagerBasicMst)
};
class DBManagerBasicSrv : public Velm::SingletonDontDestroy<DBManagerBasicSrv> {       // the delivered master data
public:
    FIELDS(DBManagerBasicSrv)
};
class [[maybe_unused]] DBManagerBasicDeviceId : public Velm::SingletonDontDestroy<DBManagerBasicDeviceId> {
public:
    FIELDS(DBManagerBasicDeviceId)
};
