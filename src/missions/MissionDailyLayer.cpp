/*
 * Lists the day's missions and lets the player claim them singly or in a row, or finish the open
 * ones for diamonds. DailyMissions keeps the list; initScrollView takes it over, puts the finished
 * missions first and brings rows, button and progress up to date, so it follows each change.
 * checkDay looks every second whether a new day has begun and then asks for a new list.
 * m_bIsAsking and m_bApplyClick hold back a second request while one is under way, and
 * m_bClaimsAll and m_bFinishesAll remember what goes on after an answer.
 */
#include "missions/MissionDailyLayer.h"

#include <algorithm>

#include "base/BMClock.h"
#include "base/Format.h"
#include "base/TimeText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseVip.h"
#include "localdb/rows/MissionDailyCfg.h"
#include "missions/MissionLinks.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/guide/DailyMissions.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/boxes/Toast.h"
#include "uikit/boxes/Turns.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/prizes/PriceButton.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kPriceOfOne = 10;
/// The server's day may begin a little later than the client thinks.
constexpr int64_t kLateMillis = 2000;

// In pixels: the line above the list, and the foot of the page.
constexpr float kHeadHeight = 44;
constexpr float kFootHeight = 116;
constexpr float kPageLeft = 0.04f;
constexpr float kTakeAllX = 0.755f;
/// What costs diamonds never stands where something was free.
constexpr float kFinishAllX = 0.245f;
constexpr float kAboutRoom = 0.43f;

constexpr float kRowWidth = 0.985f;
constexpr int kRowsInSight = 5;
// Of a row.
constexpr float kTaskLeft = 0.415f;
/// Of what is told above the rows.
constexpr float kRewardsLeft = 0.215f;
constexpr float kRewardsWord = 0.18f;
constexpr float kStatusLeft = 0.77f;
constexpr float kTaskRoom = 0.335f;
constexpr float kTaskHeight = 0.65f;
constexpr float kRewardsHeight = 0.23f;
constexpr float kRewardTextSize = 25;
/// Of experience and coins: in a row, and behind the word above all rows.
struct RewardPlaces {
    float experience;
    float coins;
};
constexpr RewardPlaces kInRow{0.505f, 0.69f};
constexpr RewardPlaces kBehindWord{0.092f, 0.262f};
constexpr float kState = 0.87f;

/// Who does it, on its left side, in the colours of the player's house; of tasks without such a picture, where.
Ref<Sprite> createPicture(int task, int link) {
    // The picture for the player's house is tried first; where it is missing, the one of the place
    // behind the link takes over.
    const auto* shape = BMLayout::choose<const char*>("", "high_", "low_");
    if (const Ref<Sprite> people =
            Sprite::create(formatStr("vista/%stask_%d_%d.png", shape, task, static_cast<int>(getMyHouse()))))
        return people;
    return Sprite::create(getMissionVista(link, BMLayout::choose<const char*>("thin_", "low_", "thin_")));
}

int64_t getToday() {
    // The new day counts only two seconds after it began, so that the list isn't asked for while
    // the server may still be in the old one.
    return getGameDay(getMillisServer() - kLateMillis);
}

void addRewards(Node& row, const Mission& mission, float height, const RewardPlaces& places) {
    const auto add = [&](RsType type, int amount, float x) {
        row.add(ResTagLayer::create(type, amount, kRewardTextSize, true), {.at = row.at(x, height)})
            ->setColor(kOnPanel.value);
    };
    add(RsType::Experience, mission.getExperience(), places.experience);
    add(RsType::Coin, mission.getCoin(), places.coins);
}

bool isFinished(const Ref<Mission>& mission) {
    return mission->getStatus() == MissionStatus::Finished;
}

bool mayFinishAll() {
    const BaseVip* vip = getMyBaseVip();
    // Without a VIP row it is not allowed.
    return vip != nullptr && vip->getAutoDailyMission();
}

}  // namespace

