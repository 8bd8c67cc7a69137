#include "welfare/GiftSign.h"

#include <algorithm>
#include <functional>
#include <utility>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/SignIn.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PrizeMarks.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/RewardToast.h"
#include "welfare/GiftStage.h"

namespace {

constexpr int kSignInDays = 7;
// Of the panel.
constexpr float kTilesLeft = 0.03f;
constexpr float kTilesWidth = 0.94f;
constexpr float kTilesRow = 0.389f;
constexpr float kTileGap = 0.007f;
constexpr float kTileHeight = 0.18f;
constexpr float kTodayRow = 0.287f;
constexpr float kRewardsRow = 0.2f;
/// Of a tile's width beside that of a day to come.
constexpr float kOfToday = 1.3f;
constexpr float kOfPast = 0.97f;
constexpr float kSignInRow = 0.046f;
/// Of the ground of a day that is over.
constexpr Color kPast{190, 190, 190};
const auto kDiamonds = Reward{RsType::Diamond}.what;

bool isSignedIn(const Gift& progress) {
    return progress.getSginProcess() == static_cast<int>(GiftStatus::Got);
}

/// Of a day's tile, from the left edge of the panel.
struct Span {
    float left;
    float width;
};
Span getSpan(int day, int today) {
    const auto getShare = [today](int one) { return one == today ? kOfToday : one < today ? kOfPast : 1.0f; };
    float before = 0;
    float all = 0;
    for (int one = 1; one <= kSignInDays; ++one) {
        if (one < day) before += getShare(one);
        all += getShare(one);
    }
    return {kTilesLeft + before / all * kTilesWidth, getShare(day) / all * kTilesWidth - kTileGap};
}

/// All that a day brings. Diamonds come first where there are any, then what there is most of.
Rewards listGains(const BaseGiftSgin& day, int daysAhead) {
    Rewards gains = getSignInRewards(day);
    std::erase_if(gains, [](const Reward& gain) { return !isThere(gain); });
    std::ranges::sort(gains, std::greater(), [](const Reward& gain) {
        return std::pair{gain.what == kDiamonds, gain.amount};
    });
    gains.push_back({RsType::Experience, getSignInExperience(getServiceOpenDays() + daysAhead)});
    return gains;
}

}  // namespace

bool GiftSign::init() {
    if (!Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::SignInTitle),
                                  .emblem = "emblem/sunrise.png",
                                  .tone = WindowTone::Gift,
                                  .size = WindowSize::Tall})
                   .panel;
    observe(this, "event_refresh_gifts", &GiftSign::refresh);
    refresh();
    return true;
}

void GiftSign::refresh() {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    const auto& days = rowsOf<BaseGiftSgin>().getRows();
    if (progress == nullptr || days.empty()) return LOG_ERROR("There is nothing to sign in for");
    m_pPanel->remove(m_pContents);
    m_pContents = m_pPanel->add(Node::create());
    m_pContents->setContentSize(m_pPanel->getContentSize());
    addSums(*progress);
    for (const Ref<BaseGiftSgin>& day : days) {
        if (day->getDate() <= kSignInDays) addDay(*day, *progress);
    }
    if (isSignedIn(*progress)) {
        m_pContents->add(Sprite::create("SecondUIBG/yinzhangyiqiandao.png"),
                         {.at = m_pContents->at(0.5f, kSignInRow), .scale = 0.7f});
    } else {
        uiAddButton(m_pContents, TranslateUI(Text::SignIn), 0.5f, kSignInRow, {this, &GiftSign::callGetSign},
                    ButtonSize::LLL, ButtonRank::Main);
    }
}

void GiftSign::addSums(const Gift& progress) {
    const int signedIn = progress.getSginDate() - (isSignedIn(progress) ? 0 : 1);
    addGiftStage(m_pContents, "vista/gifts_morning.png", formatStr(TranslateUI(Text::DaysSignedIn), signedIn),
                 TranslateUI(Text::AboutSignIn));
}

