#include "alliance/AllianceScreens.h"

#include "alliance/AllianceCreateLayer.h"
#include "alliance/AllianceInvite.h"
#include "alliance/AllianceMainLayer.h"
#include "alliance/AllianceMemberLayer.h"
#include "alliance/AllianceNoticeMod.h"
#include "alliance/AllianceRequestList.h"
#include "alliance/AllianceSearchLayer.h"
#include "alliance/AllianceStartLayer.h"
#include "alliance/AllianceUpgrade.h"
#include "uikit/Screens.h"

void registerAllianceScreens() {
    registerScreen<AllianceMainLayer>("AllianceMainLayer");
    registerScreen<AllianceStartLayer>("AllianceStartLayer");
    registerScreen<AllianceCreateLayer>("AllianceCreateLayer");
    registerScreen<AllianceSearchLayer>("AllianceSearchLayer");
    registerScreen<AllianceMemberLayer>("AllianceMemberLayer");
    registerScreen<AllianceRequestList>("AllianceRequestList");
    registerScreen<AllianceInvite>("AllianceInvite");
    registerScreen<AllianceNoticeMod>("AllianceNoticeMod");
    registerScreen<AllianceUpgrade>("AllianceUpgrade");
}
