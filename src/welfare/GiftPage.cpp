/*
 * Shows a row of gifts in boxes, what the chosen one holds, and a button that claims what is
 * ready. Progress from RoleInfoMgr becomes offers, then targets in m_pTargets, which keeps the
 * choice. Its changes come back through show(), which marks the boxes, moves the pointer and
 * redraws the rewards. Boxes and targets share their indices, so the order of the offers has to
 * stay the same while the page lives. init() has to build texts and button before the first
 * refresh(), which uses both.
 */
#include "welfare/GiftPage.h"

#include <algorithm>
#include <cmath>

#include "base/Format.h"
#include "engine/views/ScrollView.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/BMLayout.h"
#include "uikit/boxes/RewardFlight.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/RewardIcon.h"
#include "welfare/GiftBand.h"
#include "welfare/PrizeMarks.h"

namespace {

constexpr const char* kBoxFrame = "uiEffects/giftEx/newkuang.png";

// Places on the panel, by fractions of its size.

constexpr float kBoxesLeft = 0.04f;
// Leaves the same margin on the right as on the left: 0.04 + 0.92 = 0.96.
constexpr float kBoxesWidth = 0.92f;
constexpr float kBoxesBottom = 0.308f;
constexpr float kBoxesHeight = 0.17f;
constexpr float kRewardRow = 0.22f;
constexpr float kRewardScale = 1.15f;
// Just under the foot of the boxes at 0.308, so that the pointer hangs from their row.
constexpr float kPointerRow = 0.302f;
constexpr float kClaimRow = 0.06f;
/// In the pixels of its scene, from the middle.
constexpr float kChestUp = 134;

/// Of the boxes' view.
constexpr float kBoxRow = 0.6f;
// The bar and the plates with the goals share this row; addBox() reckons the plates' place from
// it.
constexpr float kGoalRow = 0.125f;
/// Of the way between them.
constexpr float kWayThick = 2.4f;
/// In the pixels of pictures.
constexpr float kReachedSign = 40;
/// Leaves room for the rays.
constexpr float kBoxScale = 0.95f;

TargetState toState(GiftStatus status) {
    switch (status) {
        case GiftStatus::CanGet:
            return TargetState::Ready;
        case GiftStatus::Got:
            return TargetState::Done;
        // Whatever is neither ready nor taken counts as locked, a status added later too.
        default:
            return TargetState::Locked;
    }
}

/// How much of the way along the goals lies behind the player. It ends between two of them, whose names stay in sight.
float getWay(const std::vector<GiftOffer>& offers, int reached) {
    /// Of a step, on both sides of a goal's middle.
    constexpr float kName = 0.34f;
    // Needs offers that rise by demand. A goal reached exactly lies behind already, and without
    // offers the search ends at once, so nothing is divided by zero below.
    const auto next = std::ranges::find_if(offers, [=](const GiftOffer& one) { return one.demand > reached; });
    if (next == offers.end()) return 1;
    const bool isFirst = next == offers.begin();
    const auto before = static_cast<float>(isFirst ? 0 : std::prev(next)->demand);
    // Never divides by zero with rising demands: the next one is greater than reached, and the one
    // before is not.
    const float share = (static_cast<float>(reached) - before) / (static_cast<float>(next->demand) - before);
    const auto goals = static_cast<float>(next - offers.begin());
    const float from = isFirst ? 0 : goals - 0.5f + kName;
    // Goals stand at the middles of equal steps. With demands 10, 20 and 30 and 15 reached, share
    // is 0.5, the way runs from 0.84 to 1.16 steps, and 1.0 of 3 steps gives a third.
    return std::lerp(from, goals + 0.5f - kName, share) / static_cast<float>(offers.size());
}

}  // namespace

bool GiftPage::init(GiftKind page, Text title) {
    if (!Layer::init()) return false;
    m_ePage = page;
    m_pPanel = uiAddSceneWindow(this, TranslateUI(title), getScene());
    if (hasChest()) m_pChest = addPresent(m_pPanel, kChest, kChestUp);
    addTexts();
    addClaim();
    observe(this, "event_refresh_gifts", &GiftPage::refresh);
    refresh();
    return true;
}

void GiftPage::addTexts() {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    // Stays empty until there is progress; refresh() writes it then.
    const std::string reached = progress != nullptr ? getReached(*progress) : "";
    const GiftBand band = addGiftBand(m_pPanel, reached, getIntroduction());
    m_pPlate = band.plate;
    m_pReached = band.title;
    m_pPointer = m_pPanel->add(Sprite::create("state/pointer.png"), {.at = m_pPanel->at(0.5f, kPointerRow), .z = 1});
}

