/*
 * Plays the result of a forging run that is already decided: the hammer strikes while level,
 * values and purse move from their old numbers to the new ones. Two things run side by side, the
 * hammer's actions and a scheduled count, and both last as long as the blows. count drives show,
 * which works out each number from the share of steps done. The first call of leave jumps to the
 * end and puts up the result, and the second one closes the layer.
 */
#include "equipment/Hammering.h"

#include <climits>
#include <string>
#include <utility>
#include <vector>

#include "base/Format.h"
#include "base/NumberText.h"
#include "base/SceneTable.h"
#include "engine/actions/Actions.h"
#include "equipment/PieceChange.h"
#include "equipment/PieceText.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/moments/Announcement.h"
#include "uikit/moments/MomentPlate.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Reading.h"
#include "uikit/widgets/Shake.h"

namespace {

constexpr int kBlows = 6;
constexpr float kBlow = 0.4f;
/// Of a blow, until the hammer comes down.
constexpr float kLifts = 0.26f;
constexpr float kCount = 0.05f;
// Six blows of 0.4 seconds, counted every 0.05 seconds, make 48 steps, so the numbers arrive with
// the last blow.
constexpr int kCounts = static_cast<int>(kBlows * kBlow / kCount);

// In the pixels of pictures, from the window's middle.
constexpr float kPieceUp = 170;
constexpr float kForged = 420;
constexpr float kHammer = 300;
constexpr Point kHand{210, 60};
constexpr float kLevelUp = -70;
constexpr float kGainUp = -150;
constexpr float kGainStep = 62;
constexpr float kPurseUp = 430;
/// Of the hammer's picture: where the smith holds it.
constexpr Point kGrip{0.15f, 0.12f};
constexpr float kRaised = -8;
constexpr float kDown = -92;

/// By the attribute.
constexpr Text kAttributes[] = {Text::SoldierAttack, Text::SoldierDefence, Text::RankedCommand, Text::SoldierSpeed};

// The attribute's number picks the text, so kAttributes has to keep the order of that enumeration.
std::string tellValue(const AttributeValue& one) {
    return formatStr("%s %g", TranslateUI(kAttributes[static_cast<size_t>(one.attribute)]), one.value);
}

class Hammering final : public PassingLayer {
public:
    static Ref<Hammering> create(const ForgeRun& run) { return make<Hammering>(run); }
    bool init(const ForgeRun& run);

private:
    void addHammer();
    void strike();
    void count();
    void show(int done);
    /// What the piece can do at a level that it passes.
    std::vector<AttributeValue> getValues(int level) const;
    std::vector<std::string> describeGains() const;
    void leave() override;

