/*
 * Asks the server for the week's ranking, turns the answer into bands of ranks sorted from the
 * best down, and draws a row for each band. The player's rank, the end time and the waiting reward
 * are stored first, because the rows and the claim button are worked out from them. A successful
 * claim clears the waiting flag and works out the button again, without another request. Both
 * looks share this path; they differ in layout, in texts and in whether the countdown may stand
 * beside the claim button.
 */
#include "activities/ActivityMeiZhouPaiHang.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/WeekRanking.h"
#include "model/shop/Awards.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

constexpr size_t kRewardSlots = 3;
constexpr size_t kMostBands = 200;

/// What a rank wins, as far as a row has room for it.
Rewards readBandRewards(const getWeekRanking::RankingAwardInfo& band) {
    // Souls and exploit go in first, so the cut to three slots drops other awards before them.
    // Entries without content are erased before the cut and take up no slot.
    Rewards rewards = {{RsType::Soul, band.soulpiecenum()}, {RsType::Exploit, band.exploit()}};
    std::ranges::copy(readAwards(band), std::back_inserter(rewards));
    std::erase_if(rewards, [](const Reward& reward) { return !isThere(reward); });
    if (rewards.size() > kRewardSlots) rewards.resize(kRewardSlots);
    return rewards;
}

/// What lies in the parcel beside other things is told by its name.
std::string describeWeekReward(const Rewards& rewards) {
    // Only a lone resource gets a heading. Two rewards, or a single one that is no resource, give
    // an empty string.
    const auto* resource = rewards.size() == 1 ? std::get_if<RsType>(&rewards.front().what) : nullptr;
    if (resource == nullptr) return "";
    return formatStr(TranslateUI(*resource == RsType::Soul ? Text::YouReceivedSouls : Text::YouReceivedExploit),
                     rewards.front().amount);
}

}  // namespace

bool ActivityMeiZhouPaiHang::init(Look look) {
    m_eLook = look;
    if (look == Look::Prizes) {
        if (!ActivityCSUILayer::init("cstudioui/activity_dfzc.json", Text::PeakOfTheRealm)) return false;
        setMarkup(getRootLayout(), "act_desc", TranslateUI(Text::AboutRankingOfBest));
    } else {
        if (!ActivityCSUILayer::init("cstudioui/activity_mzph.json", Text::WeeklyRanking)) return false;
        setText(getRootLayout(), "label_t1", TranslateUI(Text::AboutWeeklyRanking));
    }
    setText(getRootLayout(), "timelabel2", TranslateUI(Text::ActivityEndsIn));
    setText(getRootLayout(), "getReward", TranslateUI(Text::ClaimReward));
    setText(getRootLayout(), "lastWeek", TranslateUI(Text::LastWeeksPrize));
    onTap(getRootLayout(), "getReward", {this, &ActivityMeiZhouPaiHang::callClaim});
    return true;
}

void ActivityMeiZhouPaiHang::reqGetInfo() {
    request(this, "getWeekRanking", {getMyRoleId()}, &ActivityMeiZhouPaiHang::respGetRankList);
}

void ActivityMeiZhouPaiHang::respGetRankList(const getWeekRanking& week) {
    if (week.operatestatus() != iSUCCESS) return alertRespInfo(week.operatestatus());
    // The time left is cut to whole seconds and added to the server's clock: 5400 ms left count as
    // 5000.
    m_lEndMillis = getMillisServer() + week.countdowntime() / 1000 * 1000;
    m_bWaits = week.status() == 1;
    m_iRank = week.nowrankingnum();
    readBands(week);
    initRankList();
    setGetRewardBtnState();
}

void ActivityMeiZhouPaiHang::readBands(const getWeekRanking& week) {
    m_vecBands.clear();
    for (const auto& told : week.rankingawardinfo()) {
        // "4-10" gives 4 and 10. A lone "7" has the same piece at front and back, so both ends
        // become 7, and "5-5" is shortened to "5".
        const std::vector<std::string> ends = splitStr(told.ranking(), "-");
        WeekRankItem band{.ranking = told.ranking(), .rewards = readBandRewards(told)};
        if (!ends.empty()) {
            band.rank = static_cast<int>(string2int64(ends.front()));
            band.lastRank = static_cast<int>(string2int64(ends.back()));
            if (band.rank == band.lastRank) band.ranking = ends.front();
        }
        m_vecBands.push_back(std::move(band));
    }
    // canClaim takes the last band's end for the lowest rank with a reward, so the order matters
    // beyond the display.
    std::ranges::stable_sort(m_vecBands, {}, &WeekRankItem::rank);
}

