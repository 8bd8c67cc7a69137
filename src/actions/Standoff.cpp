/*
 * Shows two armies facing each other while the time to the fight runs down. init sets them up, the
 * right one mirrored, and starts three timers that all measure against m_lBegin. The sides shout
 * in turn until the fight begins; the attackers bring up ladders and a catapult while more than
 * ten seconds are left, and in the last ten all men leap each second. m_iTurn and m_iPrepared
 * carry the shouts and the preparations from one tick to the next.
 */
#include "actions/Standoff.h"

#include "base/BMClock.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/people/TroopScene.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/Steps.h"

namespace {

// Of the whole width, for each side: at 1000 wide each gets 440, and 120 stay free between them.
constexpr float kArmyWidth = 0.44f;
constexpr int kHostOf = 200;

// Longer than a shout lasts, so that one plate is gone 0.4 seconds before the next appears.
constexpr float kBetweenShouts = 1.9f;
constexpr float kShoutSeconds = 1.5f;
constexpr float kBetweenNews = 9;
/// Before the place that they fight for, and behind both armies.
constexpr int kBehindArmies = -1;
constexpr float kLetters = 26;
/// Of a man's height, where all faces stay free.
constexpr float kWordsHeight = 0.16f;
/// In pixels.
constexpr float kLeap = 22;
constexpr float kBeatLeap = 12;
constexpr int64_t kBeatsBefore = 10'000;

/// After the first word of either side, in turn.
constexpr Text kTaunts[] = {Text::IsThatAllOfYou, Text::TheirBootsAreMine, Text::HoldTheLine};

}  // namespace

bool Standoff::init(const Armies& armies, Size size, int64_t begin) {
    setContentSize(size);
    m_lBegin = begin;
    const Size room{kArmyWidth * size.width, size.height};
    // If neither side attacks, the left one is taken for the attacker.
    m_bIsTurned = armies[1].attacks;
    m_iAttackers = armies[m_bIsTurned ? 1 : 0].looks;
    for (size_t i = 0; i < armies.size(); ++i) {
        const auto& [looks, soldiers, oath, attacks] = armies[i];
        Node* army = add(Node::create(), {.at = {i == 0 ? 0 : size.width, 0}});
        // The right army starts at the right edge and is mirrored, so the same places inside it
        // serve for both sides.
        army->setScale(i == 0 ? 1.0f : -1.0f, 1);
        // All others stand behind them.
        if (soldiers >= kHostOf)
            army->add(Sprite::create(formatStr("battle/host_%d.png", looks)),
                      {.at = {0.4f * room.width, 0.2f * room.height}, .anchor = {0.5f, 0}, .width = 1.1f * room.width});
        m_arrMen[i] = army->add(TroopScene::createSoldiers(looks, soldiers, room),
                                {.at = {0.5f * room.width, 0}, .anchor = {0.5f, 0}});
        m_arrOaths[i] = oath;
    }
    schedule({this, &Standoff::shout}, {.every = kBetweenShouts});
    schedule({this, &Standoff::beat}, {.every = 1});
    schedule({this, &Standoff::prepare}, {.every = kBetweenNews});
    return Node::init();
}

void Standoff::shout() {
    if (m_lBegin <= getMillisServer()) return;
    // Even turns belong to the left side, odd ones to the right, and a round is one turn of each:
    // turns 0 and 1 are round 0, turns 2 and 3 are round 1.
    const size_t side = m_iTurn % 2;
    // Counts on before the test for men, so that a side without any loses its turn and the other
    // still gets to speak.
    const size_t round = m_iTurn++ / 2;
    const auto& men = m_arrMen[side]->getChildren();
    if (men.empty()) return;
    // Goes from the last man to the first and begins again: of four men it takes 3, 2, 1, 0 and
    // then 3.
    Node& man = *men[men.size() - 1 - round % men.size()];
    man.run(leap(kShoutSeconds / 4, kLeap));
    // m_iTurn has moved on already, so turn 2 reads 3 - 3 = 0 and begins with the first taunt. In
    // round 0 it is 1 or 2 and the index would be wrong, but there the oath is taken.
    const Text words = round == 0 ? m_arrOaths[side] : kTaunts[(m_iTurn - 3) % std::size(kTaunts)];
    // By way of the world's coordinates, as the man may stand in the mirrored army. The plate is
    // added to the standoff itself, or its letters would be mirrored too.
    const Point knees = man.getWorldTransform().apply(Point{man.getWidth() / 2, kWordsHeight * man.getHeight()});
    const Ref<NamePlate> plate = NamePlate::create(TranslateUI(words), {.size = kLetters});
    const Point place = getWorldTransform().inverse().apply(knees);
    const float half = plate->getWidth() / 2;
    // Keeps the whole plate inside: 200 wide in a standoff of 600, its middle stays between 100
    // and 500.
    add(plate, {.at = {std::clamp(place.x, half, getWidth() - half), place.y}, .z = 1});
    plate->run(sequence(delay(kShoutSeconds), removeSelf()));
}