void GiftSign::addGains(int day, const Rewards& gains) {
    const TextStyle style{
        .font = "Title", .size = 26, .color = kOnCloth.caption, .maxWidth = 0.9f * m_pPanel->getWidth()};
    m_pContents->add(Label::create(formatStr(TranslateUI(Text::DayBrings), day), style),
                     {.at = m_pContents->at(0.5f, kTodayRow)});
    uiAddNamedRewards(m_pContents, gains, 0.5f, kRewardsRow, kOnBoard.value);
}

void GiftSign::addDay(const BaseGiftSgin& day, const Gift& progress) {
    const int ahead = day.getDate() - progress.getSginDate();
    const bool isDone = ahead < 0 || (ahead == 0 && isSignedIn(progress));
    const bool isToday = ahead == 0;
    const int index = day.getDate() - 1;
    const Rewards gains = listGains(day, ahead);
    if (isToday) addGains(day.getDate(), gains);
    const Span span = getSpan(day.getDate(), progress.getSginDate());
    const float height = isToday ? 1 : ahead < 0 ? kOfPast : 0.94f;
    const Size size{span.width * m_pPanel->getWidth(), height * kTileHeight * m_pPanel->getHeight()};
    Node* tile = m_pContents->add(
        NineSlice::create(isToday ? "vista/row_mine.png" : "SecondUIIcon/danchukuangliebiao.png", size),
        {.at = m_pPanel->at(span.left + span.width / 2, kTilesRow)});
    if (tile == nullptr) return;
    const float room = 0.86f * size.width;
    tile->add(
        Label::create(TranslateUI(Text::FirstSignInDay + index), {.font = "Title",
                                                                  .size = isToday ? 28.0f : 23.0f,
                                                                  .color = isDone ? kOnPanel.value : kOnPanel.caption,
                                                                  .maxWidth = room}),
        {.at = tile->at(0.5f, 0.875f)});
    // What is in today's gift stands below.
    const bool isWaiting = isToday && !isDone;
    Node* prize = tile->add(Node::create(), {.at = tile->at(0.5f, isWaiting ? 0.42f : 0.49f), .anchor = {0.5f, 0.5f}});
    const float side = std::min((isWaiting ? 0.86f : 0.75f) * size.width, (isWaiting ? 0.58f : 0.48f) * size.height);
    prize->setContentSize({side, side});
    if (const Ref<Sprite> picture =
            isWaiting ? Sprite::create("emblem/gift.png") : createRewardPicture(gains.front())) {
        picture->setGrey(isDone);
        prize->add(picture, {.at = prize->at(0.5f, 0.5f), .scale = prize->getWidth() / picture->getWidth()});
    }
    // The last day is the finest.
    if (const Ref<Sprite> frame = Sprite::create("SpecialUI/kuang.png"); day.getDate() == kSignInDays)
        prize->add(frame,
                   {.at = prize->at(0.5f, 0.5f), .z = 1, .scale = 1.16f * prize->getWidth() / frame->getWidth()});
    if (!isWaiting) {
        tile->add(Label::create(num2str(gains.front().amount),
                                {.size = isToday ? 30.0f : 25.0f, .color = kOnPanel.value, .maxWidth = room}),
                  {.at = tile->at(0.5f, 0.15f)});
    }
    if (isDone) tile->setColor(kPast);
    markPrize(prize, isDone ? TargetState::Done : isToday ? TargetState::Ready : TargetState::Locked, isToday);
}

void GiftSign::callGetSign() {
    signIn(RoleInfoMgr::sharedInstance()->getGiftInfo(), {this, &GiftSign::respGetSignAward});
}

void GiftSign::respGetSignAward(int status, const Rewards& rewards) {
    if (status != iSUCCESS) return alertRespInfo(status);
    tellOfRewards(rewards);
    refresh();
}
