/*
 * Decides where gained rewards are counted and turns that into a point on the flight. The
 * constructor chooses once: where the counting bar is not in sight, it puts a purse on the flight,
 * below the page's title or at the window's foot. Later questions look in the title first, then in
 * the purse, then among the counters. Whether the bar is there is not stored but asked anew each
 * time.
 */
#include "uikit/boxes/RewardHomes.h"

#include <algorithm>
#include <iterator>
#include <optional>

#include "engine/scene/Stage.h"
#include "uikit/BMLayout.h"
#include "uikit/WindowArea.h"
#include "uikit/boxes/Counters.h"
#include "uikit/boxes/FlyingReward.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/TitleRoom.h"
#include "uikit/prizes/HeldBehindTitle.h"
#include "uikit/prizes/Purse.h"

namespace {

// In the pixels of pictures.
constexpr float kPurseFoot = 6;
constexpr float kDrifts = 90;
// Of the window.
constexpr float kBarFoot = 0.9f;
constexpr float kHighest = 0.6f;

}  // namespace

RewardHomes::RewardHomes(Node& flight, const Rewards& rewards) : m_rFlight(flight) {
    if (!isBarThere()) addPurse(rewards);
}

// A bar in sight still doesn't count if the parent of the page's title reaches the top tenth of
// the window. In a window 1000 high, a top edge at 950 means no bar, one at 880 leaves it.
bool RewardHomes::isBarThere() {
    const std::optional<TitleRoom> room = isBarSeen() ? findTitleRoom() : std::nullopt;
    return isBarSeen() &&
           (!room || getAreaInWindow(*room->title->getParent()).top() < kBarFoot * stage().size().height);
}

void RewardHomes::addPurse(const Rewards& rewards) {
    const std::optional<TitleRoom> room = findTitleRoom();
    m_pTitle = room ? room->title : nullptr;
    Rewards uncounted;
    // Money that the title already shows is left out, so that it isn't counted twice. This needs
    // m_pTitle, which must therefore be set before.
    std::ranges::copy_if(rewards, std::back_inserter(uncounted),
                         [this](const Reward& reward) { return findBehindTitle(reward) == nullptr; });
    const Point foot{m_rFlight.getWidth() / 2, BMLayout::toUnits(kPurseFoot)};
    m_pPurse = m_rFlight.add(Purse::create(uncounted), {.at = foot, .z = 1});
    // Below the bar with the page's title, or at the foot of the window; none where it would cover something.
    if (m_pPurse == nullptr || !room || m_pPurse->findRoom(*room)) return;
    // The pointer is not owning and has to be cleared along with the removal: the other methods
    // take null to mean that no purse counts.
    m_pPurse->removeFromParent();
    m_pPurse = nullptr;
}

const Node* RewardHomes::findBehindTitle(const Reward& reward) const {
    const auto* money = std::get_if<RsType>(&reward.what);
    return m_pTitle != nullptr && money != nullptr ? findHeldBehindTitle(*m_pTitle.get(), *money) : nullptr;
}

const Node* RewardHomes::findPlace(const Reward& reward) const {
    if (const Node* inTitle = findBehindTitle(reward)) return inTitle;
    const Node* inPurse = m_pPurse != nullptr ? m_pPurse->findPlace(reward) : nullptr;
    return inPurse != nullptr ? inPurse : findCounter(reward);
}

// Money needs a node that counts it; for other things the bar alone is enough.
bool RewardHomes::isKept(const Reward& reward) const {
    return findPlace(reward) != nullptr || (isBarThere() && !std::holds_alternative<RsType>(reward.what));
}

Point RewardHomes::find(const Reward& reward, Point place) const {
    // The counter may hang in quite another branch of the scene, so its middle goes through world
    // coordinates to those of the flight.
    if (const Node* counter = findPlace(reward)) return m_rFlight.toNode(counter->toWorld(counter->at(0.5f, 0.5f)));
    if (isBarThere() && std::holds_alternative<int>(reward.what)) return m_rFlight.toNode(BarPlaces::sm_oBag);
    if (isBarThere() && std::holds_alternative<EquipmentReward>(reward.what))
        return m_rFlight.toNode(BarPlaces::sm_oHeroes);
    return place + Point{0, BMLayout::toUnits(kDrifts)};
}

// With a title the purse hangs below it, and things must keep a picture's height below the purse.
// With a flight 1000 high, the purse's lower edge at 650 and a picture of 100, the limit is 550
// instead of 600.
float RewardHomes::getHighest() const {
    const float highest = kHighest * m_rFlight.getHeight();
    if (m_pPurse == nullptr || m_pTitle == nullptr) return highest;
    return std::min(highest, m_pPurse->getBoundingBox().y - BMLayout::toUnits(FlyingReward::kPicture));
}
