#include "login/QuickLoginLayer.h"

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "engine/actions/Actions.h"
#include "engine/controls/MenuItem.h"
#include "engine/io/HttpClient.h"
#include "engine/io/UserDefaults.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "localdb/Settings.h"
#include "localdb/Texts.h"
#include "login/AudioTmp.h"
#include "login/ServerChoice.h"
#include "login/ServerLabel.h"
#include "login/SysNoticeBoardLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kAccountPanel = 200;
constexpr int kServerLabel = 1;
constexpr int kClosedToMost = 3;
constexpr float kSecondsToWait = 8;
constexpr const char* kBarPicture = "Loading/daquxuanzedi01.pvr.ccz";
constexpr const char* kLastServer = "lastServerIndex";

void takeAddresses(const std::map<std::string, std::string>& addresses) {
    const std::pair<const char*, std::string*> known[] = {{"ScoreUrl", &GameConfigs::sm_ScoreUrl},
                                                          {"UpdateUrl", &GameConfigs::sm_UpdateUrl},
                                                          {"ComunityUrl", &GameConfigs::sm_ComunityUrl},
                                                          {"FansUrl", &GameConfigs::sm_FansUrl}};
    for (const auto& [name, address] : known) {
        const auto found = addresses.find(name);
        if (found != addresses.end()) *address = found->second;
    }
}

}  // namespace

bool QuickLoginLayer::init() {
    if (!Layer::init()) return false;
    loadModel();
    AudioTmp::create()->musicBgLogin();
    if (Sprite* background = addLoadingBackground(*this)) {
        const Point foot = background->at(0.5f, 0);
        addLoop(*background, "smog_", {.at = foot, .anchor = {0.5f, 0}});
        addLoop(*background, "spark_", {.at = foot, .anchor = {0.5f, 0}, .scale = 1.5f});
    }
    addVersionLabel(*this);
    addButtons();
    addWaitHint();
    addPopupLayer(this);
    takeTouches();
    if (AccountValues::sm_oStrTokenKey.empty()) showAccountPanel();
    jntShowUserLoginUI();
    return true;
}

void QuickLoginLayer::loadModel() {
    DataModel::createInstance()->setTranslateUIInfo(Settings::sharedInstance().getIntForKey("languageId"));
}

void QuickLoginLayer::addButtons() {
    const auto enter = makeButton({.normal = "Loading/kuaisudenglun.pvr.ccz", .pressedOpacity = 178},
                                  {this, &QuickLoginLayer::callEnterGame});
    setCaption(enter.get(), TranslateUI(Text::EnterGame), 31);
    m_pEnter = uiAddButton(this, enter, 0.5f, 0.1f);
    m_pEnter->setEnabled(false);
    const auto bar = makeButton({.normal = kBarPicture, .pressedOpacity = 178}, {this, &QuickLoginLayer::callShowList});
    const float bottom = m_pEnter->getPosition().y + 0.6f * m_pEnter->getHeight();
    m_pBar = uiAddButton(this, bar, 0.5f, (bottom + bar->getHeight() / 2) / getHeight());
    m_pBar->setVisible(false);
}

void QuickLoginLayer::addWaitHint() {
    m_pWaitHint = add(Sprite::create(kBarPicture), {.at = m_pBar->getPosition()});
    const TextStyle style{
        .font = "Helvetica-Bold", .size = 26, .color = kOnPanel.value, .maxWidth = 0.9f * m_pBar->getWidth()};
    Label* text =
        m_pWaitHint->add(Label::create(TranslateUI(Text::LookingForServersLast), style), {.anchor = {0, 0.5f}});
    // The longest text is centred, and the others begin where it does.
    text->setPosition({(m_pWaitHint->getWidth() - text->getWidth()) / 2, m_pWaitHint->getHeight() / 2});
    std::vector<Ref<Action>> steps;
    for (Text id = Text::LookingForServers; id <= Text::LookingForServersLast; id = id + 1) {
        steps.push_back(call({text, [text, id] { text->setText(TranslateUI(id)); }}));
        steps.push_back(delay(0.5f));
    }
    text->run(forever(sequence(steps)));
}

void QuickLoginLayer::onEnter() {
    Layer::onEnter();
    schedule({this, &QuickLoginLayer::reqServerInfo}, {.every = kSecondsToWait, .delay = 0});
}

void QuickLoginLayer::onExit() {
    // What comes later is no longer for the player.
    http().forget(this);
    Layer::onExit();
}

void QuickLoginLayer::touchEnded(const Touch& /*touch*/) {
    if (m_oServers.isEmpty()) showWarning(TranslateUI(Text::NoServers));
}

void QuickLoginLayer::reqServerInfo() {
    if (m_oServers.getListed().empty()) PassportServer::getServerInfo({this, &QuickLoginLayer::respServerInfo});
}

