#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <vector>

#include "sandbox/painter/buildings/DioramaParts.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Foliage.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/Household.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Homes.h"
#include "sandbox/painter/places/Homesteads.h"
#include "sandbox/painter/places/PlaceParts.h"
#include "sandbox/painter/places/Places.h"

namespace table {

using building::grown;

namespace {

/// Takes so much of its frame, with so much of the room beside it on its left.
void stand(Brush& brush, float share, float left, const std::function<void()>& paint) {
    const float size = std::min(brush.width(), brush.height()) * share;
    // Nothing touches the edge, which may fall between two pixels of a map.
    brush.box({2, 2, brush.width() - 4, brush.height() - 4}).inside([&] {
        brush.within({(brush.width() - size) * left, (brush.height() - size) * 0.8f, size, size}, paint);
    });
}

void standing(Brush& brush, const Subject& subject) {
    building::inTheSun(brush, 0.32f,
                       [&] { stand(brush, 0.97f, 0.5f, [&] { brush.modelled([&] { subject.row.sign(brush); }); }); });
}

/// A part of something long: they meet without a seam.
void partOfWall(Brush& brush, const Subject& subject) {
    stand(brush, 0.97f, 0.5f, [&] { brush.modelled([&] { subject.row.sign(brush); }); });
}

/// A building of the player's own in his town: a dark line runs around all of it, the sun shines on it from the upper
/// left, and its shadow falls on the grass.
void settle(Brush& brush, const std::function<void()>& paint) {
    const float width = brush.width();
    const float height = brush.height();
    // Its shadow falls to the right, and is deepest where it stands.
    if (brush.hasGround()) {
        const float flat = brush.getEye() ? 0.4f : 1;
        const float foot = height * (brush.getEye() ? 0.9f : 0.82f);
        brush.ellipse({width * 0.57f, foot - 0.02f * height}, width * 0.43f, height * 0.2f * flat)
            .fillOut(0x16302a, 0x16302a, 0.4f, 0);
        brush.ellipse({width * 0.51f, foot}, width * 0.4f, height * 0.18f * flat).fillOut(0x0c2028, 0x0c2028, 0.45f, 0);
    }
    building::inTheSun(brush, 0.62f, [&] { stand(brush, 0.94f, 0.2f, paint); });
}

void settled(Brush& brush, const Subject& subject) {
    settle(brush, [&] { subject.row.sign(brush); });
}

/// The number is its level.
void ownHall(Brush& brush, const Subject& subject) {
    settle(brush, [&] { building::hallOfLevel(brush, subject.number, *subject.row.ink); });
}

/// Where a building stands that is to grow, or whatever the player gains: a meadow on a hill in the first sun.
void raisingDawn(Brush& brush, const Subject&) {
    const float size = brush.height();
    brush.within({brush.width() / 2 - backdrop::kMiddle / 100 * size, 0, size, size}, [&] {
        scenery::openLand(brush, kHarvest, 5);
        backdrop::glow(brush, {46, 60}, 60, 0xffe6a8, 0.5f);
        constexpr float kAsides[] = {-68, -57, 54, 66};
        int kind = 0;
        for (const float aside : kAsides)
            backdrop::stand(brush, {backdrop::kMiddle + aside, 86 + 2 * std::cos(aside)}, 22 + 4 * std::sin(aside),
                            [&] { foliage::broad(brush, kind++); });
        brush.ellipse({backdrop::kMiddle - 6, 88}, 46, 7).fillOut(0xfff2a8, 0xfff2a8, 0.4f, 0);
        // The ground goes on below it in the colour of its foot.
        brush.box({backdrop::kLeft, 86, backdrop::kRight - backdrop::kLeft, 14})
            .fillAlong({0, 86}, 0x24602c, {0, 99}, 0x24602c, 0, 0.8f);
    });
}

/// Where a building stands that is to grow, by its kind.
void homeland(Brush& brush, const Subject& subject) {
    const float size = brush.height();
    brush.within({brush.width() / 2 - backdrop::kMiddle / 100 * size, 0, size, size},
                 [&] { homestead::land(brush, subject.name.substr(subject.name.rfind('_') + 1)); });
}

/// Falls on whatever lies beside a window, and ends in the night.
void nightfall(Brush& brush, const Subject&) {
    brush.box(brush.all()).fillAlong({0, 0}, kDeepBlue.dark, {0, brush.height()}, kDeepBlue.dark, 0, 1);
}

/// Where the levies are kept: a vault below the hall, with its guards in the light of torches.
void treasury(Brush& brush, int house, people::Pose guards) {
    using backdrop::kMiddle;
    place::cellar(brush);
    backdrop::glow(brush, {kMiddle, 62}, 44, 0xffd880, 0.7f);
    // Coins lie in a heap, the highest in the light.
    for (const auto& [aside, least] : {std::pair{2.0f, 0x8a5a1au}, {0.0f, 0xd99a30u}, {-0.9f, 0xffe48au}}) {
        brush
            .gather([&, shift = aside] {
                for (int i = 0; i < 260; ++i) {
                    const float turn = static_cast<float>(i) * 2.4f;
                    const float out = std::sqrt(static_cast<float>(i) / 260);
                    const float high = 15 * (1 - out * out);
                    brush.ellipse({kMiddle + std::cos(turn) * out * 50 + shift * 0.3f,
                                   86 + std::sin(turn) * out * 7 - high + shift * 0.4f},
                                  shift < 0 ? 1.5f : 2.3f, shift < 0 ? 0.6f : 1.2f);
                }
            })
            .fill(least);
    }
    backdrop::stand(brush, {kMiddle, 86}, 54, [&] { carving::treasureChest(brush); });
    backdrop::company(brush, {0x2a1c3a, 0.1f, 0xffc878, 1},
                      {{{kMiddle - 60, 86}, 43, backdrop::ofHouse(backdrop::kGuard, house), guards},
                       {{kMiddle + 60, 86}, 43, backdrop::ofHouse(backdrop::kAxeman, house), guards, true}});
}

/// A broad scene as it is, without room for texts.
void broadScene(Brush& brush, const Subject& subject) {
    const float size = brush.height();
    brush.within({brush.width() / 2 - size * 0.72f, 0, size, size}, [&] { subject.row.sign(brush); });
}

/// With a bright band below it, for texts. The middle is seen from so much nearer.
void aboveBand(Brush& brush, float near, const std::function<void()>& paint) {
    const float w = brush.width();
    const float size = brush.height() * 0.62f;
    brush.box({0, 0, w, size}).inside([&] {
        const float large = size * near;
        brush.within({w / 2 - large * 0.72f, (size - large) * 0.5f, large, large}, paint);
    });
    brush.box({0, size, w, brush.height() - size}).fillDown(kPaper.light, kPaper.middle);
    brush.path({{0, size}, {w, size}}).line(kGold.dark, 5).line(kGold.middle, 3).line(kGold.light, 1);
}

void sceneWithBand(Brush& brush, const Subject& subject) {
    aboveBand(brush, 1, [&] { subject.row.sign(brush); });
}

/// The number tells the player's house.
template <people::Pose Guards>
void treasuryWithBand(Brush& brush, const Subject& subject) {
    aboveBand(brush, 1.25f, [&] { treasury(brush, subject.number, Guards); });
}

/// The same far behind something else: out of focus and in a cooler light.
void distantScene(Brush& brush, const Subject& subject) {
    brush.soft(5, [&] { broadScene(brush, subject); });
    brush.box(brush.all()).fillDown(0x1c2c5c, 0x2c1c3c, 0.38f);
    brush.circle({brush.width() / 2, brush.height() * 0.45f}, brush.height() * 0.6f)
        .fillOut(0xfff2c8, 0xfff2c8, 0.5f, 0);
}

/// The number tells whose place it was, and before it whose flag flies there now.
void freed(Brush& brush, const Subject& subject) {
    const int house = std::min(subject.number / 10, static_cast<int>(std::size(kHouseInks)) - 1);
    building::inTheSun(brush, 0.38f,
                       [&] { brush.within(brush.all(), [&] { building::freed(brush, subject.number % 10, house); }); });
}

void blight(Brush& brush, const Subject& subject) {
    building::inTheSun(brush, 0.3f, [&] {
        brush.within({0, 0, brush.width(), brush.width()}, [&] { building::blight(brush, subject.number); });
    });
}

void wilds(Brush& brush, const Subject& subject) {
    building::inTheSun(brush, 0.3f,
                       [&] { brush.within(brush.all(), [&] { building::wilds(brush, subject.number); }); });
}

/// Alone, as large as its picture.
void sheep(Brush& brush) {
    brush.within({-250, -208, 600, 600}, [&] { prop::sheep(brush, {50, 50}, 1); });
}

/// Falls at a feast; white, so that it can be dyed.
void petal(Brush& brush, const Subject&) {
    brush.within(brush.all(), [&] {
        const std::array petal{Point{8, 60},  Point{8, 60},  Point{26, 30}, Point{58, 14},
                               Point{88, 22}, Point{95, 44}, Point{80, 68}, Point{46, 78}};
        brush.curve(petal).fillAlong({8, 70}, 0xb8b8b8, {80, 24}, 0xffffff);
        brush.curve(petal).inside([&] { brush.ellipse({52, 84}, 46, 22).fillOut(0x9c9c9c, 0x9c9c9c, 0.55f, 0); });
    });
}

/// They turn before the windmills of all scenes.
void sailsAlone(Brush& brush, const Subject&) {
    constexpr float kHalf = 52;
    diorama::Diorama art;
    art.standBefore(10'000, {0, kHalf});
    diorama::sails(art, {0, 0, kHalf}, 2, 0);
    art.ball({0, 2, kHalf}, {2.6f, 1.4f, 2.6f}, diorama::kTimber);
    const Grain picture = art.drawAlone({-kHalf, -2 * kHalf, 2 * kHalf, 2 * kHalf}, brush.width() / (2 * kHalf));
    brush.box(brush.all()).print(picture, brush.all());
}

/// The same as a long ribbon in curls, whose backs are darker.
void streamer(Brush& brush, const Subject&) {
    constexpr int kCurls = 4;
    constexpr float kStep = 92.0f / kCurls;
    constexpr float kBroad = 26;
    constexpr int kPoints = 8;
    brush.within(brush.all(), [&] {
        for (const int side : {1, 0}) {
            for (int i = side; i < kCurls; i += 2) {
                std::vector<Point> edge;
                for (int k = 0; k <= kPoints; ++k) {
                    const float share = static_cast<float>(k) / kPoints;
                    const float turn = std::numbers::pi_v<float> * (static_cast<float>(i) + share);
                    edge.push_back({4 + kStep * (static_cast<float>(i) + share), 36 - 13 * std::cos(turn)});
                }
                for (int k = kPoints; k >= 0; --k) edge.push_back(edge[static_cast<size_t>(k)] + Point{0, kBroad});
                brush.polygon(edge).fillDown(side == 0 ? 0xffffff : 0xa8a8a8, side == 0 ? 0xdcdcdc : 0x8c8c8c);
            }
        }
    });
}

void addHome(Rows& rows, const Home& home) {
    home.forEachStage([&](const std::string& name, Thing paint) {
        rows.push_back({"icon_" + name, onTile, 150, 150, &kGrass, paint});
        rows.push_back({"sign/" + name, icon, 160, 160, nullptr, paint});
        if (home.width > 0)
            rows.push_back(
                {"inner_*" + name, home.isOpen ? standing : settled, home.width, home.height, nullptr, paint});
    });
}

void addFields(Rows& rows) {
    constexpr Home kFields[] = {{"farm", kGrowing<building::mills>}, {"smelter", kGrowing<building::works>}};
    const auto add = [&rows](const std::string& name, Thing paint) {
        rows.push_back({"outer_" + name, standing, 132, 132, nullptr, paint});
    };
    for (const Home& field : kFields) field.forEachStage(add);
    for (const Home& field : kOtherFields) field.forEachStage(add);
}

}  // namespace

Rows buildings() {
    Rows rows{
        {"shijiantishidi01?", quietButton, 60, 60},
        {"shijiantishianniu?", edgeTab, 56, 110},
        {"shijiantishidi02", panel, 660, 720, &kNight},
        {"techIcon/*", technology, 100, 120},
        {"yinzhangyimanji", stamp, 170, 110, &kAmber, emblem::crown},
        {"raise/dawn", raisingDawn, 900, 640},
        {"raise/land_*", homeland, 900, 640},
        {"raise/nightfall", nightfall, 8, 256},
        {"raise/study", distantScene, 900, 540, nullptr, place::desk},
        {"raise/board", distantScene, 900, 540, nullptr, place::noticeBoard},
        {"raise/drill", broadScene, 900, 540, nullptr, place::muster},
        {"raise/alarm", broadScene, 900, 540, nullptr, place::alarm},
        {"raise/wall", broadScene, 900, 540, nullptr, place::wallWalk},
        {"raise/glacis", broadScene, 900, 540, nullptr, place::glacis},
        {"raise/ribbon", ribbon, 400, 84, &kRuby},
        {"raise/rest", sceneWithBand, 572, 256, nullptr, household::restingBuilders},
        {"raise/treasury_*", treasuryWithBand<people::Pose::Stands>, 736, 530},
        {"raise/low_treasury_*", treasuryWithBand<people::Pose::Stands>, 736, 430},
        {"raise/salute_*", treasuryWithBand<people::Pose::Cheers>, 736, 530},
        {"raise/low_salute_*", treasuryWithBand<people::Pose::Cheers>, 736, 430},
        {"raise/market", distantScene, 900, 540, nullptr, place::stalls},
        {"growth/site", standing, 240, 226, nullptr, building::site},
        {"growth/hamlet", standing, 370, 350, nullptr, grown<building::hamlet, 0>},
        {"growth/hamlet_1", standing, 370, 350, nullptr, grown<building::hamlet, 1>},
        {"growth/hamlet_2", standing, 370, 350, nullptr, grown<building::hamlet, 2>},
        {"growth/hamlet_3", standing, 370, 350, nullptr, grown<building::hamlet, 3>},
        {"growth/hamlet_4", standing, 370, 350, nullptr, grown<building::hamlet, 4>},
        {"growth/hamlet_5", standing, 370, 350, nullptr, grown<building::hamlet, 5>},
        {"growth/plot", standing, 240, 226, nullptr, building::fencedGround},
        {"growth/pasture", standing, 260, 246, nullptr, building::sheepfold},
        {"growth/pasture_1", standing, 260, 246, nullptr, building::appleGarden},
        {"growth/pasture_2", standing, 260, 246, nullptr, building::flowerGarden},
        {"growth/harvest_1", standing, 260, 246, nullptr, building::pickedGarden},
        {"growth/harvest_2", standing, 260, 246, nullptr, building::bloomingGarden},
        {"growth/scaffold", standing, 300, 300, nullptr, building::scaffold},
        {"growth/level", roundButton, 72, 72, &kNight},
        {"growth/boat", standing, 72, 84, nullptr, building::boat},
        {"growth/ribbon", ribbon, 560, 150, &kNavy},
        {"growth/freed_*", freed, 222, 209},
        {"growth/blight_*", blight, 276, 248},
        {"growth/wilds_*", wilds, 132, 124},
        {"growth/bloom", whole, 300, 240, nullptr, building::bloom},
        {"growth/sheep", icon, 44, 44, nullptr, sheep},
        {"story/gate", standing, 450, 408, nullptr, building::gateInSnow<false>},
        {"story/gate_open", standing, 450, 408, nullptr, building::gateInSnow<true>},
        {"story/wall", partOfWall, 540, 408, nullptr, building::wallInSnow<false>},
        {"story/wall_over_river", partOfWall, 540, 408, nullptr, building::wallInSnow<true>},
        {"growth/petal", petal, 48, 48},
        {"growth/streamer", streamer, 72, 72},
        {"stirs/sails", sailsAlone, 208, 208},
        {"inner_*hall*", ownHall, 630, 607, &kCorvane},
        {"inner_*hall_ambrel*", ownHall, 630, 607, &kAmbrel},
        {"inner_*hall_sidrath*", ownHall, 630, 607, &kSidrath},
        {"inner_*", settled, 330, 310, nullptr, built<building::house, kSapphire>},
        {"outer_*", standing, 132, 132, nullptr, grown<building::works, 2>},
    };
    for (const Home& home : kHomes) addHome(rows, home);
    for (const Home& post : kPosts) addHome(rows, post);
    addHome(rows, kHall<kCorvane>);
    addFields(rows);
    return rows;
}

}  // namespace table
