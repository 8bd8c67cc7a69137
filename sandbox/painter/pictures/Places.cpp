#include "sandbox/painter/places/Places.h"

#include <fmt/format.h>

#include <algorithm>
#include <span>
#include <string>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Numbers.h"
#include "sandbox/painter/battle/Engines.h"
#include "sandbox/painter/battle/Turf.h"
#include "sandbox/painter/buildings/Buildings.h"
#include "sandbox/painter/buildings/Props.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Panorama.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/Household.h"
#include "sandbox/painter/people/People.h"
#include "sandbox/painter/pictures/Homes.h"
#include "sandbox/painter/places/Homesteads.h"
#include "sandbox/painter/places/PlaceParts.h"

namespace table {

namespace {

template <void (*Subject)(Brush&), const Ink& Hour, int Land = 0>
void inCountry(Brush& brush) {
    scenery::country(brush, Subject, Hour, Land);
}

/// Where buildings of such a kind stand.
template <void (*Subject)(Brush&), const char* Kind>
void atHome(Brush& brush) {
    homestead::settle(brush, Kind, Subject);
}
constexpr char kFields[] = "farm";
constexpr char kWorks[] = "smelter";
constexpr char kPort[] = "storage";
constexpr char kVillage[] = "house";
constexpr char kDrill[] = "camp";
constexpr char kLake[] = "seminary";
constexpr char kClearing[] = "infirmary";
constexpr char kMoor[] = "moor";

/// Behind its scaffold and those who build it.
template <void (*Subject)(Brush&)>
void halfBuilt(Brush& brush) {
    brush.within({0, -10, 100, 100}, [&] { Subject(brush); });
    brush.within({8, 6, 84, 84}, [&] { building::builtUpon(brush); });
    scenery::builders(brush);
}

/// Friends who come with a cart full of grain.
void carters(Brush& brush) {
    brush.within({16, 18, 76, 76}, [&] { engine::wagon(brush, kEmerald); });
    prop::sacks(brush, {{8, 92}, {16, 95}, {12, 97}});
    backdrop::company(brush, {0x3a2a4a, 0.06f, 0xfff0c0, -1},
                      {{{0, 97}, 44, 2}, {{34, 102}, 46, 1}, {{92, 100}, 45, 4, people::Pose::Cheers, true}});
}

/// With room for its flags.
template <const Ink& House>
void townHall(Brush& brush) {
    brush.within({7, 14, 86, 86}, [&] { building::hall(brush, 2, House); });
}

/// The player's city, as its roofs are on the map.
template <int House>
void ownCity(Brush& brush) {
    building::castle(brush, *kHouseInks[House]);
}

/// With the soldiers of one house.
template <void (*Scene)(Brush&, int), int House>
void by(Brush& brush) {
    Scene(brush, House);
}

/// The same before a castle with such roofs.
template <void (*Scene)(Brush&, int, const Ink&), int House, const Ink& Roofs>
void before(Brush& brush) {
    Scene(brush, House, Roofs);
}

struct Place {
    const char* name;
    void (*paint)(Brush&);
};
/// Many are called like the emblems of what a list tells.
constexpr Place kPlaces[] = {
    {"swords", place::camp},
    {"drill", place::muster},
    {"alarm", place::alarm},
    {"volunteers_0", by<place::volunteers, 0>},
    {"volunteers_1", by<place::volunteers, 1>},
    {"volunteers_2", by<place::volunteers, 2>},
    {"letter", place::desk},
    {"handshake", place::table},
    {"trophy", place::hallOfFame},
    {"shield", place::battlement},
    {"coin", place::stalls},
    {"gate", place::gate},
    {"rebels", place::stockade},
    {"mammoth", event::hunt},
    {"wilds", place::wilds},
    {"ruins", place::ruins},
    {"tomb", place::tomb},
    {"den", place::den},
    {"wild_farm", atHome<building::farm, kFields>},
    {"wild_mine", atHome<building::mine, kWorks>},
    {"siege", place::siege},
    {"siege_02", before<place::siege, 0, kRuby>},
    {"siege_12", before<place::siege, 1, kRuby>},
    {"siege_22", before<place::siege, 2, kRuby>},
    {"siege_04", before<place::siege, 0, kSlate>},
    {"siege_14", before<place::siege, 1, kSlate>},
    {"siege_24", before<place::siege, 2, kSlate>},
    {"council", place::council},
    {"houses", place::houses},
    {"glacis", place::glacis},
    {"board", place::noticeBoard},
    {"maps", place::mapRoom},
    {"herald", place::herald},
    {"smithy", place::smithy},
    {"outpost", place::outpost},
    {"lookout_02", before<place::lookout, 0, kRuby>},
    {"lookout_12", before<place::lookout, 1, kRuby>},
    {"lookout_22", before<place::lookout, 2, kRuby>},
    {"lookout_04", before<place::lookout, 0, kSlate>},
    {"lookout_14", before<place::lookout, 1, kSlate>},
    {"lookout_24", before<place::lookout, 2, kSlate>},
    {"city_0", inCountry<ownCity<0>, kNoon>},
    {"city_1", inCountry<ownCity<1>, kNoon>},
    {"city_2", inCountry<ownCity<2>, kNoon>},
    {"scholars", event::study},
    {"country", inCountry<nullptr, kHarvest>},
    {"hourglass", atHome<halfBuilt<building::manor>, kVillage>},
    {"store", place::cellar},
    {"carters", inCountry<carters, kHarvest>},
};

struct Shape {
    const char* name;
    int width;
    int height;
};
/// As much as a list leaves free, and for windows.
constexpr Shape kShapes[] = {{"", 724, 330},       {"high_", 724, 430}, {"tall_", 724, 560},
                             {"great_", 724, 680}, {"flat_", 724, 220}, {"card_", 690, 216},
                             {"low_", 724, 176},   {"thin_", 724, 140}, {"broad_", 690, 330}};

/// As much as the rows of a list leave free of its board.
constexpr Shape kFeet[] = {{"foot_760_", 738, 760}, {"foot_640_", 738, 640}, {"foot_520_", 738, 520},
                           {"foot_420_", 738, 420}, {"foot_330_", 738, 330}, {"foot_250_", 738, 250},
                           {"foot_200_", 738, 200}, {"foot_150_", 738, 150}};

/// Where a mission leads to.
constexpr Shape kAims[] = {{"high_", 724, 430}, {"tall_", 724, 560}, {"great_", 724, 680}};

/// Which kind of building it is, and its stage; fields have a letter before it.
std::string_view kindOf(const Subject& subject) {
    return subject.name.substr(subject.name.rfind('_', subject.name.find_last_not_of("0123456789_bc")) + 1);
}

void paintHome(Brush& brush, const Subject& subject) {
    const auto* house = std::ranges::find(kHouseInks, subject.row.ink);
    const auto build = [&subject](Brush& place) {
        if (subject.row.sign != nullptr) return subject.row.sign(place);
        building::hallOfLevel(place, std::max(subject.number, 1), *subject.row.ink);
    };
    homestead::paint(brush, kindOf(subject), build, static_cast<int>(house - std::begin(kHouseInks)));
}

void home(Brush& brush, const Subject& subject) {
    scenery::vista(brush, [&] { paintHome(brush, subject); });
}

/// A building's own page begins with it, near enough to see the people at work.
void yard(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const float size = 1.02f * h;
    brush.box(brush.all()).inside([&] {
        brush.within({w / 2 - size * 0.72f, h - size, size, size}, [&] { paintHome(brush, subject); });
    });
}
/// A place on the left goes over into parchment, for texts.
void fadeIntoPaper(Brush& brush, float from, float to) {
    constexpr uint32_t kSheet = kPaper.light;
    const float w = brush.width();
    brush.box({from * w, 0, (1 - from) * w, brush.height()})
        .fillAlong({from * w, 0}, kSheet, {to * w, 0}, kSheet, 0, 1);
}

/// Above a board: the building stands large on the left, and its land goes over into parchment behind the texts.
void head(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const float size = 1.14f * h;
    brush.within({w * 0.185f - size * 0.72f, h - size, size, size}, [&] { paintHome(brush, subject); });
    fadeIntoPaper(brush, 0.26f, 0.39f);
    brush.path({{0, h - 2}, {w, h - 2}}).line(kGold.dark, 4).line(kGold.middle, 2);
}
constexpr Shape kHead{"head_", 762, 178};

constexpr Shape kYards[] = {{"yard_", 736, 470}, {"lowyard_", 736, 360}, {"highyard_", 736, 620}};

void place(Brush& brush, const Subject& subject) {
    scenery::vista(brush, [&] { subject.row.sign(brush); });
}

void foot(Brush& brush, const Subject& subject) {
    scenery::foot(brush, [&] { subject.row.sign(brush); });
}

template <void (*Ground)(Brush&), int kBand>
void parade(Brush& brush, const Subject&) {
    scenery::parade(brush, kBand, [&] { Ground(brush); });
}

/// Below it the land goes on.
void forming(Brush& brush, const Subject& subject) {
    parade<place::muster, 108>(brush, subject);
    brush.fade(0.8f * brush.height(), brush.height());
}
/// Where troops line up it is trodden, and flowers grow beside them.
void grass(Brush& brush, const Subject&) {
    constexpr uint32_t kEarth = 0xc8a468;
    constexpr float kHorizon = -240;
    const float w = brush.width();
    panorama::meadow(brush, {{{0, -60}, {w, -60}}, 0x74aa48, 0x5a9038, 700});
    turf::lay(brush, {0, 10, w, brush.height() - 10}, {kHorizon, {0xa4cc64, 0x6ca040, 0x2c5c24}});
    for (const auto& [middle, half] :
         {std::pair{Point{0.5f * w, 212}, Point{350, 44}}, {{0.42f * w, 424}, {320, 52}}}) {
        brush.soft(16, [&, at = middle, reach = half] {
            brush.ellipse(at, reach.x, reach.y).fill(kEarth, 0.85f);
            for (int i = 0; i < 26; ++i)
                brush
                    .ellipse(at + Point{reach.x * (2.2f * strewn(i, 1) - 1.1f), reach.y * (2 * strewn(i, 2) - 1)}, 60,
                             15)
                    .fill(i % 3 == 0 ? 0xe4c890 : kEarth, 0.32f);
        });
    }
}

/// The ground before the wall, and on the right parchment for what there is to tell of what stands there.
void defence(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box({2, 2, w - 4, h - 4}, 7).inside([&] {
        brush.within({0, h * 1.06f - h * 1.4f, h * 1.4f, h * 1.4f}, [&] { place::glacis(brush); });
        fadeIntoPaper(brush, 0.37f, 0.47f);
    });
    surface::inlay(brush, {2, 2, w - 4, h - 4}, 7);
}

/// Where a whole troop has room to stand. Above and below it goes over into parchment, for what there is to tell.
void panorama(Brush& brush, const Subject& subject) {
    constexpr float kFoot = 84;
    constexpr float kHead = 66;
    constexpr uint32_t kSheet = kPaper.light;
    /// Who stands there hides less of what lies behind him.
    constexpr float kUp = 0.13f;
    const float w = brush.width();
    const float h = brush.height();
    brush.box({2, 2, w - 4, h - 4}, 7).inside([&] {
        brush.box(brush.all()).fill(kSheet);
        brush.within({w / 2 - 0.72f * h, -kUp * h, h, h}, [&] { subject.row.sign(brush); });
        brush.box({0, 0, w, kHead}).fillAlong({0, 0.6f * kHead}, kSheet, {0, kHead}, kSheet, 0.88f, 0);
        brush.box({0, h - kFoot, w, kFoot}).fillAlong({0, h - kFoot}, kSheet, {0, h - 0.8f * kFoot}, kSheet, 0, 0.96f);
    });
    surface::inlay(brush, {2, 2, w - 4, h - 4}, 7);
}

/// Where one soldier stands large on the left, and all there is to tell of him on the right.
void drillGround(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box({2, 2, w - 4, h - 4}, 9).inside([&] {
        const float size = 1.1f * h;
        brush.within({0.2f * w - 0.72f * size, h - size, size, size}, [&] { subject.row.sign(brush); });
        fadeIntoPaper(brush, 0.33f, 0.46f);
    });
    surface::inlay(brush, {2, 2, w - 4, h - 4}, 9);
}

/// What somebody asks help for. He stands before it on the left, and on the right there is room for texts.
void plea(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const float size = 1.2f * h;
    brush.box({3, 4, w - 6, h - 8}, 8).inside([&] {
        brush.within({0.345f * w - size * 0.72f, 0.98f * h - size, size, size}, [&] { subject.row.sign(brush); });
        fadeIntoPaper(brush, 0.42f, 0.5f);
    });
    surface::inlay(brush, {4, 5, w - 8, h - 10}, 8);
}

/// What there is to do, near enough to see who does it. The place goes over into calm ground for texts.
void deed(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const float size = 1.3f * h;
    const float edge = 0.42f * w;
    const Rect all{3, 3, w - 6, h - 6};
    brush.box(all, 9).inside([&] {
        brush.within({0.45f * edge - 0.72f * size, 1.02f * h - size, size, size}, [&] { subject.row.sign(brush); });
        fadeIntoPaper(brush, 0.54f * edge / w, 0.94f * edge / w);
    });
    surface::inlay(brush, all, 9);
}

/// Heroes by the fire of their lord.
void heroesAtHome(Brush& brush) {
    place::brightHall(brush);
    for (const auto& [picture, x] : {std::pair{11003, 20.0f}, {11002, 74.0f}, {11001, 44.0f}})
        brush.within({x, 26, 62, 62}, [&] { people::hero(brush, picture); });
}

/// What the day asks for, by the number of its task, and what a lord looks after. Both end with the number of his
/// house.
constexpr Place kDeeds[] = {
    {"task_18001_0", inCountry<townHall<kAmbrel>, kHarvest, 5>},
    {"task_18001_1", inCountry<townHall<kCorvane>, kHarvest, 5>},
    {"task_18001_2", inCountry<townHall<kSidrath>, kHarvest, 5>},
    {"task_18002_?", atHome<halfBuilt<building::manor>, kVillage>},
    {"task_18003_0", by<place::archery, 0>},
    {"task_18003_1", by<place::archery, 1>},
    {"task_18003_2", by<place::archery, 2>},
    {"task_18004_0", by<place::skirmish, 0>},
    {"task_18004_1", by<place::skirmish, 1>},
    {"task_18004_2", by<place::skirmish, 2>},
    {"task_18005_0", before<place::siege, 0, kRuby>},
    {"task_18005_1", before<place::siege, 1, kRuby>},
    {"task_18005_2", before<place::siege, 2, kRuby>},
    {"task_18006_?", place::den},
    {"task_18007_?", inCountry<building::plaza, kNoon, 3>},
    {"task_18008_?", place::hiddenTreasure},
    {"task_18009_?", place::stalls},
    {"task_18010_?", place::table},
};
/// What members of an alliance build.
constexpr Place kSites[] = {
    {"0", atHome<halfBuilt<building::townhouse>, kVillage>}, {"1", atHome<halfBuilt<building::granary>, kPort>},
    {"2", atHome<halfBuilt<building::storehouse>, kFields>}, {"3", atHome<halfBuilt<building::barracks>, kDrill>},
    {"4", atHome<halfBuilt<building::academy>, kLake>},      {"5", atHome<halfBuilt<building::hospital>, kClearing>},
    {"6", atHome<halfBuilt<building::cityWall>, kMoor>},
};
/// Where grain and iron come from that they need.
constexpr Place kNeeds[] = {
    {"grain_0", inCountry<building::farm, kHarvest, 3>},
    {"grain_1", atHome<building::farm, kFields>},
    {"grain_2", inCountry<building::granary, kMorning, 1>},
    {"iron_0", inCountry<building::grown<building::works, 2>, kEvening, 2>},
    {"iron_1", atHome<building::mine, kWorks>},
    {"iron_2", inCountry<building::grown<building::works, 4>, kNoon, 1>},
};
constexpr Place kWays[] = {
    {"way_alliance_?", place::table},        {"way_wilds_?", atHome<building::farm, kFields>},
    {"way_heroes_?", heroesAtHome},          {"way_troops_0", by<place::archery, 0>},
    {"way_troops_1", by<place::archery, 1>}, {"way_troops_2", by<place::archery, 2>},
};

/// Nothing but the place, for people to stand there.
void stage(Brush& brush, const Subject& subject) {
    const float h = brush.height();
    brush.within({brush.width() / 2 - 0.72f * h, 0, h, h}, [&] { subject.row.sign(brush); });
}

/// Boards that run towards whoever looks, from one height on: lamps shine on the first of them.
void boards(Brush& brush, float top) {
    constexpr float kBoards = 11;
    const float w = brush.width();
    const float foot = brush.height();
    const Rect floor{0, top, w, foot - top};
    brush.box(floor).fillDown(0xa8683c, 0x3c2014).lay(grain::wood(), 0.5f);
    // They meet far behind the wall.
    const auto seam = [&](float share, float y) {
        return Point{w * (0.5f + (share - 0.5f) * (1 + 2.4f * (y - top) / w)), y};
    };
    for (float i = 0; i <= kBoards; ++i)
        brush.path({seam(i / kBoards, top), seam(i / kBoards, foot)}).line(0x24100a, 3.5f, 0.6f);
    brush.ellipse({0.5f * w, top + 0.16f * w}, 0.6f * w, 0.2f * w).fillOut(0xffb868, 0xffb868, 0.42f, 0);
    brush.box(floor).fillAlong({0, top + 0.2f * w}, 0x1c0f0c, {0, top + 0.62f * w}, 0x1c0f0c, 0, 0.86f);
}

/// The same on the left of a screen, whose lower part lies in the dark for texts.
/// What matters stands so far from the left, in hundredths of the width.
template <int kHeart>
void deepStage(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float high = 0.86f * w;
    brush.box({0, 0, w, high}).inside([&] {
        constexpr float kMiddle = kHeart / 100.0f;
        brush.within({kMiddle * w - 0.72f * high, 0, high, high}, [&] { subject.row.sign(brush); });
    });
    // The floor begins at the wall's foot, behind the end of her table.
    const float foot = 0.86f * high;
    const Point corner{(0.258f + kHeart / 100.0f) * w, 0.72f * high};
    brush.polygon({corner, {w, corner.y}, {w, brush.height()}, {0, brush.height()}, {0, foot}, {corner.x, foot}})
        .inside([&] { boards(brush, corner.y); });
}

/// As wide as the tower: who fights there stands on the left, and on the right the wall goes over into parchment, for
/// texts.
void storey(Brush& brush, const Subject& subject) {
    constexpr float kLedge = 16;
    const float w = brush.width();
    const float h = brush.height();
    const float size = 1.02f * (h - kLedge);
    brush.within({0.24f * w - 0.44f * size, h - kLedge - size, size, size}, [&] { subject.row.sign(brush); });
    fadeIntoPaper(brush, 0.42f, 0.53f);
    brush.box({0, h - kLedge, w, kLedge}).fillDown(0xe0c09a, 0x6a4632);
    brush.box({0, h - kLedge, w, 3}).fill(0xfff0d8, 0.6f);
}

}  // namespace

Rows places() {
    Rows rows;
    const auto add = [&rows](const Shape& shape, const std::string& name, auto kind, const Ink* ink,
                             void (*paint)(Brush&)) {
        rows.push_back({std::string("vista/") + shape.name + name, kind, shape.width, shape.height, ink, paint});
    };
    for (const Place& one : kPlaces) {
        for (const Shape& shape : kShapes) add(shape, one.name, place, nullptr, one.paint);
        for (const Shape& shape : kFeet) add(shape, one.name, foot, nullptr, one.paint);
    }
    const auto addHome = [&add](const std::string& name, Thing paint, const Ink& house) {
        for (const Shape& shape : kAims) add(shape, name, home, &house, paint);
        add(kHead, name, head, &house, paint);
    };
    const auto addYards = [&](const std::string& name, Thing paint) {
        addHome(name, paint, kCorvane);
        for (const Shape& shape : kYards) add(shape, name, yard, &kCorvane, paint);
    };
    for (const Home& one : kHomes) one.forEachStage(addYards);
    for (const Home& one : kOtherFields) one.forEachStage(addYards);
    addYards("throne", building::throne);
    // It has another look at each level.
    constexpr const char* kHall = "hall*";
    addYards(kHall, nullptr);
    for (const auto& [prefix, house] : {std::pair{"", &kCorvane}, {"ambrel_", &kAmbrel}, {"sidrath_", &kSidrath}}) {
        const auto addSeat = [&, whose = std::string(prefix), colours = house](const std::string& name, Thing paint) {
            addHome(whose + name, paint, *colours);
        };
        if (house != &kCorvane) addSeat(kHall, nullptr);
        for (const Home& post : kPosts) post.forEachStage(addSeat);
    }
    rows.push_back({"vista/troop", panorama, 740, 300, nullptr, place::muster});
    for (const int height : {344, 404, 504}) {
        rows.push_back(
            {fmt::format("vista/recruit_drill_{}", height), drillGround, 554, height, nullptr, place::muster});
        rows.push_back(
            {fmt::format("vista/recruit_alarm_{}", height), drillGround, 554, height, nullptr, place::alarm});
    }
    constexpr void (*kLordships[])(Brush&) = {by<place::lordship, 0>, by<place::lordship, 1>, by<place::lordship, 2>};
    for (const int height : {404, 500, 680}) {
        for (size_t house = 0; house < std::size(kLordships); ++house)
            rows.push_back(
                {fmt::format("lord/land_{}_{}", height, house), place, 724, height, nullptr, kLordships[house]});
    }
    for (const Shape& shape : {Shape{"yield_226_", 724, 226}, {"yield_264_", 724, 264}, {"yield_330_", 724, 330}}) {
        add(shape, "grain", place, nullptr, atHome<building::farm, kFields>);
        add(shape, "iron", place, nullptr, atHome<building::grown<building::works, 3>, kWorks>);
        add(shape, "coins", place, nullptr, event::hoard);
    }
    rows.push_back({"vista/guards", panorama, 740, 300, nullptr, place::wallWalk});
    for (const int height : {174, 200, 290, 380})
        rows.push_back({"di007_wall_" + std::to_string(height), defence, 740, height});
    for (const Place& one : kSites) add({"plea_time_", 740, 164}, one.name, plea, nullptr, one.paint);
    for (const Place& one : kNeeds) add({"plea_", 740, 164}, one.name, plea, nullptr, one.paint);
    for (const Place& one : kDeeds) {
        for (const Shape& shape : {Shape{"", 724, 140}, {"high_", 724, 176}, {"low_", 724, 118}})
            add(shape, one.name, deed, nullptr, one.paint);
    }
    for (const Place& one : kWays) add({"", 346, 98}, one.name, deed, nullptr, one.paint);
    rows.push_back({"raise/use_*", household::useOfDiscovery, 1080, 540});
    for (size_t house = 0; house < std::size(kLordships); ++house)
        rows.push_back({fmt::format("raise/lordship_{}", house), stage, 900, 540, nullptr, kLordships[house]});
    rows.push_back({"realm/meadow", stage, 740, 420, nullptr, place::muster});
    rows.push_back({"ward/room", deepStage<26>, 768, 1290, nullptr, place::ward});
    rows.push_back({"ward/aisle", deepStage<50>, 768, 1290, nullptr, place::ward});
    rows.push_back({"boss/camp", event::nearStage, 1080, 1520, &kNavy, event::huntersCamp});
    rows.push_back({"boss/mammoth", event::onNearStage, 640, 640, nullptr, event::mammoth});
    rows.push_back({"boss/angry", event::onNearStage, 640, 640, nullptr, event::angryMammoth});
    rows.push_back({"boss/hunters", event::onNearStage, 960, 640, nullptr, event::hunters});
    rows.push_back({"boss/snow", whole, 400, 400, nullptr, event::blownSnow});
    rows.push_back({"vista/muster", parade<place::muster, 66>, 724, 330});
    rows.push_back({"vista/forming", forming, 724, 352});
    rows.push_back({"vista/grass", grass, 768, 720});
    rows.push_back({"vista/high_muster", parade<place::muster, 66>, 724, 510});
    rows.push_back({"vista/guarded", parade<place::wallWalk, 66>, 724, 330});
    rows.push_back({"vista/high_guarded", parade<place::wallWalk, 66>, 724, 510});
    for (const Shape& shape : {Shape{"", 768, 432}, {"high_", 768, 538}, {"low_", 768, 368}}) {
        add(shape, "storey_attack", storey, nullptr, place::redStorey);
        add(shape, "storey_defend", storey, nullptr, place::blueStorey);
    }
    return rows;
}

}  // namespace table
