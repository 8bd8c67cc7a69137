/*
 * Moves one fighter frame by frame. act() first eases his lean, then plays a pending answer or
 * lets his deed choose between walking, striking, falling and leaving; these change place, pose
 * and height, and show() turns them into the sprite's position, scale and order. The field wait is
 * shared: a countdown while he strikes, a running clock while he walks, cheers or falls. Two who
 * name each other as foe read each other's beat and wait to take turns. Once leave() has dropped
 * the body, act() must not be called again.
 */
#include "replay/Brawler.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "base/ToInt.h"
#include "engine/actions/Actions.h"
#include "replay/Arms.h"
#include "uikit/BMLayout.h"

namespace {

constexpr float kAnswers = 0.65f;

struct Beat {
    Fighter::Pose pose;
    float seconds;
    float up;
};
// Swing and strike together last 0.44 seconds, just as long as the parry, so two men half a round
// apart stay in step. Change one length and the others must follow.
constexpr Beat kBeats[] = {{Fighter::kSwings, 0.2f, 4}, {Fighter::kStrikes, 0.24f, 0}, {Fighter::kParries, 0.44f, 0}};
constexpr int kWardsOff = 2;

}  // namespace

float Brawler::getDistance(Point world) const {
    // From his breast.
    constexpr Point kBreast{0.46f, 0.32f};
    return (body->toWorld(body->at(kBreast.x, kBreast.y)) - world).length();
}

void Brawler::take(Fighter::Pose next) {
    // The picture is changed only with the pose, so this may be called in every frame.
    if (std::exchange(pose, next) != next) body->setPicture(Fighter::getPicture(looks, pose));
}

// Only notes the answer; act() plays it and lets the deed rest until the time is up.
void Brawler::answer(Fighter::Pose next, float way) {
    answers = kAnswers;
    lunges = way;
    take(next);
}

void Brawler::lean(float seconds) {
    struct Lean {
        Fighter::Pose pose;
        float degrees;
        float reaches;
    };
    constexpr Lean kLeans[] = {{Fighter::kSwings, -9, -8},
                               {Fighter::kStrikes, 12, 16},
                               {Fighter::kParries, -6, -4},
                               {Fighter::kRuns, 5, 0},
                               {Fighter::kStrides, 5, 0}};
    constexpr float kHaste = 16;
    const auto* found = std::ranges::find(kLeans, pose, &Lean::pose);
    // A blow throws back whoever wards it off.
    constexpr Lean kStruck{Fighter::kParries, -15, -20};
    const bool isStruck = pose == Fighter::kParries && meetsFoe() && foe->pose == Fighter::kStrikes;
    const Lean goal = isStruck ? kStruck : found != std::end(kLeans) ? *found : Lean{pose, 0, 0};
    // A share of what is still missing, capped at 1 so that a long frame can't overshoot. At 0.025
    // seconds it is 0.4: from 0 towards 12 degrees he gets to 4.8, then to 7.68.
    const float share = std::min(kHaste * seconds, 1.0f);
    leans += share * (goal.degrees - leans);
    reaches += share * (goal.reaches - reaches);
}

void Brawler::show(float up, float way) const {
    constexpr float kTall = 0.96f;
    constexpr float kTaller = 0.05f;
    const float size = (kTall + kTaller * scatter(dice + 1)) * ground->getSize(place.y);
    const float scale = Ground::toUnits(size * BMLayout::factor().value);
    const float ahead = way < 0 ? -1 : 1;
    body->setPosition(ground->at(BattleSide::Attack, place) +
                      Point{Ground::toUnits(ahead * reaches * size), Ground::toUnits((up + steps) * size)});
    // The fallen lie flat below all who stand, and no two of them quite in the same direction.
    constexpr int kOnGround = 1000;
    constexpr float kTurned = 4;
    const bool isDown = deed == Deed::Lies;
    // Some fall forward.
    const bool isTurned = isDown && dice % 3 == 1;
    // A negative scale mirrors him to look left; a fallen man with dice 1, 4, 7 and so on is
    // mirrored once more.
    body->setScale((way < 0) != isTurned ? -scale : scale, scale);
    body->setRotation(isDown ? kTurned * scatter(dice) : ahead * leans);
    // Who stands farther up is drawn behind: at 50 the order is -50, or -1050 if he lies. The tint
    // below is set only when this order changes.
    const int order = -toInt(place.y) - (isDown ? kOnGround : 0);
    if (body->getZOrder() == order) return;
    body->setZOrder(order);
    // Whoever only waits stands back from those who fight.
    body->setColor(seenFrom(light, deed == Deed::Fights ? 0 : place.y));
}

