#include "login/LoginScreens.h"

#include "login/AccountMgrLayer.h"
#include "login/AdviseLayer.h"
#include "login/ChangeNameLayer.h"
#include "login/LoadingLayer.h"
#include "login/LoadingPicLayer.h"
#include "login/LoadingSecondLogoLayer.h"
#include "login/NoviceProlusionLayer.h"
#include "login/QuickLoginLayer.h"
#include "login/SysNoticeBoardLayer.h"
#include "login/SystemSettingLayer.h"
#include "login/TestLayer.h"
#include "uikit/Screens.h"

void registerLoginScreens() {
    registerScreen<LoadingSecondLogoLayer>("LoadingSecondLogoLayer");
    registerScreen<LoadingPicLayer>("LoadingPicLayer");
    registerScreen<QuickLoginLayer>("QuickLoginLayer");
    registerScreen<SysNoticeBoardLayer>("SysNoticeBoardLayer");
    registerScreen<LoadingLayer>("LoadingLayer");
    registerScreen<NoviceProlusionLayer>("NoviceProlusionLayer");
    registerScreen<ChangeNameLayer>("ChangeNameLayer");
    registerScreen<SystemSettingLayer>("SystemSettingLayer");
    registerScreen<TestLayer>("TestLayer");
    registerScreen<AccountMgrLayer>("AccountMgrLayer");
    registerScreen<AdviseLayer>("AdviseLayer");
}