void QuickLoginLayer::respServerInfo(const std::optional<ServerNews>& news) {
    if (!news) return;
    if (news->isWhiteUser) sm_iWhiteUser = *news->isWhiteUser;
    takeAddresses(news->addresses);
    m_oServers = news->servers;
    const bool hasServer = !m_oServers.getListed().empty();
    hideList();
    m_pWaitHint->setVisible(!hasServer);
    m_pBar->setVisible(hasServer);
    m_pEnter->setEnabled(hasServer);
    if (!m_oServers.isEmpty()) showNotices(news->notices);
    if (!hasServer) return tellThatNoneIsListed();
    if (m_pNoneIsListed) m_pNoneIsListed->removeFromParent();
    loadServers();
}

void QuickLoginLayer::tellThatNoneIsListed() {
    if (std::exchange(m_bHasToldThatNoneIsListed, true)) return;
    // Servers that this version doesn't list may be for a newer one.
    m_pNoneIsListed = !m_oServers.isEmpty() ? showUpdate(true)
                                            : BMMessageBox::show({.text = TranslateUI(Text::NoServersNow),
                                                                  .button = TranslateUI(Text::Confirm),
                                                                  .ok = {this, [] { stage().quit(); }},
                                                                  .mustAnswer = true});
}

void QuickLoginLayer::showNotices(const std::vector<ServerNotice>& notices) {
    if (notices.empty() || std::exchange(m_bHasShownNotices, true)) return;
    const auto showPanel = [this](bool visible) {
        if (Node* panel = getChildByTag(kAccountPanel)) panel->setVisible(visible);
    };
    const auto board = SysNoticeBoardLayer::create();
    for (const ServerNotice& notice : notices) board->setDataText(notice.title, notice.content);
    openScreen(board, {.in = this, .closed = {this, [showPanel] { showPanel(true); }}});
    showPanel(false);
}

void QuickLoginLayer::loadServers() {
    if (m_iChosen < 0) m_iChosen = Settings::sharedInstance().getIntForKey(kLastServer);
    if (m_iChosen <= 0 || m_oServers.getServerInfoByIndex(m_iChosen) == nullptr) {
        m_iChosen = m_oServers.getServerIndexMax();
    }
    choose(m_iChosen);
}

void QuickLoginLayer::callShowList() {
    m_pBar->setVisible(false);
    m_pChoice = add(ServerChoice::create({.servers = m_oServers.getListed(),
                                          .chosen = m_iChosen,
                                          .bottom = m_pBar->getBoundingBox().y,
                                          .choose = {this, &QuickLoginLayer::choose},
                                          .leave = {this, &QuickLoginLayer::hideList}}));
}

void QuickLoginLayer::hideList() {
    if (m_pChoice == nullptr) return;
    std::exchange(m_pChoice, nullptr)->removeFromParent();
    m_pBar->setVisible(true);
}

void QuickLoginLayer::choose(int index) {
    hideList();
    m_iChosen = index;
    m_pBar->removeByTag(kServerLabel);
    m_pBar->add(ServerLabel::create(*m_oServers.getServerInfoByIndex(index), ServerLabel::Look::OnBar,
                                    m_pBar->getContentSize()),
                {.at = m_pBar->at(0.5f, 0.5f), .tag = kServerLabel});
}

void QuickLoginLayer::callEnterGame() {
    const Ref<ServerInfo> server = m_oServers.getServerInfoByIndex(m_iChosen);
    if (server == nullptr) return showWarning(TranslateUI(Text::ChooseServerFirst));
    ServerInfo::sm_serverName = server->getServerName();
    if (server->getStatus() == kClosedToMost && sm_iWhiteUser == 0)
        return showWarning(TranslateUI(Text::ServerInMaintenance));
    if (server->getServerIsFull()) return showWarning(TranslateUI(Text::ServerIsFull));
    const int version = verifyVersion(GameConfigs::shareConfigs().getGameVersion(), *server);
    if (version > 0) return showWarning(TranslateUI(Text::GameTooNew));
    if (version < 0) {
        showUpdate(false);
        return showWarning(TranslateUI(Text::GameTooOld));
    }
    if (AccountValues::sm_oStrTokenKey.empty()) return showAccountPanel();
    goToNextStep(*server);
}

void QuickLoginLayer::showAccountPanel() {
    openScreen("TestLayer", {.in = this, .tag = kAccountPanel});
}

void QuickLoginLayer::goToNextStep(const ServerInfo& server) {
    userDefaults().setText("server_ip", server.getIp());
    userDefaults().setInteger("server_port", server.getPort());
    userDefaults().setInteger("recharge_number", server.getRechargeNumber());
    userDefaults().setText("server_id", server.getServerId());
    LOG_DEBUG("%s:%d, recharge number %d, server id %s", server.getIp(), server.getPort(), server.getRechargeNumber(),
              server.getServerId());
    Settings::sharedInstance().setValueForKey(std::to_string(server.getServerIndex()), kLastServer);
    ServerInfo::sm_iIsnew = server.getIsnew();
    showRoot("LoadingLayer");
}

BMMessageBox* QuickLoginLayer::showUpdate(bool mustAnswer) {
    return BMMessageBox::show({.text = TranslateUI(Text::AskUpdateGame),
                               .color = kOnBoard.bad,
                               .button = TranslateUI(Text::UpdateNow),
                               .ok = {this, [] { jntOpenURL(GameConfigs::sm_UpdateUrl); }},
                               .mustAnswer = mustAnswer});
}
