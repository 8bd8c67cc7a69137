/*
 * Turns the last world answer into a goal and shows it as a button across the lower part of the
 * screen. An answer to reqWonders is kept in m_oWorld; refresh, run then and once a second, draws
 * the goal from it and asks whether riders come or a march is under way. When one of these three
 * differs, refresh stores them and build makes the plate anew from the stored members, so they
 * must be set first. A tap decides in the same order as the plate shows things: riders, march,
 * next step.
 */
#include "city/GoalPlate.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWonderDat.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "model/world/Wonders.h"
#include "net/Request.h"
#include "session/results/NextAttack.h"
#include "session/results/Occupiers.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/TextLook.h"
#include "uikit/maps/Conquest.h"
#include "uikit/maps/WonderPicture.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Reading.h"

namespace {

// In the pixels of pictures.
constexpr Size kSize{616, 92};
constexpr float kFromSide = 10;
constexpr float kPlateCorner = 24;
/// It hardly rises above the plate, where the names of a map lie.
constexpr float kPicture = 92;
constexpr float kPictureX = 66;
constexpr float kTextX = 132;
// From 132 the words reach 512 at most, short of Varn, whose middle stands at 566. The wider room
// below would end at 592 of the plate's 616.
constexpr float kTextRoom = 380;
/// Of who holds the gate: nobody else stands there.
constexpr float kWideRoom = 460;
constexpr float kShield = 76;
// Middles of both lines, counted from the plate's foot. The frame of the present step is 38 high,
// so around 26 it covers 7 to 45 and stays clear of the title at 64.
constexpr float kTitleY = 64;
constexpr float kStepsY = 26;
constexpr float kStepHeight = 38;
constexpr float kSign = 24;
constexpr float kGap = 12;
/// Of the screen: beside the button of the missions.
constexpr float kY = 0.208f;

/// Lord Varn, where he lives there.
constexpr float kVarnX = 566;
constexpr float kVarn = 94;

constexpr float kTitleSize = 30;
constexpr float kStepSize = 22;
/// In time with the clocks on the map.
constexpr float kClockSeconds = 0.1f;

}  // namespace

bool GoalPlate::init() {
    if (!Layer::init()) return false;
    keepLoaded(this, &GoalPlate::reqWonders);
    // Other places change hands too; without this check each of them would cost a request.
    observe(this, "event_node_occupied", [this](const NodeOccupier& occupier) {
        if (getBaseWonderLocByNodeId(occupier.nodeId) != nullptr) reqWonders();
    });
    // Marches and attacks begin and end without a new world answer, so the goal is looked at again
    // by the clock.
    schedule({this, &GoalPlate::refresh}, {.every = 1});
    return true;
}

void GoalPlate::reqWonders() {
    const auto show = [this](const getWorldMapInfo& world) {
        // After a failed answer the former world stays, and the plate with it.
        if (world.operatestatus() != iSUCCESS) return;
        m_oWorld = world;
        refresh();
    };
    request(this, "getWorldMapInfo", {getMyRoleId()}, show, {.wait = false});
}

void GoalPlate::refresh() {
    WonderGoal goal = findWonderGoal(m_oWorld);
    // Asked before the goal is moved into its member below.
    const bool isOnTheWay = findMarchFor(goal) != nullptr;
    // Without this return the button would be torn down and made anew each second, even under a
    // finger.
    if (goal == m_oGoal && isAttackComing() == m_bIsAttacked && isOnTheWay == m_bIsOnTheWay) return;
    m_oGoal = std::move(goal);
    m_bIsAttacked = isAttackComing();
    m_bIsOnTheWay = isOnTheWay;
    build();
}

