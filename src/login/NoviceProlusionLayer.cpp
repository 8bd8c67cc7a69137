#include "login/NoviceProlusionLayer.h"

#include "base/SceneTable.h"
#include "login/CreateFamilyLayer.h"
#include "login/CreateRoleLayer.h"
#include "model/DataModel.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/CtrlSyncLayer.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"

namespace {

constexpr int kLoginTag = 1;

constexpr int kRoleCreated = 3;
constexpr int kFamilySelected = 14;

}  // namespace

bool NoviceProlusionLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_LAYER_PROLOGUE);
    addPopupLayer(this);
    m_bHasRole = DataModel::createInstance()->getGuideStep() > 0;
    return true;
}

void NoviceProlusionLayer::onEnter() {
    Layer::onEnter();
    observe(this, "event_re_login", &NoviceProlusionLayer::logIn);
    m_bHasRole ? sceneSelectFamily() : sceneCreateRole();
}

bool NoviceProlusionLayer::isAt(int guideStep) const {
    return m_bHasRole == (guideStep > 0);
}

void NoviceProlusionLayer::sceneCreateRole() {
    openScreen(CreateRoleLayer::create({this, &NoviceProlusionLayer::callRoleCreated}), {.in = this});
}

void NoviceProlusionLayer::callRoleCreated() {
    m_bHasRole = true;
    setUserGuideStep(kRoleCreated);
    sceneSelectFamily();
}

void NoviceProlusionLayer::sceneSelectFamily() {
    openScreen(CreateFamilyLayer::create({this, &NoviceProlusionLayer::callFamilySelected}), {.in = this});
}

void NoviceProlusionLayer::callFamilySelected() {
    setUserGuideStep(kFamilySelected);
    logIn();
}

void NoviceProlusionLayer::setUserGuideStep(int step) {
    request(this, "informUserGuideStep", {getMyRoleId(), step}, {.wait = false});
}

void NoviceProlusionLayer::logIn() {
    removeByTag(kLoginTag);
    add(CtrlSyncLayer::create(), {.tag = kLoginTag});
}
