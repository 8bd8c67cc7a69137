#include "login/NoviceProlusionLayer.h"

#include "base/Host.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "login/CreateFamilyLayer.h"
#include "login/CreateRoleLayer.h"
#include "login/prologue/CloudCurtain.h"
#include "login/prologue/ProlusionBattle.h"
#include "login/prologue/ProlusionTalk.h"
#include "login/prologue/ProlusionWorld.h"
#include "login/prologue/WayHome.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "session/CtrlSyncLayer.h"
#include "session/HouseChoice.h"
#include "uikit/AudioMgr.h"
#include "uikit/ScreenSlides.h"
#include "uikit/Screens.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr int kLoginTag = 1;
constexpr int kHintZ = 2;

/// Whoever begins with it has chosen his name before.
constexpr int kHouseScene = 7;

// How far the player has come, as the server counts it.
constexpr int kRoleCreated = 3;
constexpr int kTalkShown = 4;
constexpr int kWorldShown = 5;
constexpr int kLastTalkShown = 12;

void logEvent(const std::string& event) {
    jntFBLogEvent(event);
    jntAFLogEvent(event);
}

}  // namespace

bool NoviceProlusionLayer::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_LAYER_PROLOGUE);
    m_pContainer = add(Layer::create());
    addPopupLayer(this);
    m_iScene = DataModel::createInstance()->getGuideStep();
    m_bHasRole = m_iScene > 0;
    m_bIsNamed = m_iScene == kHouseScene;
    addTapHint();
    return true;
}

void NoviceProlusionLayer::addTapHint() {
    m_pTapHint = add(NamePlate::create(TranslateUI(Text::TapToGoOn), {.size = 28, .maxWidth = 0.7f * getWidth()}),
                     {.at = at(0.5f, 0.06f), .z = kHintZ});
    const Point way{0, -0.02f * getHeight()};
    m_pTapHint->run(forever(sequence(moveBy(0.5f, way), moveBy(0.5f, way * -1))));
    m_pTapHint->setVisible(false);
}

void NoviceProlusionLayer::onEnter() {
    Layer::onEnter();
    observe(this, "event_re_login", &NoviceProlusionLayer::logIn);
    takeTouches();
    enterProlusion();
}

bool NoviceProlusionLayer::isAt(int scene) const {
    return m_bHasRole == (scene > 0);
}

void NoviceProlusionLayer::touchEnded(const Touch& /*touch*/) {
    if (!m_bGoesOnWithTap) return;
    AudioMgr::sharedInstance().musicButtonClick();
    // The first tap shows all that is said.
    if (m_pTalk != nullptr && m_pTalk->finish()) return;
    enterProlusion();
}

void NoviceProlusionLayer::enterProlusion() {
    using Scene = void (NoviceProlusionLayer::*)();
    static constexpr Scene kScenes[] = {
        &NoviceProlusionLayer::sceneCreateRole,  nullptr,
        &NoviceProlusionLayer::sceneAnswerRole1, &NoviceProlusionLayer::sceneWorld,
        &NoviceProlusionLayer::sceneBattle,      &NoviceProlusionLayer::sceneWithdraw,
        &NoviceProlusionLayer::sceneAskMerisse2, &NoviceProlusionLayer::sceneSelectFamily};
    m_pContainer->removeAll();
    if (const Ref<CloudCurtain> clouds = m_pClouds.lock()) clouds->part();
    m_pTapHint->setVisible(false);
    m_bGoesOnWithTap = false;
    const auto scene = static_cast<size_t>(m_iScene++);
    if (scene < std::size(kScenes) && kScenes[scene] != nullptr) (this->*kScenes[scene])();
}

void NoviceProlusionLayer::callNextStep() {
    const auto light = m_pContainer->add(ColorLayer::create({255, 255, 255, 0}), {.z = kHintZ});
    light->run(sequence(fadeTo(1, 255), call({this, &NoviceProlusionLayer::enterProlusion})));
    // Nobody is blinded by it.
    m_pClouds = add(CloudCurtain::create(getContentSize()), {.z = kHintZ + 1});
}

void NoviceProlusionLayer::sceneCreateRole() {
    logEvent("create_role");
    openScreen(CreateRoleLayer::create({this, &NoviceProlusionLayer::callRoleCreated}), {.in = this});
}

void NoviceProlusionLayer::callRoleCreated() {
    m_bHasRole = true;
    m_bIsNamed = true;
    setUserGuideStep(kRoleCreated);
    m_iScene = kHouseScene;
    enterProlusion();
}

void NoviceProlusionLayer::sceneAnswerRole1() {
    logEvent("drama_Conversation_1");
    setUserGuideStep(kTalkShown);
    m_pTalk = m_pContainer->add(ProlusionTalk::createPlayers());
    m_pTapHint->setVisible(true);
    m_bGoesOnWithTap = true;
}

void NoviceProlusionLayer::sceneWorld() {
    logEvent("map_displays");
    setUserGuideStep(kWorldShown);
    m_pContainer->add(ProlusionWorld::create({this, &NoviceProlusionLayer::callNextStep}));
}

void NoviceProlusionLayer::sceneBattle() {
    const ProlusionBattle::Listener listener{.reached = {this, &NoviceProlusionLayer::setUserGuideStep},
                                             .over = {this, &NoviceProlusionLayer::enterProlusion}};
    m_pContainer->add(ProlusionBattle::create(listener));
}

void NoviceProlusionLayer::sceneWithdraw() {
    m_pContainer->add(WayHome::create({this, &NoviceProlusionLayer::enterProlusion}));
    m_bGoesOnWithTap = true;
}

void NoviceProlusionLayer::sceneAskMerisse2() {
    logEvent("drama_Conversation_3");
    setUserGuideStep(kLastTalkShown);
    uiAddWholePicture(*m_pContainer, "story/way_home.png");
    m_pTalk = m_pContainer->add(ProlusionTalk::createAdvisers(), {.z = 1});
    m_bGoesOnWithTap = true;
}

void NoviceProlusionLayer::sceneSelectFamily() {
    openScreen(CreateFamilyLayer::create({.name = m_bIsNamed ? getMyRole()->getName() : "",
                                          .chosen = {this, &NoviceProlusionLayer::callFamilySelected},
                                          .crowned = {this, &NoviceProlusionLayer::logIn}}),
               {.in = this});
}

void NoviceProlusionLayer::callFamilySelected() {
    keepHouseChoice();
    reportHouseChoice();
}

void NoviceProlusionLayer::setUserGuideStep(int step) {
    request(this, "informUserGuideStep", {getMyRoleId(), step}, {.wait = false});
}

void NoviceProlusionLayer::logIn() {
    removeByTag(kLoginTag);
    add(CtrlSyncLayer::create(), {.tag = kLoginTag});
}
