/*
 * Gathers facts about a place as lines with signs, then lays them out on a panel. The constructor
 * and the add methods only append to m_vecFacts, and tell reads it without changing it, so the
 * order of the calls is the order on the panel. That order also sets what is given up first: tell
 * fills the room from the last fact backwards. addWay is the fullest path, going through guards
 * and marching time to what the place is good for.
 */
#include "map/PlaceStory.h"

#include <algorithm>
#include <ranges>

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "map/Resident.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/role/Role.h"
#include "model/troops/Troop.h"
#include "model/troops/TroopOrders.h"
#include "model/world/MarchPlan.h"
#include "model/world/MarchTime.h"
#include "model/world/RebelFight.h"
#include "model/world/Scouted.h"
#include "model/world/Wonders.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"
#include "uikit/maps/BattleProps.h"
#include "uikit/maps/Goers.h"
#include "uikit/maps/LeaderPlate.h"
#include "uikit/maps/NewTroop.h"
#include "uikit/maps/Opponent.h"
#include "uikit/maps/Sending.h"
#include "uikit/maps/WonderGate.h"
#include "uikit/maps/WonderTaker.h"

namespace {

// Fractions of the panel.

constexpr float kStoryLeft = 0.08f;
// The sign ends at 0.08 + 0.062 = 0.142 of the width, which leaves 0.028 before the words.
constexpr float kStoryText = 0.17f;
constexpr float kStoryGap = 0.02f;
constexpr float kStorySign = 0.062f;

}  // namespace

PlaceStory::PlaceStory(Text facts, const std::vector<const char*>& signs) {
    // The size before the push is the index of the new line. With three lines and two signs the
    // third line gets null, which tell draws without a sign.
    for (const std::string& line : splitStr(TranslateUI(facts), "\n"))
        m_vecFacts.push_back({line, m_vecFacts.size() < signs.size() ? signs[m_vecFacts.size()] : nullptr});
}

void PlaceStory::add(Text fact, const char* sign) {
    // Only the pointer to the sign's name is kept, so it must live as long as the story; string
    // literals do.
    m_vecFacts.push_back({TranslateUI(fact), sign});
}

void PlaceStory::addGuards(const getMapInfo_NodeInfo& place) {
    const std::optional<scoutEnd> seen = findGuards(place);
    const std::string count =
        seen ? TranslateUI(Text::DefendersNumber) + " " + std::to_string(countGuards(*seen)) : describeGuards(place);
    m_vecFacts.push_back({count, "emblem/eye.png"});
    const Ref<Troop> troop = getStrongestMen();
    // A forecast needs both scouted guards and a troop of the player's; without either, the count
    // or the description stands alone.
    if (!seen || troop == nullptr) return;
    const Forecast forecast = foresee(*troop, *seen, ActionType::Occupy, getTakenAlong());
    const ManForMan& pair = forecast.hardest;
    // The warning comes only when the fight would be lost and the hardest pairing is uneven: 40
    // against 55 is told, 55 against 40 isn't.
    if (!forecast.isWon() && pair.ownPower < pair.foePower)
        m_vecFacts.push_back({formatStr(TranslateUI(Text::StrikesAndWithstands), pair.ownPower, pair.foePower),
                              "emblem/swords.png", true});
}

void PlaceStory::addWayToWonder(const MarchPlan& plan, const Ref<Troop>& goer) {
    // Adds nothing when no troop is found, or when the one found is the goer himself and not a new
    // troop.
    const WonderTaker taker = findWonderTaker(plan.node.nodeid(), goer);
    // He sees for himself that he can go on.
    if (taker.troop == nullptr || (taker.troop == goer && !taker.isNew)) return;
    // A new troop is tested first, so canMarch is asked only about one that isn't new.
    const Text advice = taker.isNew                    ? Text::WonderNeedsMore
                        : canMarch(*taker.troop, plan) ? Text::WonderIsFor
                                                       : Text::WonderWaitsFor;
    m_vecFacts.push_back({formatStr(TranslateUI(advice), getLeaderName(*taker.troop)), "emblem/wonder.png"});
}

void PlaceStory::addWay(const getMapInfo_NodeInfo& place) {
    // For a place in another land this is the only line added; guards and marching time are left
    // out.
    if (!isSameLandNodeID(getNodeIdOfMyCity(), place.nodeid()))
        return add(Text::CantCrossToOtherLand, "emblem/boots.png");
    addGuards(place);
    const MarchPlan plan{.node = place, .action = ActionType::Occupy};
    const Ref<Troop> troop = findGoer(plan);
    // The time is told only of a troop that is free to leave and isn't already at the place.
    if (troop != nullptr && isAtRest(*troop) && troop->getNodeId() != place.nodeid()) {
        const std::string time = getDuration(getMarchMillis(*troop, plan) / 1000);
        m_vecFacts.push_back({formatStr(TranslateUI(Text::TroopIsThereIn), time), "emblem/boots.png", true});
    }
    // At a gate to the wonder the advice takes the place of the closing line, and it may turn out
    // to be none at all.
    if (isGateToWonder(place.nodeid())) return addWayToWonder(plan, troop);
    add(Text::StaysYours, "emblem/banner.png");
}

void PlaceStory::tell(Node& panel, float top, float foot) const {
    // The words get 1 - 0.17 - 0.08 = 0.75 of the width, so the right margin equals the one before
    // the signs.
    const float room = (1 - kStoryText - kStoryLeft) * panel.getWidth();
    const float signSize = kStorySign * panel.getWidth();
    std::vector<Ref<Label>> texts;
    float free = top - foot;
    // The last ones matter most: where there is little room, the first ones are left out.
    for (const Fact& fact : m_vecFacts | std::views::reverse) {
        TextStyle style{.size = 28, .color = kOnPanel.value, .align = Align::Left};
        // A one-line fact is held to a greatest width, while the others get a box of that width to
        // wrap in.
        fact.isOneLine ? style.maxWidth = room : style.box.width = room;
        const Ref<Label> text = Label::create(fact.line, style);
        const float height = std::max(text->getHeight(), signSize);
        // Stopping at the first fact that doesn't fit, instead of trying shorter ones, keeps the
        // shown facts an unbroken run up to the last. The index below relies on that.
        if (height > free) break;
        texts.insert(texts.begin(), text);
        free -= height;
    }
    // Of five facts with three labels made, the first shown is number 2, counted from 0.
    const size_t first = m_vecFacts.size() - texts.size();
    // The spare height is shared among the gaps, one more than there are lines: 40 units and three
    // lines give 10 each, unless 2% of the panel's height is less. The added 1 also avoids
    // dividing by zero when nothing fits.
    const float gap = std::min(kStoryGap * panel.getHeight(), free / static_cast<float>(texts.size() + 1));
    float y = top - gap;
    for (size_t i = 0; i < texts.size(); ++i) {
        const Ref<Label>& text = texts[i];
        const char* sign = m_vecFacts[first + i].sign;
        const float height = std::max(text->getHeight(), signSize);
        panel.add(text, {.at = {kStoryText * panel.getWidth(), y - height / 2}, .anchor = {0, 0.5f}});
        if (sign != nullptr)
            panel.add(Sprite::create(sign),
                      {.at = {kStoryLeft * panel.getWidth(), y - height / 2}, .anchor = {0, 0.5f}, .height = signSize});
        y -= height + gap;
    }
}