    // A copy, whose Ref keeps the piece alive while the layer shows it.
    ForgeRun m_oRun;
    Sprite* m_pPiece = nullptr;
    Node* m_pHammer = nullptr;
    NamePlate* m_pLevel = nullptr;
    std::vector<NamePlate*> m_vecValues;
    ResTagLayer* m_pPurse = nullptr;
    // Steps counted so far, from 0 to kCounts.
    int m_iDone = 0;
    // Set once the result stands there; the next call of leave then closes the layer.
    bool m_bEnded = false;
};

bool Hammering::init(const ForgeRun& run) {
    if (!PassingLayer::init({0.5f, 0.5f}, kBlows * kBlow, 235)) return false;
    // Nothing behind it is pressed by who only wants to see the end.
    setSwallowsTouches(true);
    m_oRun = run;
    const auto up = [](float pixels) { return Point{0, BMLayout::toUnits(pixels)}; };
    Node* group = getGroup();
    m_pPiece = group->add(createLargePiece(*run.piece->getBaseWeapon()),
                          {.at = up(kPieceUp), .height = BMLayout::toUnits(kForged)});
    if (m_pPiece == nullptr) return false;
    addHammer();
    m_pLevel = group->add(NamePlate::create("", {.size = 60}), {.at = up(kLevelUp), .z = 2});
    float down = kGainUp;
    // One plate for each value at the old level. show fills them by index, so the piece must have
    // at least as many values at each later level.
    for (size_t i = 0; i < getValues(run.levelBefore).size(); ++i) {
        m_vecValues.push_back(
            group->add(NamePlate::create("", {.size = 40, .color = kOnBoard.good}), {.at = up(down), .z = 2}));
        down -= kGainStep;
    }
    m_pPurse = group->add(ResTagLayer::create(run.type, run.heldBefore, 44), {.at = up(kPurseUp), .z = 2});
    // Fills the empty plates with the old numbers before the first step.
    show(0);
    schedule({this, &Hammering::count}, {.every = kCount});
    return true;
}

void Hammering::addHammer() {
    const Ref<Sprite> hammer = Sprite::create("emblem/hammer.png");
    if (hammer == nullptr) return;
    m_pHammer = getGroup()->add(
        hammer, {.at = kHand * BMLayout::toUnits(1), .z = 1, .anchor = kGrip, .height = BMLayout::toUnits(kHammer)});
    m_pHammer->setRotation(kRaised);
    // Each blow speeds down for 0.26 seconds, strikes, and rises for the remaining 0.14. The
    // hammer turns about its grip, which is its anchor.
    m_pHammer->run(repeat(kBlows, sequence(powerIn(rotateTo(kLifts, kDown), 3), call({this, &Hammering::strike}),
                                           rotateTo(kBlow - kLifts, kRaised))));
}

void Hammering::strike() {
    AudioMgr::sharedInstance().musicSwordCollide();
    m_pPiece->run(shake(7));
    // Above the piece, but below the plates, which lie at 2.
    getGroup()->add(makeLightBurst(kForged), {.at = m_pPiece->getPosition(), .z = 1});
}

void Hammering::count() {
    // The schedule keeps running, but from kCounts on it changes nothing.
    if (m_iDone < kCounts) show(++m_iDone);
}

void Hammering::show(int done) {
    // Multiplies before it divides, as whole numbers would lose the share otherwise. From level 10
    // to 13, step 24 of 48 gives 10 + 72 / 48 = 11. It also counts down: a purse going from 5000
    // to 2000 stands at 3500 by then. The last step gives the exact end.
    const auto part = [done](int64_t from, int64_t to) { return from + (to - from) * done / kCounts; };
    const int64_t level = part(m_oRun.levelBefore, m_oRun.piece->getLevel());
    m_pLevel->setText(formatStr("Lv %lld", level));
    const std::vector<AttributeValue> values = getValues(static_cast<int>(level));
    for (size_t i = 0; i < m_vecValues.size(); ++i) m_vecValues.at(i)->setText(tellValue(values.at(i)));
    m_pPurse->setNumber(part(m_oRun.heldBefore, m_oRun.held));
}

std::vector<AttributeValue> Hammering::getValues(int level) const {
    // Makes a piece of the same kind at that level just to read its values, so the real one is not
    // touched.
    return getShownAttributes(*makePiece(m_oRun.piece->getBaseId(), level));
}

std::vector<std::string> Hammering::describeGains() const {
    std::vector<std::string> gains;
    const std::vector<AttributeValue> now = getValues(m_oRun.piece->getLevel());
    for (const AttributeValue& before : getValues(m_oRun.levelBefore)) {
        // The number of gains so far is also the index of the matching value now. One that rose
        // from 120 to 150 shows both numbers, and one that did not shows only the old.
        const double value = now.at(gains.size()).value;
        gains.push_back(tellValue(before) + (value > before.value ? formatStr(" %s %g", getArrow(), value) : ""));
    }
    return gains;
}

void Hammering::leave() {
    if (std::exchange(m_bEnded, true)) return PassingLayer::leave();
    // Stops count from calling show again. That matters because the value plates are removed
    // below, while their pointers stay in m_vecValues.
    m_iDone = kCounts;
    show(kCounts);
    // There is no hammer when its picture could not be made.
    if (m_pHammer != nullptr) m_pHammer->removeFromParent();
    for (NamePlate* value : m_vecValues) value->removeFromParent();
    const int level = m_oRun.piece->getLevel();
    // The money may be spent without a new level; then the plate tells of failure and lists no
    // gains.
    const bool isBetter = level > m_oRun.levelBefore;
    Node* place = getGroup()->add(Node::create(), {.z = 3, .anchor = {0.5f, 0.5f}});
    place->setContentSize(getContentSize());
    place->setPassesOpacity(true);
    addMomentPlate(
        *place, {.text = TranslateUI(isBetter ? Text::Reinforced : Text::ReinforcingFailed),
                 .name = formatStr("Lv %d %s Lv %d", m_oRun.levelBefore, getArrow(), level),
                 .facts = isBetter ? describeGains() : std::vector<std::string>{},
                 .note = formatStr(TranslateUI(Text::AmountSpent), std::to_string(m_oRun.heldBefore - m_oRun.held))});
    (AudioMgr::sharedInstance().*(isBetter ? &AudioMgr::musicWeaponAdv : &AudioMgr::musicMoreStarFailed))();
}

}  // namespace

void showHammering(const ForgeRun& run) {
    // The run is copied into the callback, which so does not depend on the caller's own.
    announce(Rank::Moment,
             [run](Node& popup) -> Node* { return popup.add(Hammering::create(run), {.z = iZ_BOX + 1}); });
}
