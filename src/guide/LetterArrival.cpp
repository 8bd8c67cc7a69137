/*
 * Plays the entrance of a letter whose sheet already has its final place and size. From the
 * arrival letArrive picks one function, which takes that state as the end, sets up the beginning
 * and starts timed actions. In some the sheet itself flies or slides in; in the others it stays
 * hidden until a lid, a pillow or a boulder covers it. Actions on different nodes know nothing of
 * each other and meet only because their delays add up to the same moment, so a changed duration
 * has to be matched in the others.
 */
#include "guide/LetterArrival.h"

#include <vector>

#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/Shake.h"

namespace {

/// Until all of the picture is there.
constexpr float kBegins = 0.4f;
constexpr int kBeforeSheet = 3;

// Scales both coordinates to the layout's units; a positive y leads upwards.
Point pixels(float x, float y) {
    return Point{x, y} * BMLayout::toUnits(1);
}

/// Nobody sees it until then.
void hideUntil(Node& sheet, float seconds) {
    sheet.setVisible(false);
    sheet.run(sequence(delay(seconds), show()));
}

// Runs from within delayed actions, so the group must still have a parent when the blow falls.
void hit(Node& group, float strength) {
    AudioMgr::sharedInstance().musicSwordCollide();
    // With the ground that it stands on.
    group.getParent()->run(shake(strength));
}

/// Something as wide as told, before the sheet's middle.
Sprite* addBefore(Node& group, const Node& sheet, const char* picture, float width) {
    // The middle is reckoned as half the scaled height above the sheet's position, so the sheet
    // must still have its final scale when this is called.
    const Point middle = sheet.getPosition() + Point{0, sheet.getScaleY() * sheet.getHeight() / 2};
    return group.add(Sprite::create(picture),
                     {.at = middle, .z = kBeforeSheet, .anchor = {0.5f, 0.5f}, .width = BMLayout::toUnits(width)});
}

void nail(Node& group, Node& sheet) {
    constexpr float kFlies = 0.2f;
    const float scale = sheet.getScale();
    sheet.setScale(2.6f * scale);
    sheet.setRotation(-38);
    sheet.setOpacity(0);
    // The blow falls when the sheet has reached its size: 0.4 + 0.25 + 0.04 + 0.2 = 0.89 seconds.
    // The three short turns after it let the sheet quiver and end upright.
    sheet.run(sequence(
        delay(kBegins + 0.25f), fadeIn(0.04f), powerIn(together(scaleTo(kFlies, scale), rotateTo(kFlies, 0)), 2),
        call({&sheet, [&group] { hit(group, 20); }}), rotateTo(0.05f, 2.5f), rotateTo(0.1f, -1.2f), rotateTo(0.1f, 0)));
}

void serve(Node& group, Node& sheet) {
    constexpr float kLifts = 0.55f;
    Sprite* lid = addBefore(group, sheet, "letter/lid.png", 740);
    if (lid == nullptr) return;
    // It is larger than its lid.
    const float scale = sheet.getScale();
    // Not before addBefore, which would otherwise put the lid around the middle of the smaller
    // sheet.
    sheet.setScale(0.7f * scale);
    // The lid waits 0.7 seconds and rattles for 0.16, so the sheet appears at 0.86, just as the
    // lid begins to rise. It grows to its full size from 1.02 on, while the lid flies off.
    hideUntil(sheet, kBegins + 0.46f);
    sheet.run(sequence(delay(kBegins + 0.62f), powerOut(scaleTo(0.3f, scale), 2)));
    lid->run(sequence(delay(kBegins + 0.3f), rotateTo(0.08f, -3), rotateTo(0.08f, 3),
                      powerIn(together(moveBy(kLifts, pixels(90, 720)), rotateTo(kLifts, 34)), 1.6f), removeSelf()));
}

void throwIt(Node& group, Node& sheet) {
    constexpr float kFlies = 0.6f;
    const Point end = sheet.getPosition();
    sheet.setPosition(end + pixels(820, 260));
    // The first two points lie higher than the start, 520 and 420 against 260, so the sheet rises
    // before it comes down.
    const Curve way{end + pixels(500, 520), end + pixels(120, 420), end};
    sheet.setRotation(-700);
    sheet.run(sequence(delay(kBegins), together(curveTo(kFlies, way), rotateTo(kFlies, 6)),
                       call({&sheet, [&group] { hit(group, 9); }}), sineOut(rotateTo(0.25f, 0))));
}

// Goes 26 pixels too far and then back to its end. The group is unused, but all ways need the same
// signature for the table in letArrive.
void slide(Node& /*group*/, Node& sheet) {
    const Point end = sheet.getPosition();
    sheet.setPosition(end + pixels(860, 0));
    sheet.setRotation(9);
    sheet.run(sequence(delay(kBegins), powerOut(together(moveTo(0.6f, end - pixels(26, 0)), rotateTo(0.6f, -3)), 2.4f),
                       sineInOut(together(moveTo(0.25f, end), rotateTo(0.25f, 0)))));
}

void addFeathers(Node& group, Point from) {
    constexpr int kFeathers = 16;
    // Neither 7 nor 11 shares a divisor with 16, so no two feathers get the same share in either
    // direction. Another number of feathers should keep it so.
    for (int i = 0; i < kFeathers; ++i) {
        // Scattered, but the same each time.
        const Point spread{static_cast<float>(i * 7 % kFeathers) / kFeathers - 0.5f,
                           static_cast<float>(i * 11 % kFeathers) / kFeathers};
        Sprite* feather = group.add(Sprite::create("vista/feather.png"), {.at = from, .z = kBeforeSheet + 1});
        if (feather == nullptr) return;
        // For i = 1 the spread is -0.0625 and 0.6875, which makes 56.25 pixels to the left and 340
        // up.
        const Point up = pixels(900 * spread.x, 120 + 320 * spread.y);
        // Lasts longer than the 1.35 seconds of the other sequence, so a feather turns until it is
        // removed.
        feather->run(rotateBy(2.2f, 500 * spread.x));
        feather->run(sequence(powerOut(moveBy(0.35f, up), 2), moveBy(0.8f, pixels(70 * spread.x, -560)), fadeOut(0.2f),
                              removeSelf()));
    }
}

void throwPillow(Node& group, Node& sheet) {
    constexpr float kFlies = 0.45f;
    Sprite* pillow = addBefore(group, sheet, "letter/pillow.png", 520);
    if (pillow == nullptr) return;
    const Point end = pillow->getPosition();
    const float scale = pillow->getScale();
    // The pillow lands at the same moment, 0.85 seconds, and hides how the sheet appears behind
    // it.
    hideUntil(sheet, kBegins + kFlies);
    // From his hand.
    pillow->setPosition(end + pixels(130, 330));
    pillow->setScale(0.2f * scale);
    // Runs long after this function has returned, so the end is captured as a copy, while the
    // group has to outlive the flight.
    const auto burst = [&group, end] {
        hit(group, 16);
        addFeathers(group, end);
    };
    pillow->run(sequence(delay(kBegins),
                         powerIn(together(moveTo(kFlies, end), scaleTo(kFlies, scale), rotateBy(kFlies, 350)), 1.6f),
                         call({pillow, burst}), delay(0.12f),
                         powerIn(together(moveBy(0.5f, pixels(-40, -900)), rotateBy(0.5f, 24)), 2), removeSelf()));
}

void rollBoulder(Node& group, Node& sheet) {
    constexpr float kRolls = 0.6f;
    Sprite* boulder = addBefore(group, sheet, "letter/boulder.png", 800);
    if (boulder == nullptr) return;
    const Point end = boulder->getPosition();
    const float scale = boulder->getScale();
    // The boulder sets out at 0.2 seconds and strikes at 0.8, when the sheet appears behind it. It
    // rests for 0.3 seconds before it shrinks and fades.
    hideUntil(sheet, kBegins - 0.2f + kRolls);
    boulder->setPosition(end + pixels(-60, 300));
    boulder->setScale(0.1f * scale);
    boulder->run(sequence(delay(kBegins - 0.2f),
                          powerIn(together(moveTo(kRolls, end), scaleTo(kRolls, scale), rotateTo(kRolls, 720)), 1.7f),
                          call({boulder, [&group] { hit(group, 26); }}), delay(0.3f),
                          together(scaleTo(0.3f, 0.8f * scale), fadeOut(0.3f)), removeSelf()));
}

}  // namespace

void letArrive(Node& group, Node& sheet, Arrival arrival) {
    using Way = void (*)(Node&, Node&);
    // In the order of Arrival, whose value is the index: a new arrival needs its function at the
    // same place here.
    constexpr Way kWays[] = {nail, serve, throwIt, slide, throwPillow, rollBoulder};
    kWays[static_cast<size_t>(arrival)](group, sheet);
}
