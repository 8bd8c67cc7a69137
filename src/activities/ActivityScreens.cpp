/*
 * Binds the names of the activity screens to the code that creates them. Most names stand for a
 * class of their own, while the panels with targets share one class and are added from its table
 * at the end.
 */
#include "activities/ActivityScreens.h"

#include "activities/ActivityChouJiang.h"
#include "activities/ActivityJuRenMenMa.h"
#include "activities/ActivityLiBaoDuiHuan.h"
#include "activities/ActivityMainUILayer.h"
#include "activities/ActivityMeiZhouPaiHang.h"
#include "activities/ActivityMorvekRuQin.h"
#include "activities/ActivityShouChong.h"
#include "activities/ActivityTargets.h"
#include "activities/ActivityXianGouDaLi.h"
#include "activities/ActivityYueKaHuiKui.h"
#include "activities/ActivityZhiZunHuiKui.h"
#include "activities/ActivityZhuHouZhengXiong.h"
#include "uikit/Screens.h"

void registerActivityScreens() {
    registerScreen<ActivityMainUILayer>("ActivityMainUILayer");
    registerScreen<ActivityChouJiang>("ActivityChouJiang");
    registerScreen<ActivityLiBaoDuiHuan>("ActivityLiBaoDuiHuan");
    registerScreen<ActivityYueKaHuiKui>("ActivityYueKaHuiKui");
    registerScreen<ActivityShouChong>("ActivityShouChong");
    registerScreen<ActivityJuRenMenMa>("ActivityJuRenMenMa");
    registerScreen<ActivityMorvekRuQin>("ActivityMorvekRuQin");
    registerScreen<ActivityZhuHouZhengXiong>("ActivityZhuHouZhengXiong");
    registerScreen<ActivityZhiZunHuiKui>("ActivityZhiZunHuiKui");
    registerScreen<ActivityMeiZhouPaiHang>("ActivityMeiZhouPaiHang");
    registerScreen<ActivityXianGouDaLi>("ActivityXianGouDaLi");
    // This name leads to the same class as ActivityMeiZhouPaiHang. It needs its own function,
    // because create() would give the list and not the look with the prizes in front.
    registerScreen("ActivityDianFengZhiCheng",
                   [](const Ref<Object>& /*data*/) { return Ref<Layer>(ActivityMeiZhouPaiHang::createPrizes()); });
    // Registers one name for each row of the table in ActivityTargets.cpp.
    registerTargetPanels();
}