bool MissionDailyLayer::init(Size size) {
    if (!Layer::init()) return false;
    setContentSize(size);
    // Turns pixels into a share of the page's height, so the size must be set before.
    const auto up = [this](float pixels) { return BMLayout::toUnits(pixels) / getHeight(); };
    Node* board = add(Node::create(), {.at = at(0, up(kFootHeight))});
    board->setContentSize({size.width, (1 - up(kFootHeight + kHeadHeight)) * size.height});
    m_pList = RowList::addTo(board, {.hasBar = false,
                                     .fill = {this, &MissionDailyLayer::createItem},
                                     .height = [board](int) { return board->getHeight() / kRowsInSight; },
                                     .below = 0,
                                     .nothing = {.vista = "handshake"}});
    // Above those who celebrate it.
    m_pNothing =
        add(Label::create("", {.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = 0.94f * size.width}),
            {.at = at(0.5f, 1 - up(kHeadHeight))});
    const float head = 1 - up(kHeadHeight / 2);
    m_pRewardsWord = uiAddLbl(this, TranslateUI(Text::DailyRewardsColumn), kRewardsLeft, head, kOnPanel.caption);
    m_pRewardsWord->setMaxWidth(kRewardsWord * size.width);
    // Behind that word, those that all missions have.
    m_pRewards = add(Node::create(),
                     {.at = {m_pRewardsWord->getBoundingBox().right(), size.height - BMLayout::toUnits(kHeadHeight)}});
    // As wide as the page, though it begins behind the word: the places in kBehindWord are thus
    // shares of the page's width.
    m_pRewards->setContentSize({size.width, BMLayout::toUnits(kHeadHeight)});
    m_pProgress = add(Node::create());
    m_pProgress->setContentSize(size);
    uiAddLbl(m_pProgress, TranslateUI(Text::DailyMissionColumn), kPageLeft, head, kOnPanel.value)->setFont("Title", 26);
    m_pStatus = uiAddValue(m_pProgress, TranslateUI(Text::DailyStatusColumn), "", kStatusLeft, head, kOnPanel);
    m_pAbout =
        add(Label::create(
                TranslateUI(Text::AboutDailyMissions),
                {.size = 23, .color = kOnPanel.caption, .box = {kAboutRoom * size.width, 0}, .align = Align::Left}),
            {.at = at(kPageLeft, up(kFootHeight / 2)), .anchor = {0, 0.5f}});
    m_pFinishAll = uiAddButton(this, TranslateUI(Text::FinishAll), kFinishAllX, up(kFootHeight / 2),
                               {this, &MissionDailyLayer::callAll}, ButtonSize::LLL);
    const auto& kept = DailyMissions::sharedInstance()->getDaliyMission();
    // The day of the list that is kept, so that checkDay asks for a new one only if this one is
    // older.
    if (!kept.empty()) m_lDay = getGameDay(kept.front()->getLastTime());
    initScrollView();
    checkDay(0);
    schedule({this, &MissionDailyLayer::checkDay}, {.every = 1});
    observe(this, "event_mission_is_finish", &MissionDailyLayer::initScrollView);
    // The session asks, too, and keeps the list once everybody has heard of it.
    observe(this, "event_get_mission_list", [this] {
        scheduleOnce({this, [this] { respDailyMission(iSUCCESS); }}, 0);
    });
    return true;
}

void MissionDailyLayer::checkDay(float /*seconds*/) {
    // Also the way to try again: as long as m_lDay isn't moved on, this asks once more within a
    // second of the last answer.
    if (m_lDay < getToday()) reqDailyMission();
}

void MissionDailyLayer::reqDailyMission() {
    // Called every second while the day is out of date, so a request under way must keep out the
    // next.
    if (std::exchange(m_bIsAsking, true)) return;
    RoleInfoMgr::sharedInstance()->reqDailyMission({this, &MissionDailyLayer::respDailyMission});
}

void MissionDailyLayer::respDailyMission(int status) {
    // Cleared before initScrollView, which shows no word about an empty list while one is still
    // awaited.
    m_bIsAsking = false;
    alertRespInfo(status);
    // After a refusal the player asks again by opening the page.
    if (status != kUnanswered) m_lDay = getToday();
    initScrollView();
    // The player wanted to finish all when the day changed; with the new list he is offered that
    // again, at its price.
    if (std::exchange(m_bFinishesAll, false) && status == iSUCCESS) callOneKeyFinish();
}

