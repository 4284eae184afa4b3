/*
 * Lists the concrete components; the templates need a T first.
 */
#include "util/Singleton.h"

COMPONENT(Velm::DontDestroyGameObject)
COMPONENT(Velm::UniqueGameobject)
COMPONENT(OrvidObjectSingleton)
