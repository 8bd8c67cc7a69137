/*
 * Runs all panels in which the player reaches targets and claims their rewards; a row of
 * kTargetPanels sets each one apart. The answer to the row's question is kept as the offer, its
 * targets become cells, and a plain list of them goes to m_pTargets, which keeps the choice. Its
 * changed callback is show, which draws everything that depends on the choice, and its claim
 * callback sends the claim. Offer, cells and m_pTargets have to keep the same order, because one
 * index is used for all three.
 */
#include "activities/ActivityTargets.h"

#include <algorithm>
#include <cmath>

#include "activities/ActivityMainUILayer.h"
#include "activities/HeroCardWidgets.h"
#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/heroes/Hero.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "session/Responser.h"
#include "uikit/GameTerms.h"
#include "uikit/Recharge.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/people/HeroLook.h"

/// How a panel tells the time that is left.
enum class Countdown : uint8_t { None, InWords, OnClock };

/// What sets one of the panels apart.
struct TargetPanel {
    const char* name;
    const char* layout;
    // Its route also reads the status out of the answer, whose type differs from panel to panel.
    MessageName question;
    TargetActivity activity;
    bool waits = true;
    /// For whoever hasn't reached a target the button leads to the shop.
    bool needsRecharge = false;
    // It also decides what goes into the introduction: the period of the activity for None, the
    // chosen goal for the others.
    Countdown countdown = Countdown::None;
    /// The introduction says the same always. Others tell when the activity runs, or what the chosen target asks for.
    bool isPlain = false;
    Text title;
    Text introduction;
    /// How far the player is on the way to the chosen target.
    Text progress;
    /// There are several targets, of which the player chooses one.
    bool hasRow = true;
    /// Their names in the layout.
    const char* introductionHolder = "act_desc";
    const char* heroCard = "Panel_heroF_0";

    // The progress text doubles as the mark of the hero panels. Giving such a panel another text
    // would also change its cells and the way its progress is counted.
    bool wantsHeroes() const { return progress == Text::HeroesReached; }
};

