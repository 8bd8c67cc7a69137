/*
 * Ties each alliance screen's class to the name under which openScreen can find it, so that a
 * screen can open another without including its header. AllianceStartLayer, for one, opens
 * "AllianceCreateLayer" and "AllianceSearchLayer" by these strings. Call this before a screen is
 * opened by such a name.
 */
#include "alliance/AllianceScreens.h"

#include "alliance/AllianceCreateLayer.h"
#include "alliance/AllianceDonate.h"
#include "alliance/AllianceEventLayer.h"
#include "alliance/AllianceInvite.h"
#include "alliance/AllianceMainLayer.h"
#include "alliance/AllianceMarket.h"
#include "alliance/AllianceMemberLayer.h"
#include "alliance/AllianceMessageLayer.h"
#include "alliance/AllianceMilitaryInfoLayer.h"
#include "alliance/AllianceNoticeMod.h"
#include "alliance/AllianceRequestList.h"
#include "alliance/AllianceSearchLayer.h"
#include "alliance/AllianceStartLayer.h"
#include "alliance/AllianceTechLayer.h"
#include "alliance/AllianceUpgrade.h"
#include "alliance/MessageEditLayer.h"
#include "uikit/Screens.h"

void registerAllianceScreens() {
    registerScreen<AllianceMainLayer>("AllianceMainLayer");
    registerScreen<AllianceStartLayer>("AllianceStartLayer");
    registerScreen<AllianceCreateLayer>("AllianceCreateLayer");
    registerScreen<AllianceSearchLayer>("AllianceSearchLayer");
    registerScreen<AllianceMemberLayer>("AllianceMemberLayer");
    // The name is a plain string that the compiler can't compare with those passed to openScreen.
    // Whoever renames a class here must change the callers' strings along with it.
    registerScreen<AllianceRequestList>("AllianceRequestList");
    registerScreen<AllianceInvite>("AllianceInvite");
    registerScreen<AllianceNoticeMod>("AllianceNoticeMod");
    registerScreen<AllianceUpgrade>("AllianceUpgrade");
    registerScreen<AllianceDonate>("AllianceDonate");
    registerScreen<AllianceTechLayer>("AllianceTechLayer");
    registerScreen<AllianceMarket>("AllianceMarket");
    registerScreen<AllianceEventLayer>("AllianceEventLayer");
    registerScreen<AllianceMilitaryInfoLayer>("AllianceMilitaryInfoLayer");
    registerScreen<AllianceMessageLayer>("AllianceMessageLayer");
    registerScreen<MessageEditLayer>("MessageEditLayer");
}
