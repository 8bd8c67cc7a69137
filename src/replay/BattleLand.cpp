/*
 * Paints the land behind a fight and changes it as the rounds go by. init() puts a ground into a
 * view, and the two halves and whatever stands far away into the ground, so that scaling the
 * ground moves them together. approach() opens a round and clears the flames on the far place, and
 * burnTown() lights those of a walled town anew; burstGate(), sack() and raise() add what the end
 * of a round brings. Parts that a battle lacks stay null and are passed over.
 */
#include "replay/BattleLand.h"

#include <algorithm>
#include <span>

#include "engine/actions/Actions.h"
#include "protocol/VLProtocol.pb.h"
#include "replay/Ground.h"
#include "uikit/BMLayout.h"
#include "uikit/outcomes/VictoryParts.h"
#include "uikit/panels/WholePicture.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

// Places, by fractions of the window.
constexpr Point kPlaceFoot{0.76f, 0.455f};
constexpr float kPlaceScale = 1.3f;
/// In pixels.
constexpr float kHighestPlace = 380;
/// As far away as those who stand so much higher on the field.
constexpr float kPlaceUp = 200;
/// Where the ground ends.
constexpr float kHorizon = 0.56f;

/// What burns of a walled town, round by round, in parts of its picture.
struct Fire {
    Point at;
    float size;
};
// The order matters: burnTown() lights them from the front, so the first is the one that burns
// where the town holds out.
constexpr Fire kFires[] = {{{0.86f, 0.63f}, 1.9f},
                           {{0.3f, 0.55f}, 1.6f},
                           {{0.56f, 0.67f}, 2.3f},
                           {{0.14f, 0.6f}, 1.2f},
                           {{0.5f, 0.77f}, 1.9f}};

constexpr const char* kBrokenGate = "battle/varns_gate_broken.png";

/// Some look down on the field, others across it: from its upper edge on it is shown larger.
float getNearness(FieldLook look) {
    constexpr float kAcross = 1.22f;
    constexpr float kBetween = 1.1f;
    switch (look) {
        case FieldLook::Ruins:
        case FieldLook::VarnsCamp:
            return kBetween;
        case FieldLook::Tombs:
        case FieldLook::Storm:
            return kAcross;
        default:
            return 1;
    }
}

/// What stands on a side's half of the field.
Ref<Sprite> createGround(BattleSide side, const BattleLand::Options& options, const char* ground) {
    const Colours colours = getColours(side, options.own);
    if (options.first == nullptr) return createInColours(ground, colours);
    return createFlags(ground, colours, getSide(*options.first, side), static_cast<int>(options.look));
}

// Reads the first wall entry unchecked, so call it just where init() has found the town walled.
Ref<Sprite> createCastle(const BattleLand::Options& options) {
    const Colours defenders = getColours(BattleSide::Defence, options.own);
    return createWall(getRoofs(options.battle.walldefendinfo(0).rolename(), defenders), static_cast<int>(options.look));
}

}  // namespace

bool BattleLand::init(const Options& options) {
    const battleEnd& battle = options.battle;
    m_eLook = options.look;
    const Size window = BMLayout::size();
    setContentSize({window.width, window.height - kPageHead});
    setClipping(true);
    // The same fractions serve as place and as anchor: at scale 1 the ground covers the window
    // exactly, and a larger scale leaves this point on the horizon where it is.
    const Point nearest{kPlaceFoot.x, kHorizon};
    m_pView = add(Node::create());
    m_pGround =
        m_pView->add(Node::create(), {.at = {nearest.x * window.width, nearest.y * window.height}, .anchor = nearest});
    m_pGround->setContentSize(window);
    // The list has to be tested for entries before the first one is read; a wall of level 0 counts
    // as none.
    const bool isWalled = !battle.walldefendinfo().empty() && battle.walldefendinfo(0).walllevel() > 0;
    addHalf(BattleSide::Attack, createGround(BattleSide::Attack, options, "field_camp"));
    if (!isWalled) {
        addHalf(BattleSide::Defence, createGround(BattleSide::Defence, options, "field_wilds"));
    } else if (Sprite* castle = addHalf(BattleSide::Defence, createCastle(options))) {
        m_pTown = castle->add(Node::create());
        m_pTown->setContentSize(castle->getContentSize());
    }
    if (battle.has_basewildid()) {
        // Drops the last three digits and takes the three before them: 5012003 leaves 12003, and
        // that gives 12.
        m_oStrPlace = getBattlePlace(battle.basewildid() % 1'000'000 / 1000, m_eLook);
        m_pPlace = stand(m_oStrPlace);
    } else if (!options.place.empty()) {
        // Not kept in m_pPlace, so approach(), burstGate() and sack() leave this one as it is.
        stand(options.place);
    } else {
        return true;
    }
    // They stand before it.
    if (!isWalled)
        m_pFlags = addHalf(BattleSide::Defence, createGround(BattleSide::Defence, options, "field_wild_flags"));
    return true;
}