// Tells of his doom in one frame only, as it is cleared then. Whoever flees is sent off here and
// yields false; for the others the caller has to set the fall.
bool Brawler::meetsDoom(float seconds) {
    if (!doom || (*doom -= seconds) > 0) return false;
    doom.reset();
    if (flees && stands()) deed = Deed::Leaves;
    return stands();
}

void Brawler::act(float seconds, float push) {
    lean(seconds);
    if (answers > 0 && stands()) {
        answers -= seconds;
        const Point stands = place;
        const float share = std::max(answers, 0.0f) / kAnswers;
        // The lunge is added for this one picture and taken back below, so his real place doesn't
        // drift. The curve is 0 at both ends and 1 halfway: with 0.325 seconds left he is the full
        // lunge away.
        place.x += forward(side, 4 * lunges * share * (1 - share));
        show(22 * std::abs(std::sin(10 * answers)), forward(side, 1));
        place = stands;
        return;
    }
    switch (deed) {
        case Deed::Waits:
            if (walk(spot + Point{push, 0}, seconds)) take(Fighter::kStands);
            break;
        case Deed::Fights:
            if (walk(spot + Point{push, 0}, seconds)) strike(seconds);
            break;
        case Deed::Storms:
            if (walk(spot, seconds)) strike(seconds);
            break;
        case Deed::Cheers:
            if (!walk(spot, seconds)) break;
            take(Fighter::kCheers);
            // Serves as the clock of his jumps, and the dice shift it, so that a crowd doesn't
            // jump as one.
            wait += seconds;
            show(14 * std::abs(std::sin(9 * wait + static_cast<float>(dice))), forward(side, 1));
            break;
        case Deed::Falls:
            fly(seconds);
            break;
        case Deed::Lies:
            break;
        case Deed::Leaves:
            leave(seconds);
            break;
    }
}

bool Brawler::walk(Point goal, float seconds) {
    constexpr float kOnFoot = 300;
    constexpr float kOnHorse = 390;
    constexpr float kClose = 3;
    const Point way = goal - place;
    const float length = way.length();
    steps = 0;
    if (length < kClose) return true;
    const float step = (isOnHorse(getType()) ? kOnHorse : kOnFoot) * seconds;
    place = step >= length ? goal : place + way * (step / length);
    // A push isn't a walk, but his feet follow it.
    constexpr float kPushed = 24;
    constexpr float kLow = 7;
    constexpr float kShort = 8;
    // Small shifts of those who wait or fight count as being there, so blows go on while the line
    // is pushed. Whoever already runs goes on until he is within 3 of his goal.
    if (deed <= Deed::Fights && length < kPushed && !runs()) {
        steps = kLow * std::abs(std::sin(place.x / kShort));
        show(0, forward(side, 1));
        return true;
    }
    wait += seconds;
    constexpr float kHigh = 0.55f;
    const float leaps = std::abs(std::sin(13 * wait + static_cast<float>(dice)));
    take(leaps > kHigh ? Fighter::kRuns : Fighter::kStrides);
    show(12 * leaps, way.x);
    return false;
}

bool Brawler::meetsFoe() const {
    // The foe must not be running, but his own pose isn't asked: strike() calls this while he
    // still has the pose of his run.
    return foe != nullptr && foe->foe == this && deed == Deed::Fights && foe->deed == Deed::Fights && !foe->runs() &&
           fightsHandToHand(getType());
}

void Brawler::answerBlows() {
    // He wards off while the other one swings and strikes.
    beat = foe->beat == kWardsOff ? 0 : kWardsOff;
    wait = foe->wait;
    if (foe->beat == 0) wait += kBeats[1].seconds;
    if (beat != 0) return;
    wait -= kBeats[1].seconds;
    if (wait > 0) return;
    beat = 1;
    wait += kBeats[1].seconds;
}