void GoalPlate::build() {
    // The button's parent goes with it, so nothing of the former plate is left. The pointer is
    // cleared at once because the next check may return without a new plate.
    if (m_pPlate != nullptr) m_pPlate->getParent()->removeFromParent();
    m_pPlate = nullptr;
    // 0 stands for no goal. Then, or when the table lacks the wonder, there is no plate, not even
    // for riders.
    const BaseWonderDat* wonder = m_oGoal.wonder != 0 ? getBaseWonderDatByNodeId(m_oGoal.wonder) : nullptr;
    if (wonder == nullptr) return;
    const Size size = kSize * BMLayout::toUnits(1);
    const Ref<NineSlice> ground = NineSlice::create("map/menu.png", size, Insets::all(BMLayout::toUnits(kPlateCorner)));
    m_pPlate = uiAddButton(this, makeButton({.normal = ground, .pressedOpacity = 153}, {this, &GoalPlate::go}), 0, kY);
    // The middle comes to 10 + 616 / 2 = 318 picture pixels from the side, whatever the screen's
    // width.
    m_pPlate->setPositionX(BMLayout::toUnits(kFromSide) + size.width / 2);
    const auto place = [](float x, float y) { return Point{x, y} * BMLayout::toUnits(1); };
    const TextStyle style{
        .font = "Title", .size = kTitleSize, .color = kOnCloth.caption, .maxWidth = BMLayout::toUnits(kTextRoom)};
    if (m_bIsAttacked) return tellOfRiders(style);
    m_pPlate->add(createWonder(m_oGoal.wonder, NodeType{getBaseWonderLocByNodeId(m_oGoal.wonder)->getNodeType()}),
                  {.at = place(kPictureX, 8), .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kPicture)});
    m_pPlate->add(Label::create(formatStr(TranslateUI(Text::NextGoal), wonder->getWonderName()), style),
                  {.at = place(kTextX, kTitleY), .anchor = {0, 0.5f}});
    addSteps();
    if (m_oGoal.isVarnThere)
        m_pPlate->add(Sprite::create("world/varn.png"),
                      {.at = place(kVarnX, 2), .anchor = {0.5f, 0}, .height = BMLayout::toUnits(kVarn)});
    followReading(m_pPlate);
}

void GoalPlate::tellOfRiders(const TextStyle& style) {
    const float unit = BMLayout::toUnits(1);
    m_pPlate->add(Sprite::create("emblem/shield.png"),
                  {.at = Point{kPictureX, kSize.height / 2} * unit, .height = kShield * unit});
    m_pPlate->add(Label::create(TranslateUI(Text::RidersAreComing), style),
                  {.at = Point{kTextX, kTitleY} * unit, .anchor = {0, 0.5f}});
    m_pPlate->add(Label::create(TranslateUI(Text::HoldTheGate),
                                {.size = kStepSize, .color = kOnBoard.value, .maxWidth = kWideRoom * unit}),
                  {.at = Point{kTextX, kStepsY} * unit, .anchor = {0, 0.5f}});
    followReading(m_pPlate);
}

// Looks for the march at each call, so a label that asks again falls back to the step's name once
// the march is over.
std::string GoalPlate::describeNow(const WonderGoal& goal) {
    const Marching* march = findMarchFor(goal);
    return march != nullptr ? describeConquest(*march) : TranslateUI(goal.getNext().name);
}

void GoalPlate::addSteps() {
    const float unit = BMLayout::toUnits(1);
    float x = 0;
    Node* row = m_pPlate->add(Node::create(), {.at = {kTextX * unit, kStepsY * unit}, .z = 1});
    for (const WonderGoal::Step& step : m_oGoal.steps) {
        // Compared by address: getNext has to hand out a reference into the same steps, for a copy
        // would match none of them.
        const bool isNow = &step == &m_oGoal.getNext();
        const Color color = isNow ? kOnBoard.value : step.isDone ? kOnBoard.good : kOnBoard.caption;
        if (step.isDone) {
            row->add(Sprite::create("state/there.png"), {.at = {x, 0}, .anchor = {0, 0.5f}, .height = kSign * unit});
            x += (kSign + kGap / 2) * unit;
        }
        const Ref<Label> name = Label::create(isNow ? describeNow(m_oGoal) : TranslateUI(step.name),
                                              {.font = "Title", .size = kStepSize, .color = color});
        const float width = name->getWidth();
        if (isNow) {
            // With a name 100 wide the frame takes 0 to 124 and the name 12 to 112. Then x moves
            // on to 136, which leaves one gap behind the frame.
            const Size size{width + 2 * kGap * unit, kStepHeight * unit};
            row->add(NineSlice::create("map/tab_here.png", size), {.at = {x + size.width / 2, 0}});
            x += kGap * unit;
            // The timer belongs to the label, so it goes with the plate when build replaces it.
            name->schedule({name.get(), "left", [this, label = name.get()] { label->setText(describeNow(m_oGoal)); }},
                           {.every = kClockSeconds});
        }
        row->add(name, {.at = {x + width / 2, 0}, .z = 1});
        x += width + (isNow ? 2 : 1) * kGap * unit;
    }
    // Long rows shrink as a whole: one of 475 is scaled by 380 / 475 = 0.8. Short ones keep their
    // size.
    row->setScale(std::min(1.0f, kTextRoom * unit / x));
}

void GoalPlate::go() {
    if (m_bIsAttacked) return showNextAttack();
    // Sought anew instead of trusting m_bIsOnTheWay, which may be a second old when the troop has
    // just arrived.
    if (const Marching* march = findMarchFor(m_oGoal)) return showConquest(*march);
    m_oGoal.getNext().go(m_oGoal.wonder);
}
