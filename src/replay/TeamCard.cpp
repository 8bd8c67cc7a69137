/*
 * Draws a fighting team as at most eighteen soldiers in four ranks with its number below them, and
 * shows by small movements how the fight goes for it. Init picks the looks first, then makes a
 * node for the ranks and puts banner and soldiers into it, so that one change of sign mirrors them
 * together. The soldiers are kept in the order in which they were placed: setCount takes them off
 * the end of that list, and later movements run for those still in it.
 */
#include "replay/TeamCard.h"

#include <algorithm>
#include <cmath>

#include "engine/actions/Actions.h"
#include "model/ModelTypes.h"
#include "uikit/BMLayout.h"
#include "uikit/maps/NamePlate.h"

namespace {

// In the pixels of pictures.
constexpr Size kSize{300, 240};
constexpr float kFeet = 6;
constexpr float kNumberY = -14;

/// One behind the other, smaller and closer together the further away they are.
struct Rank {
    int places;
    float feet;
    float step;
    float scale;
    uint8_t light;
};
// The places add up to 18, the most that getShown gives back, so that everybody finds one.
constexpr Rank kRanks[] = {
    {3, 0, 96, 0.92f, 255}, {4, 44, 76, 0.72f, 220}, {5, 80, 61, 0.57f, 190}, {6, 108, 50, 0.46f, 160}};
/// Engines, towers and traps are large, and stand side by side.
constexpr int kMostEngines = 3;

/// As small as the cards of the queue.
constexpr float kScaleInQueue = 0.4f;

bool isManned(int soldierType) {
    return soldierType >= 100'000 && SoldierKind{soldierType}.grade() < 3;
}

/// How many stand for so many: all of a few, and eighteen for a thousand.
int getShown(int count, bool isManned) {
    // Each doubling adds 1.7 men: 50 are shown as 10, 100 as 12, and 1024 reach the limit of 18.
    // The logarithm needs at least 1; for a count of 0 the smaller of both below is still 0, and
    // nobody stands there.
    const float many = isManned ? 1 + 1.7f * std::log2(static_cast<float>(std::max(count, 1))) : kMostEngines;
    return std::clamp(std::min(count, static_cast<int>(many)), 0, 18);
}

/// Three men take turns, so that neighbours differ.
std::string getPicture(int soldierType, size_t place) {
    return "battle/warrior_" + std::to_string(soldierType + 1'000'000 * static_cast<int>(place % 3)) + ".png";
}

}  // namespace

bool TeamCard::init(BattleSide side, const ItemPiece& team) {
    const int looks = getLooks(team.roleName, team.soldierType);
    // Comes before getShown, and is kept because setCount must count by the same rule later.
    m_bIsManned = isManned(looks);
    setContentSize({BMLayout::toUnits(kSize.width), BMLayout::toUnits(kSize.height)});
    setAnchor({0.5f, 0.5f});
    setPassesOpacity(true);
    m_pRanks = add(Node::create(), {.at = {getWidth() / 2, BMLayout::toUnits(kFeet)}});
    m_pRanks->setScaleX(forward(side, 1));
    if (m_bIsManned) addBanner(side, team);
    addRanks(looks, getShown(team.countBefore, m_bIsManned));
    // Beside the ranks, not in them: the digits would be mirrored with the soldiers.
    m_pCount = add(NamePlate::create(std::to_string(team.countBefore), {.size = 34}),
                   {.at = {getWidth() / 2, BMLayout::toUnits(kNumberY)}, .z = 1});
    return true;
}

void TeamCard::addBanner(BattleSide side, const ItemPiece& team) {
    const char* banner = team.roleName.empty()        ? "battle/banner_black.png"
                         : side == BattleSide::Attack ? "battle/banner_red.png"
                                                      : "battle/banner_blue.png";
    // Its depth lies between the third rank, at -80 to -86, and the fourth, which begins at -108.
    m_pRanks->add(Sprite::create(banner),
                  {.at = Point{BMLayout::toUnits(-78), BMLayout::toUnits(70)}, .z = -100, .anchor = {0.1f, 0}});
}

