/*
 * Defines the owner of the shared manager, which starts out null.
 */
#include "model/managers/ResourceMgr.h"

std::unique_ptr<ResourceMgr> ResourceMgr::sm_pInstance;