namespace {

/// Of the last target, above the row's foot.
constexpr float kHighestStep = 62;
/// How large the nearest and the last target are, and the chosen one at least.
constexpr float kNearest = 0.66f;
constexpr float kLast = 1.12f;
constexpr float kChosen = 0.95f;

// The rows last as long as the program, so a panel may keep a pointer to its own. Fields have to
// be named in the order in which TargetPanel declares them.
constexpr TargetPanel kTargetPanels[] = {
    {.name = "ActivityLeiJiChongZhi",
     .layout = "cstudioui/activity_ljcz.json",
     .question = MessageName("getRechargeAwardsInfo"),
     .activity = TargetActivity::Recharge,
     .waits = false,
     .needsRecharge = true,
     .isPlain = true,
     .title = Text::DiamondRewards,
     .introduction = Text::AboutDiamondRewards,
     .progress = Text::DiamondsBought},
    {.name = "ActivityMeiZhouChongZhi",
     .layout = "cstudioui/activity_mzcz.json",
     .question = MessageName("getWeeklyRechargeActivity"),
     .activity = TargetActivity::WeeklyRecharge,
     .waits = false,
     .needsRecharge = true,
     .countdown = Countdown::InWords,
     .isPlain = true,
     .title = Text::WeeklyRewards,
     .introduction = Text::AboutWeeklyRewards,
     .progress = Text::DiamondsBought},
    {.name = "ActivityMeiRiChongZhi",
     .layout = "cstudioui/activity_mrcz.json",
     .question = MessageName("getDailyRechargeActivity"),
     .activity = TargetActivity::DailyRecharge,
     .needsRecharge = true,
     .countdown = Countdown::OnClock,
     .title = Text::OfferOfTheDay,
     .introduction = Text::AboutOfferOfTheDay,
     .progress = Text::DiamondsBought,
     .hasRow = false,
     .introductionHolder = "desc_lb",
     .heroCard = "Panel_heroF"},
    {.name = "ActivityLeiJiXiaoFei",
     .layout = "cstudioui/activity_ljxf.json",
     .question = MessageName("getMoneyConsumeActivity"),
     .activity = TargetActivity::Spending,
     .title = Text::SpendingRewards,
     .introduction = Text::AboutSpendingRewards,
     .progress = Text::DiamondsSpent},
    {.name = "ActivityShengXingHaoLi",
     .layout = "cstudioui/activity_sxhl.json",
     .question = MessageName("getHeroUpStar"),
     .activity = TargetActivity::RisingStars,
     .title = Text::RisingStars,
     .introduction = Text::AboutRisingStars,
     .progress = Text::HeroesReached},
    {.name = "ActivityYingXiongBiPing",
     .layout = "cstudioui/activity_yxbp.json",
     .question = MessageName("getHeroQuality"),
     .activity = TargetActivity::HeroQuality,
     .title = Text::HallOfHeroes,
     .introduction = Text::AboutHallOfHeroes,
     .progress = Text::HeroesReached},
};

/// So many heroes of the player are that good, or better.
int countHeroes(const HeroesWanted& wanted) {
    // Compares the last two digits of the hero's id, quality before stars. For quality 3 with 2
    // stars the least is 32: an id ending in 41 counts in spite of fewer stars, one ending in 31
    // doesn't.
    const int64_t least = int64_t{wanted.quality} * 10 + wanted.stars;
    const auto isGood = [least](const Ref<Hero>& hero) { return hero->getNewId() % 100 >= least; };
    return static_cast<int>(std::ranges::count_if(DataModel::sharedInstance()->getHeroArray(), isGood));
}

/// So much of what a target asks for is there.
struct Progress {
    int64_t reached = 0;
    int64_t wanted = 0;
};
Progress getProgress(const ActivityTarget& one, int64_t diamonds) {
    // Without heroes, the target's id is itself the number of diamonds wanted. With several wishes
    // for heroes, the last one counts.
    const Progress progress = one.heroes.empty() ? Progress{diamonds, one.target.id}
                                                 : Progress{countHeroes(one.heroes.back()), one.heroes.back().count};
    const bool isReached = one.target.state != TargetState::Locked;
    // A target that is no longer locked shows as full, even if fewer heroes are there now: 3 of 5
    // reads 5 of 5. A locked one never shows more than is wanted.
    return {isReached ? progress.wanted : std::min(progress.reached, progress.wanted), progress.wanted};
}

/// As many stars as are wanted, and how many heroes have to have them if it is more than one, in the middle.
void showGoal(Widget& cell, const HeroesWanted& wanted) {
    constexpr float kGap = 5;
    // The number of stars is passed where otherwise a hero's id stands, as only the star pictures
    // are taken from this look.
    const HeroLook look(wanted.stars);
    setText(cell, "goal_lb", wanted.count > 1 ? formatStr("× %d", wanted.count) : "");
    Widget* count = findWidget(cell, "goal_lb");
    const Widget* first = findWidget(cell, "star1");
    if (count == nullptr || first == nullptr) return;
    const float star = first->getWidth();
    const float stars = static_cast<float>(wanted.stars) * star;
    const float more = wanted.count > 1 ? kGap + count->getBoundingBox().width : 0;
    // Stars, gap and label are centred as one block. In a cell of 100 with three stars of 12 and a
    // label of 19, left is (100 - 36 - 24) / 2 = 20, so the label goes to 61. The text has to be
    // set before the label is measured.
    const float left = (cell.getWidth() - stars - more) / 2;
    count->setPositionX(left + stars + kGap);
    // Goes through all the stars of the layout, so that those beyond the wanted number are hidden.
    for (int i = 1; i <= HeroLook::kMostStars; ++i) {
        const std::string name = "star" + std::to_string(i);
        setPicture(cell, name, look.getStar(i));
        setShown(cell, name, i <= wanted.stars);
        if (Widget* one = findWidget(cell, name)) one->setPositionX(left + (static_cast<float>(i) - 0.5f) * star);
    }
}

/// Somebody of that quality stands for all of them: a hero of the player, or a face that he knows in no other colour.
int findExample(int quality) {
    constexpr int kFaces = 5;
    const auto& own = DataModel::sharedInstance()->getHeroArray();
    const auto known = std::ranges::find_if(
        own, [quality](const Ref<Hero>& hero) { return HeroLook(hero->getNewId()).quality == quality; });
    // The player's own hero comes first, whatever his picture.
    if (known != own.end()) return (*known)->getNewId();
    const auto isStranger = [&](const Ref<BaseHeroEx>& kind) {
        const HeroLook look(kind->getNewId());
        // Quality 3 takes only pictures such as 3, 8 or 13, so qualities with different remainders
        // can't end up with the same face. Pictures of the player's own heroes are left out in any
        // quality.
        return look.quality == quality && look.picture % kFaces == quality % kFaces &&
               std::ranges::none_of(
                   own, [&look](const Ref<Hero>& hero) { return HeroLook(hero->getNewId()).picture == look.picture; });
    };
    const auto& kinds = rowsOf<BaseHeroEx>().getRows();
    const auto stranger = std::ranges::find_if(kinds, isStranger);
    return stranger != kinds.end() ? (*stranger)->getNewId() : 0;
}

void showWanted(Widget& cell, const HeroesWanted& wanted) {
    // With no example, the cell keeps the picture of the reward that addCells put there.
    if (const int example = findExample(wanted.quality); example != 0) showRewardPicture(cell, {HeroReward{example}});
    setText(cell, "num_lb", getQualityWord(wanted.quality));
    if (Widget* word = findWidget(cell, "num_lb")) word->setColor(kOnBoard.ofQuality(wanted.quality));
    showGoal(cell, wanted);
}

/// When it begins or ends, with the time in a colour of its own; nothing where it always runs.
std::string describePeriod(const TargetOffer& offer) {
    if (offer.startTime == 0) return "";
    const int64_t now = getMillisServer();
    const bool hasBegun = offer.startTime <= now;
    // Counts towards the end once the activity has begun, and towards the start before. After the
    // end it stays at 0 and doesn't turn negative.
    const int64_t left = std::max<int64_t>((hasBegun ? offer.endTime : offer.startTime) - now, 0);
    // The text for the end is reached by adding 1, so it has to stay right behind ContestBeginsIn
    // in Text.
    return formatStr(TranslateUI(Text::ContestBeginsIn + (hasBegun ? 1 : 0)),
                     "<T fc='ffaa57'>" + getDuration(left / 1000) + "</T>");
}

/// Passes over the items before one of them, as far as the row reaches.
void lookAt(ScrollWidget& row, int index) {
    const Widget* item = row.getItem(index);
    // The part of the content that doesn't fit. With a content of 900 in a row of 500, an item at
    // 200 is reached at 50 percent. If everything fits, nothing is scrolled and nothing is divided
    // by zero.
    const float hidden = row.getContent()->getWidth() - row.getWidth();
    if (item != nullptr && hidden > 0) row.showPercent(100 * item->getBoundingBox().x / hidden);
}

// The index is a template argument, so each function knows its row without capturing anything. The
// rows are registered in the order of the table.
template <size_t... kIndex>
void registerAll(std::index_sequence<kIndex...> /*all*/) {
    (registerScreen(
         kTargetPanels[kIndex].name,
         [](const Ref<Object>& /*data*/) { return Ref<Layer>(ActivityTargets::create(kTargetPanels[kIndex])); }),
     ...);
}

}  // namespace

