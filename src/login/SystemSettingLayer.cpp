/*
 * Builds the settings page: a desk with the names of the player and his city, four switch rows and
 * one or two buttons at the foot. The sound switches act on AudioMgr at once, while the two VIP
 * switches only send a request and are drawn from sm_oVipVisibility when the answer has come. That
 * value is static and outlives the layer, so init can already show what an earlier page has
 * learned, and onEnter asks the server only while it is empty. init has to make the switches
 * before showVipStatus, which sets their marks.
 */
#include "login/SystemSettingLayer.h"

#include <algorithm>
#include <string>

#include "base/BMLog.h"
#include "base/Host.h"
#include "base/SceneTable.h"
#include "base/SdkMgr.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "model/Change.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/role/RoleReport.h"
#include "net/Notices.h"
#include "protocol/VLProtocol.pb.h"
#include "session/CtrlFunc.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr int kOverSettings = 10;

// On the desk, in the pixels of pictures from its upper left corner.
constexpr float kDeskEdge = 10;
constexpr Insets kDeskInsets{40, 120, 40, 330};
constexpr Point kLordName{146, 92};
constexpr Point kCityName{146, 140};
constexpr float kLetterWidth = 236;
constexpr float kSwitchesTop = 310;
// Of the screen.
constexpr float kSwitchesFoot = 0.118f;
constexpr float kButtons = 0.074f;
constexpr float kLeft = 0.275f;
constexpr float kRight = 0.725f;
/// Of the buttons, which end where the rows do.
constexpr float kNarrower = 0.93f;
// Of a switch's row.
constexpr float kRowWidth = 0.885f;
constexpr float kRowHeight = 0.9f;
constexpr float kEmblemX = 0.105f;
constexpr float kEmblem = 0.96f;
constexpr float kWordsX = 0.215f;
constexpr float kWordsWidth = 0.53f;
constexpr float kKnobX = 0.875f;

// What others see: the mark in the chat, and that he has come. The server keeps both in one number.
constexpr int kMarkOption = 1;
constexpr int kLoginOption = 2;
// The bits are not the option numbers: option 1, the mark, comes back as bit 2, and option 2, the
// login, as bit 1. Mixing them up would turn the wrong switch.
constexpr int kMarkBit = 2;
constexpr int kLoginBit = 1;

// The place is counted in picture pixels from the upper left corner, but nodes count from the
// bottom, so y is taken from the letter's height. The anchor makes it the middle of the text's
// left end. The letter needs its size before this is called.
void writeOnLetter(Node& letter, std::string_view text, TextStyle style, Point place) {
    style.maxWidth = BMLayout::toUnits(kLetterWidth);
    letter.add(
        Label::create(text, style),
        {.at = {BMLayout::toUnits(place.x), letter.getHeight() - BMLayout::toUnits(place.y)}, .anchor = {0, 0.5f}});
}

}  // namespace

bool SystemSettingLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::Settings), .help = Text::HelpOnSettings}).board;
    // Both sides together: 20 pixels less than the board, which leaves 10 on each side as the desk
    // stands in the middle.
    const float edge = 2 * BMLayout::toUnits(kDeskEdge);
    m_pDesk = board->add(
        NineSlice::create("login/desk.png", {board->getWidth() - edge, board->getHeight() - edge}, kDeskInsets),
        {.at = board->at(0.5f, 0.5f)});
    Node& letter = *m_pDesk->add(Node::create());
    // A plain node gets its size here, and writeOnLetter measures from its height.
    letter.setContentSize(m_pDesk->getContentSize());
    // It lies on the same side of the desk in all languages.
    setMirrored(letter, false);
    writeOnLetter(letter, getMyRole()->getName(), {.font = "Title", .size = 38, .color = kOnPanel.value}, kLordName);
    writeOnLetter(letter, getMyCity()->getName(), {.size = 28, .color = kOnPanel.value}, kCityName);
    addSwitches();
    addButtons();
    showVipStatus();
    return true;
}