void Standoff::beat() {
    const int64_t left = m_lBegin - getMillisServer();
    if (left <= 0 || left > kBeatsBefore) return;
    // Of the ten beats one falls into this first second, so the music is started once: with 9,300
    // ms left it starts, with 8,300 it doesn't.
    if (left > kBeatsBefore - 1000) AudioMgr::sharedInstance().musicTroopReady();
    for (const Node* men : m_arrMen) {
        for (const Ref<Node>& man : men->getChildren()) man->run(leap(0.3f, kBeatLeap));
    }
}

void Standoff::prepare() {
    struct Step {
        void (Standoff::*act)(float x);
        float x;
    };
    constexpr Step kSteps[] = {{&Standoff::bringLadder, 0.46f},
                               {&Standoff::callFromWall, 0.5f},
                               {&Standoff::bringCatapult, 0.44f},
                               {&Standoff::bringLadder, 0.53f},
                               {&Standoff::callFromWall, 0.5f}};
    // The longest step takes 4.9 seconds, so one that starts with more than ten left is over
    // before the fight. Each step is used once.
    if (m_lBegin - getMillisServer() <= kBeatsBefore || m_iPrepared >= std::size(kSteps)) return;
    // Counts on before the step runs; callFromWall relies on that for its words.
    const Step& step = kSteps[m_iPrepared++];
    (this->*step.act)(step.x);
}

Point Standoff::getPlace(float x, float y) const {
    return at(m_bIsTurned ? 1 - x : x, y);
}

void Standoff::bringLadder(float x) {
    constexpr float kRuns = 2.2f;
    constexpr float kRises = 0.5f;
    constexpr float kLeans = 72;
    constexpr float kShoulder = 0.14f;
    constexpr int kPaces = 9;
    const Point from = getPlace(-0.1f, 0.2f);
    const Point wall = getPlace(x, 0.24f);
    for (const float before : {-0.05f, 0.05f}) {
        Sprite* man = add(Sprite::create(formatStr("battle/run_%d.png", m_iAttackers)),
                          {.at = from + Point{before * getWidth(), 0},
                           .z = kBehindArmies,
                           .anchor = {0.5f, 0.05f},
                           .height = 0.3f * getHeight()});
        if (man == nullptr) return;
        man->setFlipX(m_bIsTurned);
        // The men face the other way for the run back, whichever side they came from.
        const auto turn = [man] { man->setFlipX(!man->isFlipX()); };
        man->run(sequence(together(moveBy(kRuns, wall - from), takeSteps(kPaces, kRuns, 6)), delay(kRises),
                          call({man, turn}), together(moveBy(kRuns, from - wall), takeSteps(kPaces, kRuns, 6)),
                          removeSelf()));
    }
    const Point shoulder{0, kShoulder * getHeight()};
    Sprite* ladder = add(Sprite::create("field/ladder.png"),
                         {.at = from + shoulder, .z = kBehindArmies, .width = 0.2f * getWidth()});
    if (ladder == nullptr) return;
    // Moves as far and as long as the men do, so it stays on their shoulders. Then it tilts and
    // rises while they wait, and it remains at the wall after they have left.
    ladder->run(sequence(moveBy(kRuns, wall - from), sineOut(together(rotateTo(kRises, m_bIsTurned ? kLeans : -kLeans),
                                                                      moveBy(kRises, shoulder)))));
}

void Standoff::bringCatapult(float x) {
    constexpr float kRolls = 3;
    // Takes the place of the last three digits of the attackers' looks: 2315 would become 2000 +
    // 340 = 2340.
    constexpr int kCatapult = 340;
    // Of the same house and side.
    const int looks = m_iAttackers / 1000 * 1000 + kCatapult;
    Sprite* engine =
        add(Sprite::create(formatStr("battle/warrior_%d.png", looks)),
            {.at = getPlace(-0.1f, 0.08f), .z = kBehindArmies, .anchor = {0.5f, 0.05f}, .height = 0.42f * getHeight()});
    if (engine == nullptr) return;
    engine->setFlipX(m_bIsTurned);
    // Nothing removes it, so it stands there for the rest of the wait.
    engine->run(together(sineOut(moveTo(kRolls, getPlace(x, 0.08f))), takeSteps(12, kRolls, 3)));
}

void Standoff::callFromWall(float x) {
    constexpr float kStays = 3;
    constexpr float kPops = 0.12f;
    // m_iPrepared is 2 at the first call and 5 at the second, which gives the taunts 0 and 1.
    const Text words = kTaunts[m_iPrepared / 3];
    Node* call = add(NamePlate::create(TranslateUI(words), {.size = kLetters}), {.at = getPlace(x, 0.8f), .z = 1});
    call->setScale(0.3f);
    call->run(sequence(scaleTo(kPops, 1.2f), scaleTo(kPops, 1), delay(kStays), removeSelf()));
}