void registerTargetPanels() {
    // The count comes from the table, so a new row is registered without a change here.
    registerAll(std::make_index_sequence<std::size(kTargetPanels)>());
}

bool ActivityTargets::init(const TargetPanel& panel) {
    if (!ActivityCSUILayer::init(panel.layout, panel.title)) return false;
    // reqGetInfo and all the drawing read this row, so it has to be set before the first request.
    m_pPanel = &panel;
    // A plain introduction is written once, here; show writes the others anew whenever it runs.
    if (panel.isPlain) setMarkup(getRootLayout(), panel.introductionHolder, TranslateUI(panel.introduction));
    if (panel.countdown == Countdown::OnClock) setText(getRootLayout(), "desc2_lb", TranslateUI(Text::DayTimeLeft));
    m_pTargets = Targets::create({.claim = {this, &ActivityTargets::claim}, .changed = {this, &ActivityTargets::show}});
    onTap(getRootLayout(), "ok_btn", {this, &ActivityTargets::callButton});
    return true;
}

void ActivityTargets::reqGetInfo() {
    request(this, m_pPanel->question, {getMyRoleId()}, &ActivityTargets::respGetInfo, {.wait = m_pPanel->waits});
}

void ActivityTargets::respGetInfo(const args& reply) {
    const int status = m_pPanel->question.getRoute()->getStatus(reply);
    if (status != iSUCCESS) return alertRespInfo(status);
    m_oOffer = readTargetOffer(reply);
    // A new answer may bring a new period, so the button may show again.
    m_bIsOver = false;
    std::vector<Target> targets;
    for (const ActivityTarget& one : m_oOffer.targets) targets.push_back(one.target);
    // The cells are built before the targets are set and one is chosen, because the changed
    // callback leads to show, which draws the cells by index. The row can be scrolled to the
    // chosen cell only after that.
    if (m_pPanel->hasRow) addCells();
    m_pTargets->set(std::move(targets));
    m_pTargets->chooseBest();
    if (m_pRow != nullptr) lookAt(*m_pRow, m_pTargets->getChosen());
    startCountdown();
}