void SystemSettingLayer::onEnter() {
    Layer::onEnter();
    observe(this, "event_upgrade_account_succeed", &SystemSettingLayer::eventAccountRegistered);
    keepLoaded(this, [this] {
        // Once the session has the value, the callback sends nothing.
        if (!sm_oVipVisibility) reqVipStatus("getSettingInfo", {getMyRoleId()});
    });
}

void SystemSettingLayer::addSwitches() {
    const AudioMgr& audio = AudioMgr::sharedInstance();
    m_pMusic =
        addSwitch({.emblem = "emblem/horn.png", .caption = Text::Music}, 0, {this, &SystemSettingLayer::callMusic});
    m_pEffects =
        addSwitch({.emblem = "emblem/drum.png", .caption = Text::Sounds}, 1, {this, &SystemSettingLayer::callEffects});
    // The visibility of the returned mark is the switch's whole state: callMusic and callEffects
    // read it back and turn it round. So it has to start from what AudioMgr holds.
    m_pMusic->setVisible(audio.getBgMusicOn());
    m_pEffects->setVisible(audio.getFgEffectOn());
    // The lambda reads m_pVipMark at the tap. The pointer is assigned only after addSwitch has
    // returned, so a copy taken here would still be null.
    m_pVipMark =
        addSwitch({.emblem = "emblem/speech.png", .caption = Text::ShowVipInChat, .hint = Text::WhoSeesVipInChat}, 2,
                  {this, [this] { callVip(kMarkOption, m_pVipMark); }});
    m_pVipLogin =
        addSwitch({.emblem = "emblem/trumpet.png", .caption = Text::AnnounceMyLogin, .hint = Text::WhoHearsOfLogin}, 3,
                  {this, [this] { callVip(kLoginOption, m_pVipLogin); }});
}

Sprite* SystemSettingLayer::addSwitch(const Switch& what, int row, const MenuItem::Call& act) {
    constexpr int kRows = 4;
    // The rows are children of the layer, not of the desk, so the desk's upper edge is taken in
    // world coordinates before the distance to the first row is subtracted.
    const float top = m_pDesk->toWorld({0, m_pDesk->getHeight()}).y - BMLayout::toUnits(kSwitchesTop);
    const float foot = kSwitchesFoot * getHeight();
    // The space between top and foot is shared out evenly. Row 0 has its middle half a step below
    // the top, row 3 has it 3.5 steps below, which is half a step above the foot. A strip fills
    // 0.9 of its step, and the rest is the gap.
    const float step = (top - foot) / kRows;
    const Size size{kRowWidth * getWidth(), kRowHeight * step};
    MenuItem* strip = uiAddButton(this,
                                  makeButton({.normal = NineSlice::create("SpecialUI/tile.png", size),
                                              .pressed = NineSlice::create("SpecialUI/tile_chosen.png", size)},
                                             act),
                                  0.5f, (top - (static_cast<float>(row) + 0.5f) * step) / getHeight());
    const Ref<Sprite> emblem = Sprite::create(what.emblem);
    // Scaled by its own height, so that a picture of any size fills 0.96 of the row.
    strip->add(emblem, {.at = strip->at(kEmblemX, 0.54f), .scale = kEmblem * size.height / emblem->getHeight()});
    const bool isAlone = what.hint == Text::None;
    const float width = kWordsWidth * size.width;
    strip->add(Label::create(TranslateUI(what.caption), {.font = "Title", .size = 36, .maxWidth = width}),
               {.at = strip->at(kWordsX, isAlone ? 0.5f : 0.76f), .anchor = {0, 0.5f}});
    // With a hint the caption moves up from 0.5 to 0.76, and the hint hangs by its upper edge from
    // 0.58, so that further lines grow downwards and not into the caption.
    if (!isAlone) {
        const TextStyle style{.size = 24, .color = kOnBoard.caption, .box = {width, 0}, .align = Align::Left};
        strip->add(Label::create(TranslateUI(what.hint), style), {.at = strip->at(kWordsX, 0.58f), .anchor = {0, 1}});
    }
    Sprite* knob = strip->add(Sprite::create("login/switch.png"), {.at = strip->at(kKnobX, 0.5f)});
    // The picture of the switch stays beneath, so hiding the returned sprite is enough to show it
    // as off.
    return knob->add(Sprite::create("login/switch_on.png"), {.at = knob->at(0.5f, 0.5f)});
}