void Brawler::strike(float seconds) {
    // He has just arrived, and wait still holds the clock of his walk, so it has to be set anew
    // before it counts down.
    if (runs()) {
        wait = kBeats[beat].seconds;
        if (meetsFoe()) answerBlows();
    }
    wait -= seconds;
    if (wait <= 0) {
        beat = (beat + 1) % static_cast<int>(std::size(kBeats));
        // Added, not set, so that the overrun of a frame isn't lost: from -0.02 a strike begins
        // with 0.22 left.
        wait += kBeats[beat].seconds;
        if (beat == kWardsOff && !fightsHandToHand(getType())) shoot();
        if (kBeats[beat].pose == Fighter::kStrikes && meetsFoe()) clash();
    }
    // A horse gathers itself for its leap on the ground.
    take(beat == 0 && isOnHorse(getType()) ? Fighter::kStands : kBeats[beat].pose);
    show(kBeats[beat].up, foe != nullptr ? foe->place.x - place.x : forward(side, 1));
}

void Brawler::clash() const {
    constexpr float kSwells = 0.07f;
    constexpr float kFades = 0.14f;
    constexpr float kHigh = 88;
    const float size = ground->getSize(place.y);
    const Point between = (body->getPosition() + foe->body->getPosition()) / 2;
    Sprite* sparks = body->getParent()->add(Sprite::create("duel/sparks.png"),
                                            {.at = between + Point{0, Ground::toUnits(kHigh * size)},
                                             .z = std::max(body->getZOrder(), foe->body->getZOrder()) + 1,
                                             .height = Ground::toUnits(84 * size)});
    if (sparks == nullptr) return;
    // The sparks swell from the size they were added with, so that scale is read back first.
    const float scale = sparks->getScaleX();
    sparks->run(sequence(scaleTo(kSwells, 1.6f * scale), fadeOut(kFades), removeSelf()));
}

void Brawler::shoot() const {
    constexpr float kFlies = 0.22f;
    constexpr float kSize = 0.7f;
    const char* picture = getArms(getType()).shot;
    if (foe == nullptr || foe->body == nullptr || picture == nullptr) return;
    const Point up{0, Ground::toUnits(90 * ground->getSize(place.y))};
    Sprite* shot = body->getParent()->add(Sprite::create(picture), {.at = body->getPosition() + up, .scale = kSize});
    if (shot == nullptr) return;
    shot->setFlipX(side == BattleSide::Defence);
    // The aim is taken once; a foe who moves within these 0.22 seconds isn't followed.
    shot->run(sequence(moveTo(kFlies, foe->body->getPosition() + up), removeSelf()));
}

void Brawler::fly(float seconds) {
    struct Flight {
        float seconds;
        float high;
        /// In a second.
        float back;
    };
    constexpr Flight kFalls{0.4f, 46, 120};
    constexpr Flight kBlownAway{0.75f, 190, 190};
    const auto [flies, high, back] = isBlownAway ? kBlownAway : kFalls;
    // Counts up from the start of the fall, so wait must be 0 when the deed is set, or part of the
    // arc is skipped.
    wait += seconds;
    // No two of them fall to the same place.
    constexpr float kAside = 90;
    constexpr float kFarther = 0.6f;
    place = place + Point{-forward(side, back * (1 + kFarther * scatter(dice + 3))), kAside * scatter(dice)} * seconds;
    const float share = std::min(wait / flies, 1.0f);
    if (share >= 1) {
        // Of his picture: he lies to all sides of it.
        constexpr Point kMiddle{0.46f, 0.24f};
        // Set before show() below, which then puts him flat among the fallen. It is his last
        // picture, as act() draws nothing for those who lie.
        deed = Deed::Lies;
        body->setAnchor(kMiddle);
    }
    take(share >= 1 ? Fighter::kLies : isBlownAway ? Fighter::kTumbles : Fighter::kReels);
    // Whoever is struck falls back.
    constexpr float kBack = -40;
    constexpr float kRound = -360;
    // Overrides what lean() has eased in this same frame.
    leans = (isBlownAway ? kRound : kBack) * share;
    reaches = 0;
    // The arc peaks halfway, at 4 * 46 * 0.5 * 0.5 = 46, or at 190 if he is blown away.
    show(4 * high * share * (1 - share), forward(side, 1));
}

void Brawler::leave(float seconds) {
    constexpr float kHaste = 1.7f;
    // The goal lies at twice the edge, so he is out of sight long before he could arrive. More
    // seconds instead of more speed also quicken his legs.
    walk({-forward(side, 2 * kEdge), place.y}, kHaste * seconds);
    // He goes only when he is 470 out on his own side; beyond the other edge he still has the
    // whole field to cross.
    if (std::abs(place.x) < kEdge + 40 || forward(side, place.x) > 0) return;
    body->removeFromParent();
    body = nullptr;
}