void ActivityTargets::addCells() {
    m_pRow = findWidget<ScrollWidget>(getRootLayout(), "mubiao_sv");
    const Widget* pattern = findWidget(getRootLayout(), "item_mb");
    if (m_pRow == nullptr || pattern == nullptr) return;
    // The panel can ask again after a recharge. Old cells left in the row would shift the indices
    // against the targets.
    m_pRow->removeAll();
    // The pointer lies outside the scrolled content, so it has to be placed again whenever the row
    // moves.
    m_pRow->setScrolled({this, [this](ScrollWidget*) { showPointer(); }});
    for (const ActivityTarget& one : m_oOffer.targets) {
        Widget* cell = addCopy(*m_pRow, *pattern);
        if (!one.target.rewards.empty()) showRewardPicture(*cell, one.target.rewards.front());
        // On hero panels the id is no amount to show; there showWanted writes the quality into
        // this label.
        if (!m_pPanel->wantsHeroes()) setText(*cell, "num_lb", std::to_string(one.target.id));
        setText(*cell, "ready_lb", TranslateUI(Text::RewardWaits));
        if (!one.heroes.empty()) showWanted(*cell, one.heroes.back());
        // The cell has just been added, so its index is the count less one. It is captured by
        // value, since the tap comes long after the loop.
        onTap(*cell, {this, [this, index = m_pRow->getItemCount() - 1] { m_pTargets->choose(index); }});
    }
    centerItems(*m_pRow);
}

void ActivityTargets::show() {
    const Target* chosen = m_pTargets->getChosenTarget();
    std::vector<int64_t> goals;
    for (const Target& target : m_pTargets->getAll()) goals.push_back(target.id);
    // showCell subtracts its index from this and keeps the rest between 0 and 1. A value of 2.4
    // fills the way of the first two cells, 0.4 of the third, and none after that.
    m_fWay = countSteps(goals, m_oOffer.diamonds);
    // Panels without a row leave m_pRow null and pass over the cells.
    for (int i = 0; m_pRow != nullptr && i < m_pRow->getItemCount(); ++i) showCell(i);
    showPointer();
    if (!m_pPanel->isPlain) {
        setMarkup(getRootLayout(), m_pPanel->introductionHolder, describeActivity(), {.verticalSpace = 6});
    }
    showProgress();
    // With nothing chosen, an empty list clears what was shown before.
    showRewards(chosen != nullptr ? chosen->rewards : Rewards());
    showButton();
}

void ActivityTargets::showPointer() {
    if (m_pRow == nullptr) return;
    const Widget* chosen = m_pRow->getItem(m_pTargets->getChosen());
    // The item's place in the content is turned into one in the row. An item at 300 with a width
    // of 80, in a content moved to -200, has its middle at 140. With nothing chosen, -1 hides the
    // pointer.
    const float middle =
        chosen != nullptr ? chosen->getBoundingBox().x + chosen->getWidth() / 2 + m_pRow->getContent()->getPosition().x
                          : -1;
    setShown(getRootLayout(), "pointer", middle > 0 && middle < m_pRow->getWidth());
    if (Widget* pointer = findWidget(getRootLayout(), "pointer"))
        pointer->setPositionX(m_pRow->getPosition().x + middle);
    const float hidden = m_pRow->getContent()->getWidth() - m_pRow->getWidth();
    const float passed = -m_pRow->getContent()->getPosition().x;
    // The arrows tell on which side more cells lie. With 400 hidden, only "behind" shows at 0,
    // both at 200 and only "before" at 400; the margin of 1 absorbs small inaccuracies of the
    // position.
    setShown(getRootLayout(), "before", passed > 1);
    setShown(getRootLayout(), "behind", passed < hidden - 1);
}

