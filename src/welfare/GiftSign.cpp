/*
 * Draws the days of the sign-in calendar with today's gains below them, and lets the player sign
 * in. refresh() throws away m_pContents and builds it anew from the shared progress, while window
 * and parcel stay for the life of the page. The button leads through callGetSign() to
 * respGetSignAward(), which shows the rewards flying and draws the page again. The progress event
 * ends in the same refresh().
 */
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
#include "uikit/boxes/RewardFlight.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/RewardIcon.h"
#include "welfare/GiftBand.h"
#include "welfare/PrizeMarks.h"

namespace {

// Of the panel.
constexpr float kDaysLeft = 0.03f;
// Centres the row: 0.03 is left over on both sides.
constexpr float kDaysWidth = 0.94f;
constexpr float kDaysRow = 0.712f;
// With seven days a step is 0.94 / 7, about 0.134, so this width leaves a narrow gap between
// neighbours.
constexpr Size kDaySize{0.128f, 0.142f};
constexpr float kTodayRow = 0.292f;
constexpr float kRewardsRow = 0.205f;
constexpr float kSignInRow = 0.046f;
/// In the pixels of its scene, from the middle.
constexpr float kParcelUp = -25;
const auto kDiamonds = Reward{RsType::Diamond}.what;

bool isSignedIn(const Gift& progress) {
    return progress.getSginProcess() == static_cast<int>(GiftStatus::Got);
}

/// All that a day brings. Diamonds come first where there are any, then what there is most of.
Rewards listGains(const BaseGiftSgin& day, int daysAhead) {
    Rewards gains = getSignInRewards(day);
    std::erase_if(gains, [](const Reward& gain) { return !isThere(gain); });
    // Compares pairs from the greatest down, and true counts as more than false. 500 of one thing,
    // 20 diamonds and 3 of another become 20 diamonds, 500, 3.
    std::ranges::sort(gains, std::greater(), [](const Reward& gain) {
        return std::pair{gain.what == kDiamonds, gain.amount};
    });
    // Added after sorting, so that it stays last however large it is. It also means that the list
    // is never empty, on which addDay() relies when it takes the front. The days ahead are
    // negative for past days: 10 open days and -2 ask for day 8.
    gains.push_back({RsType::Experience, getSignInExperience(getServiceOpenDays() + daysAhead)});
    return gains;
}

}  // namespace

bool GiftSign::init() {
    if (!Layer::init()) return false;
    m_pPanel = uiAddSceneWindow(this, TranslateUI(Text::SignInTitle), "vista/gifts_morning.png");
    // Hangs on the panel and not in the contents, so that it outlives each refresh and rewards can
    // still fly from it.
    m_pParcel = addPresent(m_pPanel, kParcel, kParcelUp);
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
    // As large as the panel, since addDay() takes places from the panel for children of this node.
    m_pContents->setContentSize(m_pPanel->getContentSize());
    addSums(*progress);
    for (const Ref<BaseGiftSgin>& day : days) {
        // Rows beyond the days of the calendar would run out of the panel on the right.
        if (day->getDate() <= kSignInDays) addDay(*day, *progress);
    }
    openPresent(m_pParcel, kParcel, isSignedIn(*progress));
    // No button once today is taken, so a day cannot be signed for twice from here.
    if (isSignedIn(*progress)) return;
    uiAddButton(m_pContents, TranslateUI(Text::SignIn), 0.5f, kSignInRow, {this, &GiftSign::callGetSign},
                ButtonSize::LLL, ButtonRank::Main);
}

void GiftSign::addSums(const Gift& progress) {
    addGiftBand(m_pContents, formatStr(TranslateUI(Text::DaysSignedIn), progress.getSginDate()),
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
    // With the progress at day 3, day 2 is done and day 4 is not; day 3 itself is done only after
    // signing in.
    const bool isDone = ahead < 0 || (ahead == 0 && isSignedIn(progress));
    const bool isToday = ahead == 0;
    // Dates begin at 1, places and texts at 0.
    const int index = day.getDate() - 1;
    const Rewards gains = listGains(day, ahead);
    if (isToday) addGains(day.getDate(), gains);
    const float step = kDaysWidth / kSignInDays;
    const Size size{kDaySize.width * m_pPanel->getWidth(), kDaySize.height * m_pPanel->getHeight()};
    // The middle of the day's step. With seven days the fourth stands at 0.03 + 3.5 * 0.134, the
    // middle of the panel.
    Node* column = m_pContents->add(
        Node::create(),
        {.at = m_pPanel->at(kDaysLeft + (static_cast<float>(index) + 0.5f) * step, kDaysRow), .anchor = {0.5f, 0.5f}});
    column->setContentSize(size);
    // Only today lies in the light.
    if (isToday) column->add(NineSlice::create("vista/row_mine.png", size), {.at = column->at(0.5f, 0.5f)});
    const ValueLook& look = isToday ? kOnPanel : kOnBoard;
    const float room = 0.9f * size.width;
    // Needs the names of the days to follow each other in Text, in the order of the calendar.
    column->add(Label::create(TranslateUI(Text::FirstSignInDay + index),
                              {.font = "Title", .size = 24, .color = look.caption, .maxWidth = room}),
                {.at = column->at(0.5f, 0.86f)});
    Node* prize = column->add(Node::create(), {.at = column->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    const float side = 0.84f * size.width;
    prize->setContentSize({side, side});
    // What today brings is all told below.
    if (const Ref<Sprite> picture = isToday ? Sprite::create("emblem/gift.png") : createRewardPicture(gains.front())) {
        picture->setGrey(isDone);
        // Fitted by width alone, so a picture higher than wide reaches beyond the square.
        prize->add(picture, {.at = prize->at(0.5f, 0.5f), .scale = side / picture->getWidth()});
    }
    column->add(Label::create(isToday ? TranslateUI(Text::GiftOfToday) : num2str(gains.front().amount),
                              {.font = "Title", .size = 25, .color = look.value, .maxWidth = room}),
                {.at = column->at(0.5f, 0.13f)});
    if (isDone) markPrize(prize, TargetState::Done);
}

void GiftSign::callGetSign() {
    signIn(RoleInfoMgr::sharedInstance()->getGiftInfo(), {this, &GiftSign::respGetSignAward});
}

void GiftSign::respGetSignAward(int status, const Rewards& rewards) {
    // A failed answer leaves the page as it is, with its button for another try.
    if (status != iSUCCESS) return alertRespInfo(status);
    showFlight(rewards, {.present = kParcel, .stand = m_pParcel});
    refresh();
}
