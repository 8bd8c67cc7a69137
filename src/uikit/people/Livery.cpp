#include "uikit/people/Livery.h"

#include "model/DataModel.h"
#include "model/role/Role.h"

int getOwnLivery() {
    const Role* lord = getMyRole();
    return lord != nullptr ? getLivery(lord->getName(), lord->getRaceType(), Colours::Own) : 0;
}
