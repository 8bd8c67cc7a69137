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
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/RewardToast.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kBinding = 1;
constexpr int kFanClub = 3;
/// On the panel, in the scene's corner.
constexpr Point kBadge{0.1f, 0.575f};

struct Advice {
    Text title;
    /// Up to three lines.
    std::array<Text, 3> lines;
    const char* picture;
    const char* scene;
    /// On the button, before there is something to claim.
    Text action;
    const std::string* page;
};
const Advice kAdvice[] = {
    {Text::KeepRealmSafe,
     {Text::RegisterYourAccount, Text::AndGetTheseGifts, Text::RegisteredAccountIsSafe},
     "SpecialUI/shengji.png",
     "vista/daybreak.png",
     Text::RegisterForGifts,
     nullptr},
    {Text::DoYouLikeTheGame,
     {Text::GiveFiveStars, Text::GiftsForStars},
     "SpecialUI/wuxinghaoping.png",
     "vista/stars.png",
     Text::RateNow,
     &GameConfigs::sm_ScoreUrl},
    {Text::JoinFanClub,
     {Text::MeetOtherLords, Text::GiftsForFans},
     "SpecialUI/fensituan.png",
     "vista/fireside.png",
     Text::VisitFanClub,
     &GameConfigs::sm_FansUrl},
};
const Advice& adviceOf(int kind) {
    return kAdvice[kind - 1];
}

}  // namespace

bool AdviseLayer::init(int kind) {
    if (!Layer::init() || kind < kBinding || kind > kFanClub) return false;
    m_iKind = kind;
    m_bHasVisited = hasVisitedAdvisedPage();
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(adviceOf(kind).title), .emblem = "emblem/letter.png"}).panel;
    return true;
}

void AdviseLayer::onEnter() {
    Layer::onEnter();
    request(this, "getSystemAwardInfo", {getMyRoleId(), m_iKind}, &AdviseLayer::respGetSystemAwardInfo);
}

void AdviseLayer::respGetSystemAwardInfo(const getSystemAwardInfo& reply) {
    const int status = reply.operatestatus();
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
        text += (text.empty() ? "" : "\n") + TranslateUI(isTitle ? advice.title : line);
    }
    Vista::addToWindow(m_pPanel, advice.scene)->write("", text);
    m_pPanel->add(Sprite::create(advice.picture), {.at = m_pPanel->at(kBadge.x, kBadge.y), .scale = 0.5f});
}

void AdviseLayer::addRewards(const getSystemAwardInfo& reply) {
    const Size size{0.94f * m_pPanel->getWidth(), 0.34f * m_pPanel->getHeight()};
    Node* board =
        m_pPanel->add(NineSlice::create("SecondUIBG/tanchukuang04.png", size), {.at = m_pPanel->at(0.5f, 0.35f)});
    uiAddNamedRewards(board, readAwards(reply), 0.5f, 0.56f, kOnBoard.value, 1.6f);
}

void AdviseLayer::addAction() {
    const bool canClaim = m_iKind == kBinding ? AccountValues::sm_bIsRegistered : m_bHasVisited;
    const Text caption = canClaim ? Text::ClaimAdvice : adviceOf(m_iKind).action;
    uiAddButton(m_pPanel, TranslateUI(caption), 0.5f, 0.1f, {this, &AdviseLayer::touchUpInside}, ButtonSize::LL,
                ButtonRank::Main);
}

void AdviseLayer::touchUpInside() {
    if (!AccountValues::sm_bIsRegistered) return manageAccount();
    if (m_iKind == kBinding || m_bHasVisited) return reqGetBindaAccountAward();
    visitPage();
}

void AdviseLayer::manageAccount() {
    closeScreen(this);
    const auto settings = SystemSettingLayer::create();
    if (openScreen(settings) != nullptr) settings->callManageAccount();
}

void AdviseLayer::visitPage() {
    jntOpenURL(*adviceOf(m_iKind).page);
    setVisitedAdvisedPage(true);
    closeScreen(this);
}

void AdviseLayer::reqGetBindaAccountAward() {
    claimAdviceReward(m_iKind, {this, &AdviseLayer::respGetBindaAccountAward});
}

void AdviseLayer::respGetBindaAccountAward(int status, const Rewards& rewards) {
    if (status != iSUCCESS) return alertRespInfo(status);
    tellOfRewards(rewards);
    closeScreen(this);
    showToast(TranslateUI(Text::RewardIsYours));
}