void ActivityMeiZhouPaiHang::initRankList() {
    setText(getRootLayout(), "myRank",
            m_iRank == 0 ? TranslateUI(Text::NoRankOfWeek) : formatStr(TranslateUI(Text::MyRankOfWeek), m_iRank));
    auto* list = findWidget<ScrollWidget>(getRootLayout(), "shiliList");
    if (list == nullptr) return;
    list->removeAll();
    // Bands past the limit get no row, but they stay in the list and still count in canClaim.
    for (size_t i = 0; i < std::min(m_vecBands.size(), kMostBands); ++i) addRow(m_vecBands[i]);
    list->showPercent(0);
}

void ActivityMeiZhouPaiHang::addRow(const WeekRankItem& band) {
    auto* list = findWidget<ScrollWidget>(getRootLayout(), "shiliList");
    // Where the layout has a larger one, it shows the first.
    const Widget* first = band.rank == 1 ? getRootLayout().find("listFirst") : nullptr;
    const Widget* pattern = first != nullptr ? first : findWidget(getRootLayout(), "listItem");
    if (list == nullptr || pattern == nullptr) return;
    Widget* row = addCopy(*list, *pattern);
    setText(*row, "rank", band.ranking);
    // Medals go to single ranks only, so a band "1-3" keeps its text. The picture's name relies on
    // readBands having shortened the ranking to one number: rank 2 gives icon_paiming02.png.
    const bool hasMedal = band.rank == band.lastRank && band.rank >= 1 && band.rank <= 3;
    setShown(*row, "rank", !hasMedal);
    setShown(*row, "medal", hasMedal);
    if (hasMedal) setPicture(*row, "medal", "SecondUIIcon/icon_paiming0" + band.ranking + ".png");
    const bool isMine = m_iRank >= band.rank && m_iRank <= band.lastRank;
    setShown(*row, "mine", isMine);
    setShown(*row, "you_lb", isMine);
    setText(*row, "you_lb", TranslateUI(Text::You));
    for (size_t i = 0; i < band.rewards.size(); ++i) {
        const Reward& reward = band.rewards[i];
        const std::string slot = std::to_string(i + 1);
        showReward(*row, reward, {"img" + slot, "count" + slot});
        if (Widget* prize = findWidget(*row, "img" + slot)) {
            // The tile is made for an amount of 1, as the real amount stands in the count label.
            // It is scaled to the slot's width: a tile of 120 in a slot of 60 gets 0.5.
            const Ref<RewardIcon> tile = RewardIcon::create({reward.what, 1});
            prize->add(tile, {.at = prize->at(0.5f, 0.5f), .scale = prize->getWidth() / tile->getWidth()});
        }
        setText(*row, "count" + slot, formatStr("× %d", reward.amount));
    }
}

bool ActivityMeiZhouPaiHang::canClaim() const {
    // With bands "1", "2-3" and "4-10", rank 10 may claim and rank 11 may not. The check for an
    // empty list has to come before back().
    return m_bWaits && m_iRank != 0 && !m_vecBands.empty() && m_iRank <= m_vecBands.back().lastRank;
}

void ActivityMeiZhouPaiHang::setGetRewardBtnState() {
    setShown(getRootLayout(), "getReward", canClaim());
    setShown(getRootLayout(), "lastWeek", canClaim());
    // The label is hidden and the old countdown stopped first; updateTime shows the label again if
    // a new countdown starts. As a list, the panel has room for the time only while nothing can be
    // claimed.
    setShown(getRootLayout(), "timelabel", false);
    stopCountDown();
    const bool hasRoomForTime = m_eLook == Look::Prizes || !canClaim();
    if (hasRoomForTime && m_lEndMillis > getMillisServer()) {
        countDownTo(m_lEndMillis, {this, &ActivityMeiZhouPaiHang::updateTime});
    }
}

void ActivityMeiZhouPaiHang::updateTime(int64_t left) {
    setShown(getRootLayout(), "timelabel", left > 0);
    setText(getRootLayout(), "timelabel1", formatTimeLeft(left));
    putBehind(getRootLayout(), "timelabel1", "timelabel2");
}

void ActivityMeiZhouPaiHang::callClaim() {
    beginClaim();
    claimWeekRanking({this, &ActivityMeiZhouPaiHang::respGetRankReward});
}

void ActivityMeiZhouPaiHang::respGetRankReward(int status, const Rewards& rewards) {
    // Ends what callClaim began, before the status is looked at, so a refused claim is ended too.
    endClaim(status);
    if (status != iSUCCESS) return alertRespInfo(status);
    showFlight(rewards, {.heading = describeWeekReward(rewards), .present = kParcel});
    m_bWaits = false;
    setGetRewardBtnState();
}
