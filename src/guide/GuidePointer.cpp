/*
 * Turns the present sight of the guide into a hand or a glow on one thing, and lights around all
 * that may be chosen instead. Each call of show settles both anew, so what was lit before goes out
 * unless it is offered again. The lights are children of this node that are kept and used again.
 */
#include "guide/GuidePointer.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Stage.h"
#include "guide/MissionWay.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/widgets/RookieGuide.h"

namespace {

/// A place on a map of which a good part lies beyond the window.
bool isCutOff(const Node& place) {
    constexpr float kLeastSeen = 0.8f;
    if (dynamic_cast<const BuildSprite*>(&place) == nullptr) return false;
    const Rect area = getPointedArea(place);
    const Rect seen = area.intersection({0, 0, stage().size().width, stage().size().height});
    // Compares areas: a building of 100 by 100 with 70 of its width in the window shows 7000, less
    // than 8000, and is cut off.
    return seen.width * seen.height < kLeastSeen * area.width * area.height;
}

}  // namespace

bool GuidePointer::init() {
    m_pHand = add(RookieGuide::create());
    return true;
}

void GuidePointer::show(const GuideSight& sight, Help help) {
    if (help == Help::Hand) {
        // It comes into view first. Whoever has seen it may draw the land away from it.
        const bool isNew = std::exchange(m_eSeen, sight.thing) != sight.thing;
        if (isCutOff(*sight.node)) {
            // Only once for each new thing, or the map would jump back whenever he moves it.
            if (isNew) showThing(sight.thing);
            help = Help::Glow;
        }
    }
    m_pHand->setGlow(help == Help::Glow);
    m_pHand->pointAt(help != Help::None ? sight.node : nullptr);
    std::vector<Node*> choice;
    if (sight.isChoice) {
        choice = findThings(sight.thing);
        std::ranges::copy(findThings(sight.orElse), std::back_inserter(choice));
    }
    offer(choice);
}

void GuidePointer::offer(const std::vector<Node*>& things) {
    while (m_vecOffers.size() < things.size()) {
        m_vecOffers.push_back(add(RookieGuide::create()));
        m_vecOffers.back()->hideHand();
    }
    // Lights beyond the present choice point at nothing, so an empty choice puts out all.
    for (size_t i = 0; i < m_vecOffers.size(); ++i) m_vecOffers[i]->pointAt(i < things.size() ? things[i] : nullptr);
}

void GuidePointer::hop() {
    m_pHand->hop();
}

bool GuidePointer::offers(Point place) const {
    return std::ranges::any_of(m_vecOffers, [place](const RookieGuide* offer) { return offer->shows(place); });
}

std::vector<Rect> GuidePointer::getOfferedAreas() const {
    std::vector<Rect> areas;
    for (const RookieGuide* offer : m_vecOffers) areas.push_back(offer->getShownArea());
    return areas;
}