void SystemSettingLayer::addButtons() {
    // Without a second button the help book stands alone in the middle; otherwise the two share
    // the row at 0.275 and 0.725.
    const bool isAlone = !jntSetLastButtonVisible();
    uiAddButton(this, TranslateUI(Text::HelpBook), isAlone ? 0.5f : kLeft, kButtons,
                {this, &SystemSettingLayer::callHelpBook}, ButtonSize::LLL)
        ->setScale(kNarrower);
    if (isAlone) return;
    std::string caption;
    jntSetLastButtonName(caption);
    uiAddButton(this, caption, kRight, kButtons, {this, &SystemSettingLayer::callChangeServer}, ButtonSize::LLL,
                ButtonRank::Quiet)
        ->setScale(kNarrower);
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

// Leaves the mark as it is and sends the state that it shows at the tap. The new state comes only
// with the answer, through respVipStatus.
void SystemSettingLayer::callVip(int option, const Sprite* mark) {
    reqVipStatus("changeVipStatus", {getMyRoleId(), option, mark->isVisible()});
}

void SystemSettingLayer::callHelpBook() {
    openScreen("NewPlayerHelpLayer", {.in = this, .z = kOverSettings});
}

void SystemSettingLayer::callChangeServer(MenuItem* button) {
    // Comes before either way out, so that a second tap can't start another one. Nothing here
    // enables the button again.
    button->setEnabled(false);
    if (SdkMgr::sharedInstance().getUsePlatformBm()) return change();
    LOG_DEBUG("The platform has the accounts");
    logout1(true);
}

void SystemSettingLayer::callManageAccount() {
    openScreen("AccountMgrLayer", {.in = this, .z = kOverSettings, .tag = iTAG_ACCOUNT});
}

void SystemSettingLayer::eventAccountRegistered() {
    // The tag given in callManageAccount finds the open page. It is closed and opened anew, so
    // that it is built from the account as it is now.
    closeScreen(getChildByTag(iTAG_ACCOUNT));
    callManageAccount();
    showToast(TranslateUI(Text::AccountIsBound));
}

void SystemSettingLayer::reqVipStatus(MessageName message, const Operands& operands) {
    // Serves both requests: the reply to a change carries its own field, otherwise the settings
    // are read. It captures nothing and writes only the static value, so it needs no layer. It has
    // to run before respVipStatus, which draws from that value.
    const auto apply = [](const args& reply) {
        sm_oVipVisibility =
            reply.has_changevipstatus() ? reply.changevipstatus().vipstatus() : reply.getsettinginfo().vipstatus();
    };
    requestChange(message, operands, Callback<int>{this, &SystemSettingLayer::respVipStatus}, apply);
}

void SystemSettingLayer::respVipStatus(int status) {
    // After a failure the marks still show the last known state, since callVip hasn't touched
    // them.
    if (status != iSUCCESS) return alertRespInfo(status);
    showVipStatus();
}

void SystemSettingLayer::showVipStatus() {
    // An unknown value counts as 0, and so does a negative one: -1 has all bits set and would
    // light both marks. A value of 3 lights both, 2 only the mark in the chat.
    const int shown = std::max(sm_oVipVisibility.value_or(0), 0);
    m_pVipMark->setVisible((shown & kMarkBit) != 0);
    m_pVipLogin->setVisible((shown & kLoginBit) != 0);
}