void TeamCard::addRanks(int soldierType, int count) {
    int left = count;
    for (const Rank& rank : kRanks) {
        const int standing = std::min(left, rank.places);
        for (int i = 0; i < standing; ++i) {
            // From the middle outwards: whoever is left stands there.
            const int aside = i % 2 == 0 ? i / 2 : -(i + 1) / 2;
            // An even number has nobody in the middle, so it moves by half a step: four men stand
            // at 0.5, -0.5, 1.5 and -1.5 steps, three at 0, -1 and 1.
            const float x = (static_cast<float>(aside) + (standing % 2 == 0 ? 0.5f : 0.0f)) * rank.step;
            // No rank is quite straight.
            const float y = rank.feet + static_cast<float>(i * 5 % 3) * 3;
            Sprite* soldier = m_pRanks->add(Sprite::create(getPicture(soldierType, m_vecSoldiers.size())),
                                            {.at = {BMLayout::toUnits(x), BMLayout::toUnits(y)},
                                             .z = -static_cast<int>(y),
                                             .anchor = {0.5f, 0.03f},
                                             .scale = rank.scale});
            if (soldier == nullptr) return;
            soldier->setColor({rank.light, rank.light, rank.light});
            m_vecSoldiers.push_back(soldier);
        }
        left -= standing;
    }
}

void TeamCard::grow(float wait, float seconds) {
    setScale(kScaleInQueue);
    run(sequence(delay(wait), scaleTo(seconds, 1)));
    // 2.5 times as large in a card of 0.4: the number begins at its full size, and both reach 1
    // together.
    m_pCount->setScale(1 / kScaleInQueue);
    m_pCount->run(sequence(delay(wait), scaleTo(seconds, 1)));
    // They march.
    constexpr int kSteps = 4;
    // Four times up and down are eight moves, which end just when the card has grown.
    const float step = seconds / (2 * kSteps);
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        const float up = BMLayout::toUnits(i % 2 == 0 ? 7.0f : 4.0f);
        m_vecSoldiers[i]->run(
            sequence(delay(wait), repeat(kSteps, sequence(moveBy(step, {0, up}), moveBy(step, {0, -up})))));
    }
}

void TeamCard::setCount(int count) {
    m_pCount->setText(std::to_string(count));
    constexpr float kFall = 0.35f;
    const auto standing = static_cast<size_t>(getShown(count, m_bIsManned));
    // Takes the outermost of the rearmost rank first. From 100 to 50 men two fall, as 12 were
    // shown and 10 remain. A larger count changes the number but brings nobody back.
    for (; m_vecSoldiers.size() > standing; m_vecSoldiers.pop_back())
        m_vecSoldiers.back()->run(together(rotateBy(kFall, -70), fadeOut(kFall)));
}

void TeamCard::cheer() {
    const float up = BMLayout::toUnits(18);
    for (size_t i = 0; i < m_vecSoldiers.size(); ++i) {
        // Not all at once.
        const float wait = 0.09f * static_cast<float>(i * 3 % 5);
        // The waits are 0, 0.27, 0.09, 0.36 and 0.18 seconds, then the same again for the next
        // five.
        m_vecSoldiers[i]->run(sequence(
            delay(wait),
            repeat(6, sequence(sineOut(moveBy(0.14f, {0, up})), sineIn(moveBy(0.14f, {0, -up})), delay(0.12f)))));
    }
}

void TeamCard::turnRound() {
    // Turns the banner as well, which stands among the ranks; a second call would turn them back.
    m_pRanks->setScaleX(-m_pRanks->getScaleX());
    add(Sprite::create("shot/whiteFlag.png"), {.at = at(0.5f, 0.8f), .z = -1, .anchor = {0.1f, 0}});
}