void ActivityTargets::showCell(int index) {
    // The index has to be that of an existing cell, and there must be a target for it too.
    Widget& cell = *m_pRow->getItem(index);
    const std::vector<Target>& targets = m_pTargets->getAll();
    const TargetState state = targets[static_cast<size_t>(index)].state;
    const bool isChosen = index == m_pTargets->getChosen();
    setShown(cell, "selImg", isChosen);
    // The farther a target, the higher it stands, and the more it is worth.
    const float share = static_cast<float>(index + 1) / static_cast<float>(targets.size());
    if (Widget* step = findWidget(cell, "step")) step->setPositionY(share * kHighestStep);
    // The first of four targets gets 0.66 + 0.46 * 0.25 = 0.775 and the last 1.12. If the first is
    // chosen it is raised to 0.95, while the last keeps its larger size.
    if (Widget* picture = findWidget(cell, "picture"))
        picture->setScale(std::max(std::lerp(kNearest, kLast, share), isChosen ? kChosen : 0));
    setShown(cell, "gouImg", state == TargetState::Done);
    setShown(cell, "quanImg", state == TargetState::Ready);
    setShown(cell, "readyImg", isChosen && state == TargetState::Ready);
    // Between two targets it grows with the diamonds.
    if (Widget* way = cell.find("way")) way->setScaleX(std::clamp(m_fWay - static_cast<float>(index), 0.0f, 1.0f));
    Widget* ring = findWidget(cell, "quanImg");
    // show draws the cells again and again. Without this check, each time would add another
    // endless rotation to the ring.
    if (ring == nullptr || ring->hasActions()) return;
    ring->setDecoration(true);
    ring->run(forever(rotateBy(1.5f, 360)));
}

std::string ActivityTargets::describeActivity() const {
    const std::string text = TranslateUI(m_pPanel->introduction);
    if (m_pPanel->countdown == Countdown::None) {
        return formatStr(text, describePeriod(m_oOffer));
    }
    const Target* chosen = m_pTargets->getChosenTarget();
    const int64_t diamonds = chosen != nullptr ? chosen->id : 0;
    // A daily goal of 1, or no target at all, means that any purchase will do, and then a text
    // with its own picture replaces the introduction.
    const bool isAnyEnough = m_pPanel->activity == TargetActivity::DailyRecharge && diamonds < 2;
    return isAnyEnough ? formatStr(TranslateUI(Text::AboutAnyPurchaseToday), "uiEffects/renyiedu.png")
                       : formatStr(text, diamonds);
}

void ActivityTargets::showProgress() {
    const int chosen = m_pTargets->getChosen();
    // The index of the choice also fits the offer, which holds the heroes that m_pTargets doesn't
    // get. With nothing chosen, an empty target stands in.
    const ActivityTarget one =
        chosen != Targets::kNone ? m_oOffer.targets[static_cast<size_t>(chosen)] : ActivityTarget();
    const auto [reached, wanted] = getProgress(one, m_oOffer.diamonds);
    // There is no way to go where any purchase is enough, or where no hero is wanted.
    const bool isWay = m_pPanel->wantsHeroes() ? !one.heroes.empty() : wanted > 1;
    setShown(getRootLayout(), "goal", isWay);
    if (!isWay) return;
    const std::string text = TranslateUI(m_pPanel->progress);
    const HeroesWanted heroes = one.heroes.empty() ? HeroesWanted() : one.heroes.back();
    setText(getRootLayout(), "jiangli_lb",
            m_pPanel->wantsHeroes() ? formatStr(text, getQualityWord(heroes.quality), heroes.stars, reached, wanted)
                                    : formatStr(text, reached, wanted));
    // The division is by at least 1, so a target that wants nothing can't divide by zero. 150 of
    // 600 fills a quarter of the bar.
    if (Widget* bar = findWidget(getRootLayout(), "goal_bar"))
        bar->setScaleX(
            std::clamp(static_cast<float>(reached) / static_cast<float>(std::max<int64_t>(wanted, 1)), 0.0f, 1.0f));
}

