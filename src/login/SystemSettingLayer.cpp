#include "login/SystemSettingLayer.h"

#include <algorithm>
#include <string>

#include "base/BMLog.h"
#include "base/Host.h"
#include "base/SceneTable.h"
#include "base/SdkMgr.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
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
#include "uikit/panels/Vista.h"

namespace {

constexpr int kOverSettings = 10;

constexpr float kBanner = 0.795f;
// Of the screen: two tiles stand beside each other, two below.
constexpr Size kTile{0.462f, 0.238f};
constexpr float kLeft = 0.262f;
constexpr float kRight = 0.738f;
constexpr float kUpper = 0.56f;
constexpr float kLower = 0.312f;
constexpr float kButtons = 0.128f;
// Of a tile.
constexpr float kMargin = 0.07f;
constexpr float kEmblem = 0.43f;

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
    m_pMusic = addSwitch({.emblem = "emblem/horn.png", .caption = Text::Music}, {kLeft, kUpper},
                         {this, &SystemSettingLayer::callMusic});
    m_pEffects = addSwitch({.emblem = "emblem/drum.png", .caption = Text::Sounds}, {kRight, kUpper},
                           {this, &SystemSettingLayer::callEffects});
    m_pMusic->setVisible(audio.getBgMusicOn());
    m_pEffects->setVisible(audio.getFgEffectOn());
    m_pVipMark =
        addSwitch({.emblem = "emblem/speech.png", .caption = Text::ShowVipInChat, .hint = Text::WhoSeesVipInChat},
                  {kLeft, kLower}, {this, [this] { callVip(kMarkOption, m_pVipMark); }});
    m_pVipLogin =
        addSwitch({.emblem = "emblem/crown.png", .caption = Text::AnnounceMyLogin, .hint = Text::WhoHearsOfLogin},
                  {kRight, kLower}, {this, [this] { callVip(kLoginOption, m_pVipLogin); }});
}

Sprite* SystemSettingLayer::addSwitch(const Switch& what, Point place, const MenuItem::Call& act) {
    const Size size{kTile.width * getWidth(), kTile.height * getHeight()};
    MenuItem* tile = uiAddButton(this,
                                 makeButton({.normal = NineSlice::create("SpecialUI/tile.png", size),
                                             .pressed = NineSlice::create("SpecialUI/tile_chosen.png", size)},
                                            act),
                                 place.x, place.y);
    const float width = (1 - 2 * kMargin) * size.width;
    const float room = what.hint == Text::None ? 1.3f * kEmblem : kEmblem;
    const Ref<Sprite> emblem = Sprite::create(what.emblem);
    tile->add(emblem,
              {.at = tile->at(kMargin, 0.92f), .anchor = {0, 1}, .scale = room * size.height / emblem->getHeight()});
    tile->add(Label::create(TranslateUI(what.caption), {.font = "Title", .size = 30, .maxWidth = width}),
              {.at = tile->at(kMargin, what.hint == Text::None ? 0.2f : 0.425f), .anchor = {0, 0.5f}});
    if (what.hint != Text::None) {
        const TextStyle style{.size = 23, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
        tile->add(Label::create(TranslateUI(what.hint), style), {.at = tile->at(kMargin, 0.32f), .anchor = {0, 1}});
    }
    Sprite* box = tile->add(Sprite::create("SecondUIBtn/duoxuananniun02.png"), {.at = tile->at(0.84f, 0.74f)});
    return box->add(Sprite::create("SecondUIBtn/duoxuananniun01.png"), {.at = box->at(0.5f, 0.5f)});
}

void SystemSettingLayer::addButtons() {
    const bool isAlone = !jntSetLastButtonVisible();
    uiAddButton(this, TranslateUI(Text::HelpBook), isAlone ? 0.5f : kLeft, kButtons,
                {this, &SystemSettingLayer::callHelpBook}, ButtonSize::LLL);
    if (isAlone) return;
    std::string caption;
    jntSetLastButtonName(caption);
    uiAddButton(this, caption, kRight, kButtons, {this, &SystemSettingLayer::callChangeServer}, ButtonSize::LLL,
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