void GiftPage::addClaim() {
    const auto claim = [page = m_ePage](const Target& gift, const Callback<int>& answered) {
        claimGift(page, static_cast<int>(gift.id), gift.rewards, answered);
    };
    // Each gift that arrives asks for the next one, so a single tap on the button works through
    // what is ready.
    const auto claimed = [this](const Target& gift) {
        // What the others bring comes together after the first one.
        const bool isFurther = std::exchange(m_bTakesMore, true);
        // Only the first gift after a tap comes out of the chest or parcel; the flag is set by
        // then, and the further ones fly with plain options.
        showFlight(gift.rewards,
                   isFurther ? FlightOptions{}
                             : FlightOptions{.present = m_pChest != nullptr ? kChest : kParcel, .stand = m_pChest});
        m_pTargets->claim();
    };
    m_pTargets =
        Targets::create({.claim = {this, claim}, .claimed = {this, claimed}, .changed = {this, &GiftPage::show}});
    m_pClaim = uiAddButton(m_pPanel, TranslateUI(Text::ClaimGift), 0.5f, kClaimRow, {this, &GiftPage::takeAll},
                           ButtonSize::LLL, ButtonRank::Main);
}

// Resetting the flag here makes the next gift the first one again. Without it a second tap would
// show no present.
void GiftPage::takeAll() {
    m_bTakesMore = false;
    m_pTargets->claim();
}

void GiftPage::refresh() {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    if (progress == nullptr) return show();
    m_pReached->setText(getReached(*progress));
    const std::vector<GiftOffer> offers = getGiftOffers(m_ePage, *progress);
    // Boxes are built once, and later calls only change their marks. Where there were no offers
    // yet, the next refresh tries again.
    if (m_vecBoxes.empty()) addBoxes(offers);
    // Read before set() brings in the new targets, so that the player's choice can be put back
    // afterwards.
    const int chosen = m_pTargets->getChosen();
    std::vector<Target> targets;
    for (const GiftOffer& offer : offers) targets.push_back({offer.id, toState(offer.status), offer.rewards});
    if (m_pWay != nullptr) {
        const float share = getWay(offers, countReached(*progress));
        m_pWay->setPercent(100 * share);
        const float end = m_pList->getContainer()->getWidth();
        const float half = BMLayout::toUnits(kReachedSign) / 2;
        // Keeps the whole sign within the row: at share 0 its middle stands half its width from
        // the left edge, at 1 as far from the right one.
        if (m_pReachedSign != nullptr) m_pReachedSign->setPositionX(std::clamp(share * end, half, end - half));
    }
    m_pTargets->set(targets);
    // Whoever looks at one goes on doing so.
    if (chosen != Targets::kNone) return m_pTargets->choose(chosen);
    m_pTargets->chooseBest(static_cast<int>(offers.size()) - 1);
    scrollToChosen();
}

void GiftPage::addBoxes(const std::vector<GiftOffer>& offers) {
    const Ref<Sprite> frame = Sprite::create(kBoxFrame);
    // m_pList and m_pWay stay null then, which is why the other methods ask for them first.
    if (frame == nullptr || offers.empty()) return;
    const Size view{kBoxesWidth * m_pPanel->getWidth(), kBoxesHeight * m_pPanel->getHeight()};
    m_pList = m_pPanel->add(
        ScrollView::create(
            {.size = view, .direction = Direction::Horizontal, .scrolled = {this, &GiftPage::movePointer}}),
        {.at = m_pPanel->at(kBoxesLeft, kBoxesBottom)});
    const auto count = static_cast<float>(offers.size());
    // Only whole ones are in sight.
    const float inSight = std::min(count, std::floor(view.width / frame->getWidth()));
    // Stretches the step until whole boxes fill the view. A view of 600 and a frame of 110 give 5
    // in sight and a step of 120; with only 3 offers it is 200.
    m_fStep = view.width / inSight;
    const float step = m_fStep;
    // Has to come before addWay(), which stretches the bar to this width.
    m_pList->getContainer()->setContentSize({count * step, view.height});
    addWay();
    for (size_t i = 0; i < offers.size(); ++i) {
        addBox(static_cast<int>(i), offers[i].demand);
        // The middle of step i, as getWay() reckons it: with a step of 120 the boxes stand at 60,
        // 180, 300.
        m_vecBoxes.back()->setPositionX((static_cast<float>(i) + 0.5f) * step);
    }
}

