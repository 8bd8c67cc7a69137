/*
 * Shows one of three invitations and the gifts for following it. init() builds an empty window,
 * onEnter() asks the server for the gifts, and only a successful reply fills the panel with words,
 * gifts and a button. The one button leads, by the state of the account and of the visit, to the
 * account settings, to a web page or to the claim. The kind picks the entry of kAdvice and is sent
 * to the server as it is, so its numbers must fit both.
 */
#include "login/AdviseLayer.h"

#include <algorithm>
#include <array>
#include <string>

#include "base/GameConfigs.h"
#include "base/Host.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "login/SystemSettingLayer.h"
#include "model/AccountValues.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/role/Advice.h"
#include "model/shop/Awards.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/Screens.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

constexpr int kBinding = 1;
constexpr int kFanClub = 3;
// Of the panel.
constexpr float kStage = 0.4163f;
constexpr Point kBadge{0.11f, 0.56f};
constexpr Point kStars{0.5f, 0.43f};
constexpr float kWordsY = 0.775f;
constexpr float kWordsHeight = 0.085f;
constexpr float kSmallerWords = 24;
constexpr float kGiftsY = 0.27f;
constexpr float kActionY = 0.077f;

struct Advice {
    Text title;
    /// Up to three lines.
    std::array<Text, 3> lines;
    const char* picture;
    Point place;
    const char* scene;
    /// On the button, before there is something to claim.
    Text action;
    // A pointer, so the address is read from the configuration at the tap and not when the table
    // is built. Null for registration, which has no page.
    const std::string* page;
};
// The order is that of the kinds, from 1 on. An entry with two lines leaves the third zero, which
// must be Text::None for addTexts() to pass over it.
const Advice kAdvice[] = {
    {Text::KeepRealmSafe,
     {Text::RegisterYourAccount, Text::AndGetTheseGifts, Text::RegisteredAccountIsSafe},
     "SpecialUI/shengji.png",
     kBadge,
     "login/advice_register.png",
     Text::RegisterForGifts,
     nullptr},
    {Text::DoYouLikeTheGame,
     {Text::GiveFiveStars, Text::GiftsForStars},
     "SpecialUI/wuxinghaoping.png",
     kStars,
     "login/advice_stars.png",
     Text::RateNow,
     &GameConfigs::sm_ScoreUrl},
    {Text::JoinFanClub,
     {Text::MeetOtherLords, Text::GiftsForFans},
     "SpecialUI/fensituan.png",
     kBadge,
     "login/advice_fans.png",
     Text::VisitFanClub,
     &GameConfigs::sm_FansUrl},
};
// Only for kinds from 1 to 3, which init() ensures: kind 2 reads kAdvice[1].
const Advice& adviceOf(int kind) {
    return kAdvice[kind - 1];
}

}  // namespace

bool AdviseLayer::init(int kind) {
    if (!Layer::init() || kind < kBinding || kind > kFanClub) return false;
    m_iKind = kind;
    // Read once. A visit made from this window doesn't change the member, as visitPage() closes
    // the window anyway.
    m_bHasVisited = hasVisitedAdvisedPage();
    Node* window = uiAddWindow(this, {.title = TranslateUI(adviceOf(kind).title),
                                      .emblem = "emblem/letter.png",
                                      .tone = WindowTone::Gift,
                                      .size = WindowSize::Tall})
                       .panel;
    m_pPanel = window->add(Node::create());
    m_pPanel->setContentSize(window->getContentSize());
    return true;
}

void AdviseLayer::onEnter() {
    Layer::onEnter();
    request(this, "getSystemAwardInfo", {getMyRoleId(), m_iKind}, &AdviseLayer::respGetSystemAwardInfo);
}

void AdviseLayer::respGetSystemAwardInfo(const getSystemAwardInfo& reply) {
    const int status = reply.operatestatus();
    // On a failure the player gets the message and the panel stays empty, without a button.
    if (status != iSUCCESS) return alertRespInfo(status);
    addTexts();
    addRewards(reply);
    addAction();
}