Sprite* BattleLand::stand(const std::string& picture) {
    const Point foot = m_pGround->at(kPlaceFoot.x, kPlaceFoot.y);
    Sprite* place = m_pGround->add(Sprite::create(picture), {.at = foot, .anchor = {0.5f, 0}});
    if (place == nullptr) return nullptr;
    // Limited in scale and in height: with 380 units allowed, a picture 400 high is scaled to
    // 0.95, and one 200 high to 1.3 instead of 1.9.
    place->setScale(std::min(kPlaceScale, BMLayout::toUnits(kHighestPlace) / place->getHeight()));
    place->setColor(seenFrom(getLight(m_eLook), kPlaceUp));
    return place;
}

Sprite* BattleLand::addHalf(BattleSide side, const Ref<Sprite>& picture) {
    Sprite* half =
        m_pGround->add(picture, {.at = {m_pGround->getWidth() / 2, getHeight()}, .anchor = {mirror(side, 1), 1}});
    if (half == nullptr) return nullptr;
    const float near = getNearness(m_eLook);
    // Width and height are stretched apart, so the picture needn't have the shape of the field. At
    // a nearness of 1 it fills its half; at 1.22 what juts out of the land is clipped.
    half->setScale(near * getWidth() / 2 / half->getWidth(), near * getHeight() / half->getHeight());
    return half;
}

void BattleLand::approach(int round) {
    constexpr float kSeconds = 0.7f;
    constexpr float kStepSize = 0.17f;
    constexpr int kMostSteps = 3;
    // The replay can go back from its end, so the flames and the changed picture that sack()
    // leaves are undone here.
    if (m_pPlace != nullptr) {
        m_pPlace->removeAll();
        m_pPlace->setPicture(m_oStrPlace);
    }
    m_pGround->stopAllActions();
    // Rounds count from 0: round 0 gives 1, round 2 gives 1.34, and from round 3 on it stays at
    // 1.51.
    m_pGround->run(sineInOut(scaleTo(kSeconds, 1 + kStepSize * static_cast<float>(std::min(round, kMostSteps)))));
}

void BattleLand::burnTown(size_t rounds, size_t allRounds, bool falls) {
    if (m_pTown == nullptr) return;
    m_pTown->removeAll();
    // Those who hold it put the fires out.
    const size_t most = falls ? std::size(kFires) : 1;
    // Reckoned in whole numbers: after 2 of 3 rounds a town that falls has 5 * 2 / 3 = 3 fires.
    // Where it holds, 1 * 2 / 3 is 0, and the single fire waits for the last round. allRounds
    // mustn't be 0, nor may rounds exceed it.
    for (const Fire& fire : std::span(kFires).first(most * rounds / allRounds)) {
        if (const Ref<Sprite> flames = createAnimated("city_burning", 0.07f + 0.01f * fire.size))
            m_pTown->add(flames,
                         {.at = m_pTown->at(fire.at.x, fire.at.y), .anchor = {0.45f, 0.3f}, .scale = fire.size});
    }
}

void BattleLand::burstGate(Node& before) {
    constexpr int kBeams = 9;
    constexpr float kSeconds = 0.75f;
    if (m_pPlace == nullptr || m_eLook != FieldLook::VarnsCamp) return;
    // Kept as the picture of the place, or the next approach() would close the gate again.
    m_oStrPlace = kBrokenGate;
    m_pPlace->setPicture(m_oStrPlace);
    const Size window = BMLayout::size();
    const Point gate = before.toNode(m_pPlace->toWorld(m_pPlace->at(0.5f, 0.25f)));
    for (int i = 0; i < kBeams; ++i) {
        // Towards whoever looks, and past him.
        const Point end{(0.5f + 0.75f * scatter(i)) * window.width, (-0.12f - 0.1f * scatter(i + 3)) * window.height};
        const Point high{0, (0.16f + 0.06f * scatter(i + 5)) * window.height};
        Sprite* beam = before.add(Sprite::create("field/beam.png"), {.at = gate, .scale = 0.3f});
        if (beam == nullptr) return;
        beam->setRotation(40.0f * static_cast<float>(i));
        beam->run(sequence(
            together(curveTo(kSeconds, {gate + high, (gate + end) / 2 + high, end}),
                     sineIn(scaleTo(kSeconds, 2.6f + scatter(i + 1))), rotateBy(kSeconds, 420 * scatter(i + 2))),
            removeSelf()));
    }
}

void BattleLand::raise(const Ref<Sprite>& banner) {
    constexpr float kSinks = 0.6f;
    constexpr float kRises = 0.35f;
    constexpr float kHeight = 215;
    constexpr Point kPlace{0.61f, 0.415f};
    if (m_pFlags != nullptr)
        m_pFlags->run(sineIn(together(moveBy(kSinks, {0, -0.12f * getHeight()}), fadeOut(kSinks))));
    Sprite* raised = m_pGround->add(banner, {.at = m_pGround->at(kPlace.x, kPlace.y), .anchor = {0.1f, 0}});
    if (raised == nullptr) return;
    const float scale = BMLayout::toUnits(kHeight) / raised->getHeight();
    raised->setScale(0);
    raised->run(sequence(delay(kSinks), scaleTo(kRises, 1.2f * scale), scaleTo(kRises / 2, scale)));
}

void BattleLand::sack() {
    if (m_pPlace == nullptr || !m_pPlace->getChildren().empty()) return;
    // Not noted in m_oStrPlace, so approach() can bring back the earlier picture.
    if (m_eLook == FieldLook::VarnsCamp) m_pPlace->setPicture(kBrokenGate);
    setOnFire(m_pPlace, m_eLook);
}
