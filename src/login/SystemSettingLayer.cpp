#include "login/SystemSettingLayer.h"

#include <algorithm>
#include <string>

#include "base/BMLog.h"
#include "base/Host.h"
#include "base/SceneTable.h"
#include "base/SdkMgr.h"
#include "localdb/Texts.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/role/RoleReport.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/CtrlFunc.h"
#include "uikit/AudioMgr.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LordParts.h"
#include "uikit/panels/SettingRow.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kOverSettings = 10;

constexpr float kBanner = 0.795f;
constexpr float kFirstSwitch = 0.645f;
constexpr float kSwitchStep = 0.086f;

// What others see: the mark in the chat, and that he has come. The server keeps both in one number.
constexpr int kMarkOption = 1;
constexpr int kLoginOption = 2;
constexpr int kMarkBit = 2;
constexpr int kLoginBit = 1;

}  // namespace

bool SystemSettingLayer::init() {
    if (!Layer::init()) return false;
    uiAddPage(this, {.title = TranslateUI(Text::Settings), .help = Text::HelpOnSettings});
    Vista* banner = Vista::addTo(this, "vista/flat_country.png", kBanner);
    banner->addFigure(getLordPicture(*getMyRole()));
    banner->write(getMyRole()->getName(), getMyCity()->getName());
    addSwitches();
    add(Sprite::create("SecondUIBG/fengexianhuang02.png"), {.at = at(0.5f, 0.315f)});
    addButtons();
    showVipStatus();
    return true;
}

void SystemSettingLayer::onEnter() {
    Layer::onEnter();
    observe(this, "event_upgrade_account_succeed", &SystemSettingLayer::eventAccountRegistered);
    keepLoaded(this, [this] {
        if (!sm_oVipVisibility) reqVipStatus("getSettingInfo", {getMyRoleId()});
    });
}

void SystemSettingLayer::addSwitches() {
    const AudioMgr& audio = AudioMgr::sharedInstance();
    m_pMusic = uiAddSetting(this, "vista/music.png", TranslateUI(Text::Music), kFirstSwitch,
                            {this, &SystemSettingLayer::callMusic});
    m_pEffects = uiAddSetting(this, "vista/sounds.png", TranslateUI(Text::Sounds), kFirstSwitch - kSwitchStep,
                              {this, &SystemSettingLayer::callEffects});
    m_pMusic->setVisible(audio.getBgMusicOn());
    m_pEffects->setVisible(audio.getFgEffectOn());
    m_pVipMark =
        uiAddSetting(this, "vista/chat.png", TranslateUI(Text::ShowVipInChat), kFirstSwitch - 2 * kSwitchStep,
                     {this, [this] { callVip(kMarkOption, m_pVipMark); }}, TranslateUI(Text::WhoSeesVipInChat));
    m_pVipLogin =
        uiAddSetting(this, "vista/crown.png", TranslateUI(Text::AnnounceMyLogin), kFirstSwitch - 3 * kSwitchStep,
                     {this, [this] { callVip(kLoginOption, m_pVipLogin); }}, TranslateUI(Text::WhoHearsOfLogin));
}

void SystemSettingLayer::addButtons() {
    uiAddButton(this, TranslateUI(Text::HelpBook), 0.5f, 0.235f, {this, &SystemSettingLayer::callHelpBook},
                ButtonSize::LLL);
    if (!jntSetLastButtonVisible()) return;
    std::string caption;
    jntSetLastButtonName(caption);
    uiAddButton(this, caption, 0.5f, 0.125f, {this, &SystemSettingLayer::callChangeServer}, ButtonSize::LLL,
                ButtonRank::Quiet);
}

void SystemSettingLayer::callMusic() {
    const bool on = !m_pMusic->isVisible();
    m_pMusic->setVisible(on);
    AudioMgr::sharedInstance().switchBgMusic(on);
}

void SystemSettingLayer::callEffects() {
    const bool on = !m_pEffects->isVisible();
    m_pEffects->setVisible(on);
    AudioMgr::sharedInstance().switchFgEffect(on);
}

void SystemSettingLayer::callVip(int option, const Sprite* mark) {
    reqVipStatus("changeVipStatus", {getMyRoleId(), option, mark->isVisible()});
}

void SystemSettingLayer::callHelpBook() {
    openScreen("NewPlayerHelpLayer", {.in = this, .z = kOverSettings});
}

void SystemSettingLayer::callChangeServer(MenuItem* button) {
    button->setEnabled(false);
    if (SdkMgr::sharedInstance().getUsePlatformBm()) return change();
    LOG_DEBUG("The platform has the accounts");
    logout1(true);
}

void SystemSettingLayer::callManageAccount() {
    openScreen("AccountMgrLayer", {.in = this, .z = kOverSettings, .tag = iTAG_ACCOUNT});
}

void SystemSettingLayer::eventAccountRegistered() {
    closeScreen(getChildByTag(iTAG_ACCOUNT));
    callManageAccount();
    showToast(TranslateUI(Text::AccountIsBound));
}

void SystemSettingLayer::reqVipStatus(MessageName message, const Operands& operands) {
    const auto apply = [](const args& reply) {
        sm_oVipVisibility =
            reply.has_changevipstatus() ? reply.changevipstatus().vipstatus() : reply.getsettinginfo().vipstatus();
    };
    requestChange(message, operands, Callback<int>{this, &SystemSettingLayer::respVipStatus}, apply);
}

void SystemSettingLayer::respVipStatus(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showVipStatus();
}

void SystemSettingLayer::showVipStatus() {
    const int shown = std::max(sm_oVipVisibility.value_or(0), 0);
    m_pVipMark->setVisible((shown & kMarkBit) != 0);
    m_pVipLogin->setVisible((shown & kLoginBit) != 0);
}