void MissionDailyLayer::initScrollView() {
    m_vecMissions = DailyMissions::sharedInstance()->getDaliyMission();
    // The finished ones come first, and either group keeps its order. Claiming in a row relies on
    // it: if the front one isn't finished, none is. It must happen before the reload, as
    // createItem takes its mission by index.
    std::ranges::stable_partition(m_vecMissions, isFinished);
    m_pList->reload(static_cast<int>(m_vecMissions.size()));
    showCommonRewards();
    const bool isEmpty = m_vecMissions.empty();
    const bool isDone = DailyMissions::sharedInstance()->getAllDone();
    m_pNothing->setText(!isEmpty || m_bIsAsking
                            ? ""
                            : TranslateUI(isDone ? Text::DailyMissionsAllDone : Text::DailyMissionsNeedAlliance));
    m_pFinishAll->setVisible(!isEmpty);
    const int64_t price = getPriceOfAll();
    const bool areReady = canTakeAll();
    // The button changes sides with its meaning: at 0.755 it takes rewards, at 0.245 it costs
    // diamonds. The text moves to the side that is free, in the second case to 1 - 0.04 - 0.43 =
    // 0.53.
    m_pFinishAll->setPositionX((areReady ? kTakeAllX : kFinishAllX) * getWidth());
    m_pAbout->setPositionX((areReady || isEmpty ? kPageLeft : 1 - kPageLeft - kAboutRoom) * getWidth());
    setRank(m_pFinishAll, areReady ? ButtonRank::Main : ButtonRank::Act, ButtonSize::LLL);
    setPricedCaption(m_pFinishAll, TranslateUI(areReady ? Text::TakeAll : Text::FinishAll), RsType::Diamond,
                     areReady ? 0 : price, getMyRole()->getMoney() >= price);
    // Pale where VIP doesn't allow it; callOneKeyFinish checks that again and tells him so.
    if (!isEmpty) setPale(*m_pFinishAll, !areReady && !mayFinishAll());
    const Ref<MissionDailyCfg> last = isEmpty ? nullptr : rowsOf<MissionDailyCfg>().find(m_vecMissions.back()->getId());
    m_pProgress->setVisible(last != nullptr);
    if (last == nullptr) return;
    const auto open = std::ssize(m_vecMissions) - std::ranges::count_if(m_vecMissions, isFinished);
    // The row's getType serves as the number of the whole day, from which the open ones are taken:
    // with 10 and 3 open it shows 7 of 10. Finished missions count as done even before they are
    // claimed.
    m_pStatus->setText(formatStr(TranslateUI(Text::DailyProgress), last->getType() - open, last->getType()));
}

bool MissionDailyLayer::haveSameRewards() const {
    // For an empty list this is true without a look at the front one.
    return std::ranges::all_of(m_vecMissions, [this](const Ref<Mission>& one) {
        const Mission& first = *m_vecMissions.front();
        return one->getExperience() == first.getExperience() && one->getCoin() == first.getCoin();
    });
}

void MissionDailyLayer::showCommonRewards() {
    // An empty list has no front mission to take the rewards from, though haveSameRewards is true
    // for it.
    const bool areCommon = !m_vecMissions.empty() && haveSameRewards();
    m_pRewardsWord->setVisible(areCommon);
    // Runs at each refresh, so the former rewards must go first.
    m_pRewards->removeAll();
    if (areCommon) addRewards(*m_pRewards, *m_vecMissions.front(), 0.5f, kBehindWord);
}

void MissionDailyLayer::createItem(TableCell* row, int index) {
    const Ref<Mission>& mission = m_vecMissions[static_cast<size_t>(index)];
    const Ref<MissionDailyCfg> task = rowsOf<MissionDailyCfg>().find(mission->getId());
    const int link = getDailyLink(mission->getId());
    row->add(createPicture(mission->getId(), link), {.at = row->at(0.5f, 0.5f), .width = kRowWidth * row->getWidth()});
    // Equal rewards stand once above the list; then the task has the row to itself, larger and in
    // the middle.
    const bool isAlone = haveSameRewards();
    const TextStyle style{.font = "Title",
                          .size = isAlone ? 29.0f : 27.0f,
                          .color = kOnPanel.value,
                          .box = {kTaskRoom * row->getWidth(), 0},
                          .align = Align::Left};
    row->add(Label::create(task != nullptr ? task->getDesc() : "", style),
             {.at = row->at(kTaskLeft, isAlone ? 0.5f : kTaskHeight), .anchor = {0, 0.5f}});
    if (!isAlone) addRewards(*row, *mission, kRewardsHeight, kInRow);
    if (isFinished(mission)) {
        // The button keeps the mission itself and not its index, since the list may be sorted anew
        // before he clicks.
        uiAddButton(row, TranslateUI(Text::ClaimDaily), kState, 0.5f,
                    {this, [=, this] { callGetDailyReward(mission); }}, ButtonSize::M, ButtonRank::Main);
    } else if (link != 0) {
        uiAddButton(row, TranslateUI(Text::Go), kState, 0.5f, {this, [link] { visitMissionPlace(link); }});
    }
}

