/*
 * Puts a stack of wood with a name board and two waving builders in the place of a building, which
 * it hides. The building's tag has to be the key of its row in the table, from which the board's
 * second line comes. Clearing the plot strikes the building off the waiting sites and hands it
 * back without showing it.
 */
#include "city/Plot.h"

#include <string>

#include "city/PlaceName.h"
#include "engine/actions/Actions.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/ModelTypes.h"
#include "model/city/Building.h"
#include "model/city/BuildingSites.h"
#include "uikit/TextLook.h"
#include "uikit/WindowArea.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/SignRoom.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// In pixels of pictures, from the middle of the wood.
constexpr Point kWaitingBuilders[] = {{-118, -34}, {112, -40}};
// Goes with the places above by index: a third number here needs a third place there.
constexpr int kWhoWaits[] = {8, 9};
constexpr float kWoodSize = 1.45f;
constexpr float kWaiterSize = 92;
constexpr Point kPlotName{0, -94};
constexpr float kPlotLetters = 38;
constexpr float kWaveHop = 16;

}  // namespace

Plot* Plot::addFor(BuildSprite& place) {
    constexpr int kPlotZ = 2;
    // The mission's banner lies before the gate.
    constexpr Point kBehindGate{0, 150};
    const Point aside = place.getTag() == iTYPE_MILITARY_WALL ? kBehindGate : Point();
    return place.getParent()->add(make<Plot>(place), {.at = place.getPosition() + aside, .z = kPlotZ});
}

bool Plot::init(BuildSprite& place) {
    m_pPlace = &place;
    m_pWood = add(BuildSprite::create("growth/site.png"));
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(place.getTag());
    // Checked before the building is hidden: a plot that can't be made leaves it in sight.
    if (m_pWood == nullptr || kind == nullptr) return false;
    place.setVisible(false);
    addBuilders();
    m_pWood->setScale(kWoodSize);
    m_pName = m_pWood->add(PlaceName::create(TranslateUI(Text::Build), {.size = kPlotLetters, .color = kOnBoard.value}),
                           {.at = m_pWood->at(0.5f, 0.5f) + kPlotName, .z = 1, .scale = 1 / kWoodSize});
    m_pName->setSecondLine(
        Label::create(kind->getBuildingName(), {.font = "Name", .size = kPlotLetters, .color = kOnBoard.good}));
    m_pWood->setPadding(-0.08f);
    m_pWood->addTouchedToo(*m_pName);
    return true;
}

void Plot::addBuilders() {
    for (size_t i = 0; i < std::size(kWhoWaits); ++i) {
        Sprite* builder = add(Sprite::create("growth/cheer_" + std::to_string(kWhoWaits[i]) + ".png"),
                              {.at = kWaitingBuilders[i], .z = 1, .height = kWaiterSize});
        if (builder == nullptr) continue;
        builder->setDecoration(true);
        // Both rounds last 1.26 seconds, so the two keep their distance in time: the first hops
        // for 0.36 and rests 0.9, the second waits 0.35, hops for 0.36 and rests 0.55.
        const float wait = 0.35f * static_cast<float>(i);
        builder->run(forever(sequence(delay(wait), sineOut(moveBy(0.18f, {0, kWaveHop})),
                                      sineIn(moveBy(0.18f, {0, -kWaveHop})), delay(0.9f - wait))));
    }
}

Ref<BuildSprite> Plot::clear() {
    // Held here since the plot may end with removeFromParent, while the caller still needs the
    // building. Null when the building has gone first.
    const Ref<BuildSprite> place = m_pPlace.lock();
    if (place != nullptr) removeSite(dynamic_cast<const Building&>(*place->getUserData()));
    removeFromParent();
    return place;
}

bool Plot::isFor(const Building* building) const {
    return m_pPlace && m_pPlace->getUserData() == building;
}

void Plot::settle(SignRoom& room, bool isNamed) const {
    m_pName->setVisible(isNamed);
    // A hidden name takes no room from its neighbours.
    if (isNamed) room.take(getAreaInWindow(*m_pName));
}