void AdviseLayer::addTexts() {
    const Advice& advice = adviceOf(m_iKind);
    const bool isEnglish = GameConfigs::shareConfigs().isEnglish();
    std::string text;
    for (const Text line : advice.lines) {
        // English says it in one sentence.
        if (line == Text::None || (line == Text::AndGetTheseGifts && isEnglish)) continue;
        // Who has registered need not be asked to.
        if (line == Text::RegisterYourAccount && AccountValues::sm_bIsRegistered) continue;
        // Chinese begins with the title once more.
        const bool isTitle = line == Text::MeetOtherLords && GameConfigs::shareConfigs().getToArea() == 0;
        // The break goes before each line but the first one kept, so lines left out make no gaps.
        text += (text.empty() ? "" : "\n") + TranslateUI(isTitle ? advice.title : line);
    }
    m_pPanel->add(Sprite::create(advice.scene), {.at = m_pPanel->at(0.5f, kStage)});
    m_pPanel->add(Sprite::create(advice.picture), {.at = m_pPanel->at(advice.place.x, advice.place.y), .scale = 0.75f});
    const TextStyle style{
        .font = "Title", .size = 29, .box = {0.92f * m_pPanel->getWidth(), 0}, .align = Align::Center};
    Label* words = m_pPanel->add(Label::create(text, style), {.at = m_pPanel->at(0.5f, kWordsY)});
    // The height is known only after the text has been wrapped to the box, so the smaller font is
    // chosen afterwards.
    if (words->getHeight() > kWordsHeight * m_pPanel->getHeight()) words->setFont(style.font, kSmallerWords);
}

void AdviseLayer::addRewards(const getSystemAwardInfo& reply) {
    uiAddNamedRewards(m_pPanel, readAwards(reply), 0.5f, kGiftsY, kOnBoard.value, 1.6f);
}

void AdviseLayer::addAction() {
    // Registration itself earns the first gift; for the other two kinds the visit counts.
    const bool canClaim = m_iKind == kBinding ? AccountValues::sm_bIsRegistered : m_bHasVisited;
    const Text caption = canClaim ? Text::ClaimAdvice : adviceOf(m_iKind).action;
    uiAddButton(m_pPanel, TranslateUI(caption), 0.5f, kActionY, {this, &AdviseLayer::touchUpInside}, ButtonSize::LLL,
                ButtonRank::Main);
}

void AdviseLayer::touchUpInside() {
    // An account comes first for all three kinds, whatever the button says.
    if (!AccountValues::sm_bIsRegistered) return manageAccount();
    if (m_iKind == kBinding || m_bHasVisited) return reqGetBindaAccountAward();
    // Only kinds 2 and 3 get here, as a guest and a registered player of kind 1 have both left
    // above. So the null page is never read.
    visitPage();
}

void AdviseLayer::manageAccount() {
    closeScreen(this);
    const auto settings = SystemSettingLayer::create();
    // The account page is opened from the settings, so they must have opened first.
    if (openScreen(settings) != nullptr) settings->callManageAccount();
}

void AdviseLayer::visitPage() {
    jntOpenURL(*adviceOf(m_iKind).page);
    // Opening the page counts as the visit; nothing here checks what he did there. The claim is
    // offered when the window is opened again.
    setVisitedAdvisedPage(true);
    closeScreen(this);
}

void AdviseLayer::reqGetBindaAccountAward() {
    claimAdviceReward(m_iKind, {this, &AdviseLayer::respGetBindaAccountAward});
}

void AdviseLayer::respGetBindaAccountAward(int status, const Rewards& rewards) {
    // The window stays open after a failure, so he can press the button again.
    if (status != iSUCCESS) return alertRespInfo(status);
    showFlight(rewards, {.heading = TranslateUI(Text::RewardIsYours), .present = kParcel});
    closeScreen(this);
}