void MissionDailyLayer::callGetDailyReward(const Ref<Mission>& mission) {
    if (!std::exchange(m_bApplyClick, false)) return;
    // One node stands for the whole series of claims: the first claim adds it, and showGains takes
    // it away at the end.
    if (m_pClaim == nullptr) tell(Rank::Reward, m_pClaim = add(Node::create()));
    const auto answered = [=, this](int status) {
        // Set before anything else, because the next claim of a series starts within this answer
        // and would be turned away at the top.
        m_bApplyClick = true;
        if (status == iSUCCESS) {
            m_iCoins += mission->getCoin();
            m_iExperience += mission->getExperience();
            // The last one may not have been the last of the day.
            if (DailyMissions::sharedInstance()->getDaliyMission().empty()) reqDailyMission();
            initScrollView();
            // After the refresh a finished mission can only be in front. If there is none, the
            // series ends and the gains are shown together.
            m_bClaimsAll = m_bClaimsAll && !m_vecMissions.empty() && isFinished(m_vecMissions.front());
            m_bClaimsAll ? callGetDailyReward(m_vecMissions.front()) : showGains();
            return;
        }
        // A failure ends the series, but what was claimed before it is still shown. If the server
        // did answer, the list is asked for anew, as it may differ from this one.
        m_bClaimsAll = false;
        showGains();
        alertRespInfo(status);
        if (status != kUnanswered) reqDailyMission();
    };
    RoleInfoMgr::sharedInstance()->reqDailyReward(mission->getId(), {this, answered});
}

void MissionDailyLayer::showGains() {
    // Both sums go back to 0, so that the next claims begin to count afresh.
    showFlight({{RsType::Coin, std::exchange(m_iCoins, 0)}, {RsType::Experience, std::exchange(m_iExperience, 0)}});
    remove(std::exchange(m_pClaim, nullptr));
}

void MissionDailyLayer::callAll() {
    m_bClaimsAll = canTakeAll();
    m_bClaimsAll ? callGetDailyReward(m_vecMissions.front()) : callOneKeyFinish();
}

void MissionDailyLayer::callOneKeyFinish() {
    if (!mayFinishAll()) return showWarning(TranslateUI(Text::FinishAllNeedsVip));
    const int64_t price = getPriceOfAll();
    // No mission is open any more, which can turn out when he is asked anew after a change.
    if (price == 0) return showWarning(TranslateUI(Text::DailyMissionsFinished));
    offerDiamonds({.price = price, .after = TranslateUI(Text::GoOnQuestion), .reason = TranslateUI(Text::FinishingAll)},
                  {this, [this, price] { reqOneKeyFinish(price); }});
}

bool MissionDailyLayer::canTakeAll() const {
    const auto ready = std::ranges::count_if(m_vecMissions, isFinished);
    // A single finished mission beside open ones is left to the button in its row: with 1 finished
    // and 4 open this is false, and the button below offers to finish all for 40. With 2 finished,
    // or with 1 and none open, it takes the rewards.
    return ready > 1 || (ready > 0 && getPriceOfAll() == 0);
}

int64_t MissionDailyLayer::getPriceOfAll() const {
    // Only open missions cost something: of 5 with 2 finished, 3 * 10 = 30.
    return kPriceOfOne * (std::ssize(m_vecMissions) - std::ranges::count_if(m_vecMissions, isFinished));
}

void MissionDailyLayer::reqOneKeyFinish(int64_t price) {
    // Since he was asked another day may have begun, or a mission have ended: then he is asked anew.
    if (m_lDay < getGameDay(getMillisServer())) {
        m_bFinishesAll = true;
        return reqDailyMission();
    }
    // He agreed to the old price only, so another one needs another question.
    if (price != getPriceOfAll()) return callOneKeyFinish();
    const auto answered = [this](int status) {
        alertRespInfo(status);
        initScrollView();
        checkDay(0);
    };
    RoleInfoMgr::sharedInstance()->reqFinishAll({this, answered});
}