void ActivityTargets::showRewards(const Rewards& rewards) {
    auto* row = findWidget<ScrollWidget>(getRootLayout(), "wupin_sv");
    // The fewer there are, the larger they stand.
    constexpr const char* kLarge[] = {"item_one", "item_two", "item_large"};
    // One reward takes item_one, two take item_two and three item_large. With none, with four or
    // more, or where the layout lacks the large pattern, item_wp is used.
    const bool isFew = !rewards.empty() && rewards.size() <= std::size(kLarge);
    const Widget* large = isFew ? getRootLayout().find(kLarge[rewards.size() - 1]) : nullptr;
    const Widget* pattern = large != nullptr ? large : findWidget(getRootLayout(), "item_wp");
    Widget* card = findWidget(getRootLayout(), m_pPanel->heroCard);
    if (row == nullptr || pattern == nullptr || card == nullptr) return;
    const auto hero = std::ranges::find_if(
        rewards, [](const Reward& reward) { return std::holds_alternative<HeroReward>(reward.what); });
    // The first hero among the rewards is shown as a card in place of the row. If his card can't
    // be filled, the row stays visible, so it is filled in either case.
    const bool hasCard = hero != rewards.end() && showHeroCard(*card, std::get<HeroReward>(hero->what));
    card->setVisible(hasCard);
    row->setVisible(!hasCard);
    fillRewards(getRootLayout(), *row, *pattern, rewards);
}

void ActivityTargets::showButton() {
    const Target* chosen = m_pTargets->getChosenTarget();
    // After the end of the countdown the button stays away whatever the target's state, until a
    // new answer resets m_bIsOver.
    if (chosen != nullptr && !m_bIsOver) {
        return showClaim(chosen->state, m_pPanel->needsRecharge ? Earning::Recharge : Earning::Otherwise);
    }
    setShown(getRootLayout(), "ok_btn", false);
    setShown(getRootLayout(), "get_img", false);
}

void ActivityTargets::startCountdown() {
    if (m_pPanel->countdown == Countdown::None) return;
    // The running second counts as over.
    const int64_t end = m_oOffer.endTime - 1000;
    if (end > getMillisServer()) return countDownTo(end, {this, &ActivityTargets::countDown});
    // The end has passed: a countdown from an earlier answer must not go on, and a time of 0 hides
    // the labels.
    stopCountDown();
    showTimeLeft(0);
}

void ActivityTargets::countDown(int64_t seconds) {
    // The time is brought up to date first, so the last call hides the labels before the button
    // goes too.
    showTimeLeft(seconds);
    if (seconds > 0) return;
    m_bIsOver = true;
    showButton();
}

void ActivityTargets::showTimeLeft(int64_t seconds) {
    const std::string time = formatTimeLeft(seconds);
    setShown(getRootLayout(), "hourglass", seconds > 0);
    // In words, the time is part of one sentence. On the clock it has a label of its own, which is
    // placed next to its caption only after its text is set.
    if (m_pPanel->countdown == Countdown::InWords) {
        setShown(getRootLayout(), "alert_lb_2", seconds > 0);
        setMarkup(getRootLayout(), "alert_lb_2", formatStr(TranslateUI(Text::WeekTimeLeft), time));
    } else {
        setShown(getRootLayout(), "desc2_lb", seconds > 0);
        setShown(getRootLayout(), "time_lb", seconds > 0);
        setText(getRootLayout(), "time_lb", time);
        putBehind(getRootLayout(), "time_lb", "desc2_lb");
    }
}

void ActivityTargets::callButton() {
    const Target* chosen = m_pTargets->getChosenTarget();
    // The claim goes through m_pTargets, which hands the chosen target to claim below by the
    // callback set in init.
    if (chosen == nullptr || chosen->state != TargetState::Locked) return m_pTargets->claim();
    // What was paid for the day's gift shows when the panel is opened again.
    const bool asksAgain = m_pPanel->activity != TargetActivity::DailyRecharge;
    openRecharge(asksAgain ? Callback<>(this, &ActivityTargets::reqGetInfo) : Callback<>());
}

void ActivityTargets::claim(const Target& target, const Callback<int>& answered) {
    beginClaim();
    // The callback is copied into the function, because the answer arrives after this call has
    // returned. It passes the status back to m_pTargets, and the badge is refreshed only after a
    // success.
    claimTarget(m_pPanel->activity, target.id, {this, [this, answered](int status, const Rewards& rewards) {
                                                    endClaim(status);
                                                    showFlight(rewards, {.present = kParcel});
                                                    answered(status);
                                                    if (status == iSUCCESS) refreshBadge();
                                                }});
}

void ActivityTargets::refreshBadge() {
    const auto isList = [](const Ref<Node>& node) { return dynamic_cast<ActivityMainUILayer*>(node.get()) != nullptr; };
    // Asks for the state of the activities only if no activity centre is among the layers beside
    // this panel.
    if (std::ranges::none_of(getParent()->getChildren(), isList)) Responser::sharedInstance()->refreshActivityStatus();
}
