#include "sandbox/painter/story/VarnsSiege.h"

#include <iterator>
#include <utility>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Glow.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/sculpture/Hand.h"
#include "sandbox/painter/story/Deliveries.h"

using namespace ink;

namespace siege {

namespace {

Looks varn(Looks::Mood mood) {
    Looks looks = people::looksOfHero(11107);
    looks.tool = Looks::Tool::Unarmed;
    looks.spell = nullptr;
    looks.cape = nullptr;
    looks.mood = mood;
    return looks;
}

/// In the warm light of the morning.
void stand(Brush& brush, const Looks& looks, const Rect& place) {
    brush.lit([&] { brush.within(place, [&] { figure::paint(brush, looks); }); },
              [&] {
                  brush.gleam({-3, -2}, 0xfff0c0, 0.7f);
              });
}

void meadow(Brush& brush) {
    panorama::morning(brush);
    panorama::meadow(brush, {{{0, 440}, {260, 430}, {520, 438}, {768, 426}}, 0xd4dc8c, 0x3c7440, 280});
}

/// The player's wall, from the left edge of the picture on, as one sees it who stands before it.
void battlements(Brush& brush, float top, float right) {
    constexpr float kUnit = 3.6f;
    constexpr float kHigh = 104;
    constexpr float kMerlon = 110 / kUnit;
    constexpr float kMerlonHigh = 20;
    // Of the picture, what lies at the middle of all that is built.
    constexpr float kMiddle = 384;
    const auto across = [](float x) { return (x - kMiddle) / kUnit; };
    const float from = across(-20);
    const float to = across(right);
    diorama::Diorama art;
    art.lookDown(14);
    art.block({(from + to) / 2, 0, 0}, {to - from, 14, kHigh}, architecture::kLimestone);
    art.block({(from + to) / 2, 0, kHigh}, {to - from, 18, 3}, architecture::kTrim);
    for (float x = across(-40); x + kMerlon <= to + 60 / kUnit; x += 2 * kMerlon) {
        art.block({x + kMerlon / 2, 1, kHigh + 3}, {kMerlon, 11, kMerlonHigh}, architecture::kLimestone);
        art.block({x + kMerlon / 2, 1, kHigh + 3 + kMerlonHigh}, {kMerlon + 2, 13, 2}, architecture::kTrim);
    }
    const float foot = top + kUnit * (kHigh + kMerlonHigh + 5);
    const Rect area{0, top - 20, panorama::kWidth, foot - top + 30};
    const Rect seen{across(area.x), (area.y - foot) / kUnit, area.width / kUnit, area.height / kUnit};
    brush.box(area).print(art.drawAlone(seen, kUnit * brush.pixels()), area);
}

/// What shall be written on it isn't dry yet.
void paintsBoulder(Brush& brush) {
    meadow(brush);
    scenery::siegeTower(brush, {690, 452}, 130);
    brush.ellipse({230, 640}, 210, 30).fill(0x142010, 0.5f);
    // It fills a picture of its own.
    brush.within({-12, 127, 63, 63}, [&] { boulder(brush); });
    brush.path({{120, 420}, {170, 400}, {150, 470}, {215, 450}, {260, 400}, {250, 480}, {320, 430}}).line(0xb01818, 17);
    for (const auto& [x, high] : {std::pair{150.0f, 60.0f}, {250.0f, 90.0f}, {318.0f, 50.0f}})
        brush.path({{x, 440}, {x, 440 + high}}).line(0xb01818, 7);
    Looks looks = varn(Looks::Mood::Laugh);
    looks.tool = Looks::Tool::Quill;
    stand(brush, looks, {330, 170, 440, 440});
}

/// Both his hands, on the edge of a wall that hides the rest of him.
void holdOn(Brush& brush, const Looks& looks, Point middle) {
    using sculpture::Side;
    constexpr float kScale = 7.4f;
    constexpr float kHigh = 120;
    sculpture::Bones bones = sculpture::poseOf(looks);
    sculpture::Sculpture hands(figure::lightOf(looks.scene));
    for (const auto& [side, to] : {std::pair{Side::Left, -1.0f}, {Side::Right, 1.0f}}) {
        bones.reach(side, sculpture::Place::along({15 * to, kHigh, 20}, {-to, 0.1f, 0}, {0, -0.1f, 1}), {0, 0.1f, -1});
        sculpture::hand(hands, bones, looks, side);
    }
    hands.paint(brush, middle + Point{0, kScale * kHigh}, kScale);
}

/// Only his crown and his eyes are above it.
void peeps(Brush& brush) {
    meadow(brush);
    scenery::siegeTower(brush, {150, 500}, 230);
    Looks looks = varn(Looks::Mood::Surprised);
    looks.pose = Looks::Pose::Front;
    stand(brush, looks, {25, 84, 560, 560});
    battlements(brush, 420, panorama::kWidth);
    holdOn(brush, looks, {348, 444});
}

/// One of its wheels has found a hole.
void isStuck(Brush& brush) {
    meadow(brush);
    brush.turned({230, 600}, -13, [&] { scenery::siegeTower(brush, {230, 610}, 430); });
    for (const auto& [at, wide] :
         {std::pair{Point{226, 622}, 216.0f}, {Point{150, 616}, 90.0f}, {Point{310, 612}, 100.0f}})
        brush.ellipse(at, wide, 0.15f * wide).fillDown(0x9a7046, 0x54381c);
    for (const float x : {60.0f, 196.0f, 340.0f}) brush.ellipse({x, 616}, 34, 4).fill(0xe8d4b0, 0.6f);
    Looks looks = varn(Looks::Mood::Worried);
    looks.gesture = Looks::Gesture::Worries;
    stand(brush, looks, {370, 210, 420, 420});
}

/// He has left Lord Varn's service, and has time to watch others work.
void captainBets(Brush& brush) {
    meadow(brush);
    brush.ellipse({210, 650}, 150, 22).fill(0x142010, 0.5f);
    brush.within({20, 236, 400, 400}, [&] { figure::strawMan(brush); });
    Looks kell = people::looksOfHero(11069);
    kell.tool = Looks::Tool::Mug;
    kell.mood = Looks::Mood::Laugh;
    kell.cape = nullptr;
    stand(brush, kell, {330, 200, 440, 440});
}

/// It ends where the wall is only half as high.
void measures(Brush& brush) {
    meadow(brush);
    scenery::siegeTower(brush, {640, 560}, 420);
    battlements(brush, 130, 290);
    for (const float x : {0.0f, 74.0f})
        brush.path({{210 + x, 700}, {120 + x, 320}}).line(kWood.dark, 16).line(0xc08850, 9);
    for (float up = 0; up < 1; up += 0.12f) {
        const Point left{210 - 90 * up, 690 - 370 * up};
        brush.path({left, left + Point{74, 0}}).line(kWood.dark, 13).line(0xd8a468, 7);
    }
    Looks looks = varn(Looks::Mood::Worried);
    looks.nod = -12;
    stand(brush, looks, {300, 220, 420, 420});
}

}  // namespace

void beforeWall(Brush& brush, int number) {
    constexpr void (*kScenes[])(Brush&) = {paintsBoulder, peeps, isStuck, captainBets, measures};
    kScenes[number % std::size(kScenes)](brush);
}

}  // namespace siege