void GiftPage::addWay() {
    Node* boxes = m_pList->getContainer();
    const auto stretch = [boxes](const Ref<Node>& bar) {
        // Only the length follows the number of boxes; the thickness is the same for all pages.
        if (bar != nullptr) bar->setScale(boxes->getWidth() / bar->getWidth(), kWayThick);
        return Place{.at = boxes->at(0.5f, kGoalRow), .z = -1};
    };
    const Ref<Sprite> groove = Sprite::create("uiEffects/gift/dengru_xiahuaditu.png");
    boxes->add(groove, stretch(groove));
    const Ref<ProgressBar> way = ProgressBar::create("uiEffects/gift/dengru_xiahua.png");
    m_pWay = boxes->add(way, stretch(way));
    m_pReachedSign = boxes->add(Sprite::create("uiEffects/giftEx/reached.png"),
                                {.at = boxes->at(0, kGoalRow), .z = 1, .width = BMLayout::toUnits(kReachedSign)});
}

void GiftPage::movePointer() {
    const int chosen = m_pTargets->getChosen();
    if (m_pPointer == nullptr || m_pList == nullptr || chosen == Targets::kNone) return;
    // The offset is negative once the row is scrolled: a box at 660 with an offset of -240 appears
    // at 420 in the view.
    const float x = m_vecBoxes[static_cast<size_t>(chosen)]->getPosition().x + m_pList->getOffset().x;
    m_pPointer->setPositionX(m_pList->getPosition().x + x);
    // A pointer to a box whose middle is out of sight would point at nothing, so it hides.
    m_pPointer->setVisible(x > 0 && x < m_pList->getWidth());
}

void GiftPage::addBox(int index, int demand) {
    const auto choose = [this, index] { m_pTargets->choose(index); };
    MenuItem* box = uiAddButton(m_pList->getContainer(),
                                makeButton({.normal = kBoxFrame, .pressedOpacity = 200}, {this, choose}), 0, kBoxRow);
    box->setScale(kBoxScale);
    if (const Ref<Sprite> picture = makePicture(index)) {
        // The longer side decides, so that pictures of any shape fit. One of 200 by 100 in a box
        // of 120 is scaled by 0.51, to 102 by 51.
        const float side = std::max(picture->getWidth(), picture->getHeight());
        box->add(picture, {.at = box->at(0.5f, 0.5f), .z = -1, .scale = 0.85f * box->getWidth() / side});
    }
    // Divided by the box's scale because the plate is its child and shrinks with it. In a view 200
    // high the way down is 95, which takes 100 in the box's own units.
    const float toGoal = (kGoalRow - kBoxRow) * m_pList->getHeight() / kBoxScale;
    Sprite* plate =
        box->add(Sprite::create("uiEffects/giftEx/wzdibu.png"), {.at = box->at(0.5f, 0.5f) + Point{0, toGoal}});
    if (plate == nullptr) return;
    plate->add(Label::create(getGoal(index, demand), {.size = 25, .maxWidth = 0.82f * plate->getWidth()}),
               {.at = plate->at(0.5f, 0.5f)});
    m_vecBoxes.push_back(box);
}

void GiftPage::scrollToChosen() {
    const int chosen = m_pTargets->getChosen();
    if (m_pList == nullptr || chosen == Targets::kNone) return;
    const float middle = m_vecBoxes[static_cast<size_t>(chosen)]->getPosition().x;
    const float room = m_pList->getContainer()->getWidth() - m_pList->getWidth();
    const float before = std::clamp(middle - m_pList->getWidth() / 2, 0.0f, room);
    // Rounds to whole steps, so that no box is cut at the edge. With a view of 600, a step of 150
    // and the fifth of eight boxes chosen, 675 - 300 = 375 becomes 3 steps, an offset of -450.
    m_pList->setOffset({-std::round(before / m_fStep) * m_fStep, 0});
}

void GiftPage::show() {
    // Needs a target for every box, at the same index.
    for (size_t i = 0; i < m_vecBoxes.size(); ++i) {
        markPrize(m_vecBoxes[i], m_pTargets->getAll()[i].state, static_cast<int>(i) == m_pTargets->getChosen());
    }
    movePointer();
    showChosen();
}

void GiftPage::showChosen() {
    const Target* chosen = m_pTargets->getChosenTarget();
    const bool isDone = chosen != nullptr && chosen->state == TargetState::Done;
    m_pPanel->remove(m_pRewards);
    m_pRewards = chosen != nullptr
                     ? uiAddNamedRewards(m_pPanel, chosen->rewards, 0.5f, kRewardRow, kOnBoard.value, kRewardScale)
                     : nullptr;
    openPresent(m_pChest, kChest, isDone);
    const bool isReady = chosen != nullptr && chosen->state == TargetState::Ready;
    // The caption counts all ready gifts, but the button shows only while the chosen one is ready
    // itself.
    const auto ready = std::ranges::count(m_pTargets->getAll(), TargetState::Ready, &Target::state);
    setCaption(m_pClaim, TranslateUI(ready > 1 ? Text::TakeAll : Text::ClaimGift));
    m_pClaim->setVisible(isReady);
}
