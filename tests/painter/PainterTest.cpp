/*
 * Judges painted pictures by measuring their pixels, without comparing them to stored images.
 * Pixels are four bytes each, row after row, with red first and opacity last, and the helpers and
 * loops below step through them on that basis. Tests of the painter ask for pictures by name and
 * compare them with those of related names, often with ids read from the packaged tables, so that
 * a new table row is tested too. Tests of the brush paint simple shapes by hand, and demand the
 * same result whether a picture is painted whole, in bands or coarsely.
 */
#include "sandbox/painter/Painter.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <fstream>
#include <functional>
#include <map>

#include "Places.h"
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/KeepingPainter.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/Sunlight.h"
#include "sandbox/painter/figures/Looks.h"
#include "sandbox/painter/people/People.h"
#include "tests/TestFolder.h"
#include "uikit/people/HeroLook.h"

namespace {

/// A name that the pattern was written for.
std::string exampleOf(std::string_view pattern) {
    // Of a set in brackets the first character is taken, a star becomes "x" and a question mark
    // "n": "P_[12]*" gives "P_1x.png". Every opening bracket needs its closing one, as the search
    // for it moves the index on.
    std::string name;
    for (size_t i = 0; i < pattern.size(); ++i) {
        if (pattern[i] == '[') {
            name += pattern[i + 1];
            i = pattern.find(']', i);
        } else {
            name += pattern[i] == '*' ? 'x' : pattern[i] == '?' ? 'n' : pattern[i];
        }
    }
    return name + ".png";
}

// Looks at the opacity bytes alone, which are every fourth one from index 3. Colours under full
// transparency don't count.
bool showsSomething(const Bitmap& bitmap) {
    for (size_t i = 3; i < bitmap.pixels.size(); i += 4) {
        if (bitmap.pixels[i] != 0) return true;
    }
    return false;
}

/// Whether there is anything to be seen. Nearly all pictures show it in their middle already.
bool paintsSomething(const std::string& name) {
    // One row is tried first because it is cheap; the whole picture is painted, coarsely, just
    // when that row is empty.
    const int middle = rowOf(name).height / 2;
    return showsSomething(Painter::paintRows(name, middle, 1)) || showsSomething(Painter::paintCoarsely(name));
}

/// The first cells of a table of the packaged database.
std::vector<std::string> idsOf(const std::string& table) {
    // A file that can't be opened yields an empty list and no error, so callers check how many ids
    // they got.
    std::ifstream file(sourceFile("sandbox/database/tables/" + table));
    std::vector<std::string> ids;
    std::string line;
    // The first line holds the headings and is dropped.
    std::getline(file, line);
    while (std::getline(file, line)) ids.push_back(line.substr(0, line.find('\t')));
    return ids;
}

/// As a picture looks in a list, without the help of its colours.
Bitmap smallAndGrey(const std::string& name) {
    // Every picture ends up with the same 48 by 48 pixels, which differenceOf needs to compare
    // them byte by byte.
    Bitmap bitmap = Painter().paint(name).reduced(48, 48);
    bitmap.turnGrey();
    return bitmap;
}

/// By how much the brightness of two pictures differs at a pixel.
int differenceOf(const Bitmap& one, const Bitmap& other) {
    // Reads the first byte of each pixel only, which is enough once pictures are grey. Both must
    // have the same size. The mean is rounded down: at 48 by 48 pixels, a result of 17 takes a sum
    // of at least 39168.
    int sum = 0;
    for (size_t i = 0; i < one.pixels.size(); i += 4) sum += std::abs(one.pixels[i] - other.pixels[i]);
    return sum / (one.width * one.height);
}

/// How far down a picture begins, as a share of its height.
float topOf(const std::string& name) {
    const Bitmap bitmap = Painter::paintCoarsely(name);
    constexpr uint8_t kSolid = 128;
    // Walks through the opacity bytes from the top left. If the first solid pixel of a 100 by 100
    // picture is in row 25, the result is about 0.25. Without any solid pixel the index ends 3
    // beyond the size, so the result is slightly above 1.
    size_t first = 3;
    while (first < bitmap.pixels.size() && bitmap.pixels[first] < kSolid) first += 4;
    return static_cast<float>(first) / static_cast<float>(bitmap.pixels.size());
}

}  // namespace

TEST(Painter, EachRowOfTheTableServesTheNamesItWasWrittenFor) {
    for (const PictureRow& row : allRows()) {
        const std::string name = exampleOf(row.pattern);
        // Compares addresses, not contents: a row fails when another one catches the name that its
        // own pattern was turned into.
        EXPECT_EQ(&rowOf(name), &row) << name << " is taken by " << rowOf(name).pattern;
        EXPECT_GT(row.width, 0) << name;
        EXPECT_GT(row.height, 0) << name;
        // Both sides are truth values, so this demands that a picture is empty exactly when its
        // row is of the kind "nothing".
        EXPECT_NE(paintsSomething(name), row.kind == kind::nothing) << name;
    }
}

TEST(Painter, PaintsAnyNameThereIs) {
    Painter painter;
    // Among these are an empty name, a bare folder, a placeholder that was never filled in and a
    // number too large for 64 bits. Each must still give a picture with something in it.
    for (const char* name :
         {"", ".", "/", "a", "folder/", "%d.png", "P_99999999999999999999.png", "new/thing.pvr.ccz"}) {
        EXPECT_TRUE(showsSomething(painter.paint(name))) << name;
    }
}

TEST(Painter, EachLevelOfTheTownHallShowsSomethingNew) {
    const auto paint = [](int level) {
        return Painter::paintCoarsely("inner_hall_" + std::to_string(level) + ".png").pixels;
    };
    // Each number is the last level before a change: 1 is compared with 2, 24 with 25, and 25 with
    // 26.
    for (const int level : {1, 4, 7, 11, 15, 24, 25, 49, 74, 119}) EXPECT_NE(paint(level), paint(level + 1)) << level;
}

TEST(Painter, WhatANewLevelBringsShines) {
    constexpr int kSide = 60;
    // Draws opaque white towers, 8 pixels wide and 40 high, from row 10 to row 49. A tower at 48
    // covers the columns 48 to 55.
    const auto build = [](std::initializer_list<int> towers) {
        Bitmap picture(kSide, kSide);
        for (const int left : towers) {
            for (int y = 10; y < 50; ++y)
                for (int x = left; x < left + 8; ++x) std::ranges::fill_n(picture.at(x, y), 4, uint8_t{255});
        }
        return picture;
    };
    // Row 30 crosses all towers at half their height, so a single column tells whether light lies
    // there.
    const auto shinesAt = [](const Bitmap& light, int x) { return light.at(x, 30)[3] > 100; };
    // Only the tower at 48 is new. Column 47 is right beside it, 52 is inside it, and 19 is in the
    // gap before the old tower at 20.
    const Bitmap one = sunlight::surroundNew(build({0, 10, 20, 30}), build({0, 10, 20, 30, 48}));
    EXPECT_TRUE(shinesAt(one, 47));
    EXPECT_FALSE(shinesAt(one, 52)) << "the tower itself stays as it is";
    EXPECT_FALSE(shinesAt(one, 19)) << "that was there before";
    // Here four of five towers are new, and light is expected around the whole: even column 19,
    // beside the one old tower, shines.
    const Bitmap all = sunlight::surroundNew(build({20}), build({0, 10, 20, 30, 48}));
    EXPECT_TRUE(shinesAt(all, 47) && shinesAt(all, 19)) << "nearly all of it is new";
    // So does what somebody has been given.
    Bitmap honoured = build({0, 20, 44});
    // A strip a single pixel wide stands for an outline that was painted slightly differently. It
    // must not count as a new piece, while the tower at 44 must.
    for (int y = 10; y < 50; ++y) std::ranges::fill_n(honoured.at(34, y), 4, uint8_t{255});
    const Bitmap piece = sunlight::haloNew(build({0, 20}), honoured, sunlight::Halo::AroundPieces);
    EXPECT_TRUE(shinesAt(piece, 43));
    EXPECT_FALSE(shinesAt(piece, 48)) << "it keeps its colours";
    EXPECT_FALSE(shinesAt(piece, 24)) << "he had that before";
    EXPECT_FALSE(shinesAt(piece, 34)) << "an edge that has moved a little";
}

TEST(Painter, AllThatIsBuiltRisesFromItsWallsToItsRoof) {
    for (const std::string building : {"hall_2", "hall_12", "storage_1", "seminary_4", "tavern", "wall_1", "camp_1"}) {
        const std::string picture = "inner_" + building + ".png";
        const float roof = topOf(picture);
        // A larger share means a lower top, so at this stage the picture must begin more than a
        // twentieth of its height below the finished roof.
        EXPECT_GT(topOf("works/2/" + picture), roof + 0.05f) << building << ": its walls stand";
        EXPECT_LT(topOf("works/3/" + picture), topOf("works/2/" + picture)) << building << ": its rafters stand";
        // The full height may be reached in either of the last two stages, so the higher top of
        // both is taken.
        const float last = std::min(topOf("works/4/" + picture), topOf("works/5/" + picture));
        EXPECT_NEAR(last, roof, 0.01f) << building << ": all of its roof has come";
    }
    // A picture without a solid pixel gives more than 1, so this fails if the stage shows nothing
    // solid.
    EXPECT_LT(topOf("works/4/inner_storage_1.png"), 1) << "its roof is missing";
}

TEST(Painter, NamesTellHowAButtonIsHeldAndWhatANumberIs) {
    const auto differ = [](const char* one, const char* other) {
        return Painter::paintCoarsely(one).pixels != Painter::paintCoarsely(other).pixels;
    };
    EXPECT_TRUE(differ("SecondUIBtn/tongyonganniumn.png", "SecondUIBtn/tongyonganniump.png"));
    EXPECT_TRUE(differ("SecondUIBtn/tongyonganniumn.png", "SecondUIBtn/tongyonganniumd.png"));
    EXPECT_TRUE(differ("SecondUIBG/vip1.png", "SecondUIBG/vip2.png"));
    EXPECT_TRUE(differ("CardHero/s_11001.pvr.ccz", "CardHero/s_11002.pvr.ccz"));
    // Neither the folder nor the ending matters here: both names must give the very same pixels.
    EXPECT_FALSE(differ("AdrMain/inner_bg_left.pkm", "inner_bg_left.png"));
}

TEST(Painter, WhatThePlayerMustTellApartLooksDifferent) {
    struct Case {
        const char* table;
        const char* picture;
    };
    constexpr Case cases[] = {{"base_props.tsv", "PropIcon/P_"},
                              {"base_tech.tsv", "techIcon/"},
                              {"base_AllianceTech.tsv", "techIcon/"},
                              {"base_hero.tsv", "CardHero/s_"},
                              {"base_soldier.tsv", "CardSoldier/s_"}};
    // Shared by all tables, so that pictures are also compared between them. Two tables use the
    // same folder of icons; an id that stood in both would give the same name twice and fail.
    std::map<std::vector<uint8_t>, std::string> seen;
    for (const Case& c : cases) {
        const std::vector<std::string> ids = idsOf(c.table);
        EXPECT_GT(ids.size(), 5U) << c.table;
        for (const std::string& id : ids) {
            const PixelBytes pixels = Painter::paintCoarsely(c.picture + id + ".png").pixels;
            // When the pixels are known already, nothing is inserted and the entry found names the
            // earlier id, which the message then shows.
            const auto [other, isNew] = seen.emplace(std::vector(pixels.begin(), pixels.end()), id);
            EXPECT_TRUE(isNew) << c.picture << id << " looks like " << other->second;
        }
    }
}

TEST(Painter, AHeroWearsWhatTheClientSaysInAllHisHonours) {
    struct Case {
        Outfit outfit;
        Looks::Tool tool;
        Looks::Headgear headgear;
        Looks::Chest chest;
        // Null means that the cape has the colour of the hero's own cloth.
        const Ink* cape;
        Looks::Steed steed;
    };
    using namespace traits;
    using enum Looks::Honour;
    constexpr int kAldric = 11001;
    const Case cases[] = {
        {{}, Sword, Bare, Surcoat, nullptr, Looks::Steed::Usual},
        {{.helmet = 2}, Sword, Wings, Surcoat, nullptr, Looks::Steed::Usual},
        {{.armour = 3, .mount = 1}, Sword, Bare, Plate, nullptr, Looks::Steed::Slate},
        {{2, 2, 2, 2, 2}, Spear, Wings, Scales, &ink::kSapphire, Looks::Steed::White},
        {{3, 4, 4, 4, 4}, Axe, Horns, Scales, &ink::kAmber, Looks::Steed::Black},
    };
    for (const Case& one : cases) {
        for (const auto& [variant, honour] : {std::pair{11, None}, {13, Cloak}, {41, Weapon}}) {
            // The hero's id is followed by two digits for the variant: 100 * 11001 + 13 is
            // 1100113. The outfit comes on top, and the number that results is all that the
            // painter gets.
            const int number = HeroLook(100 * kAldric + variant, 11, one.outfit).getNumber();
            SCOPED_TRACE(number);
            const Looks looks = people::looksOfHero(number);
            // The bare id, without variant or outfit, serves as the measure of who he is.
            EXPECT_EQ(looks.hairInk, people::looksOfHero(kAldric).hairInk) << "it is still he";
            EXPECT_EQ(looks.tool, one.tool);
            // Whoever has golden armour has a golden circlet, too.
            if (one.headgear != Bare || honour < Armour) EXPECT_EQ(looks.headgear, one.headgear);
            EXPECT_EQ(looks.chest, one.chest);
            EXPECT_EQ(looks.cape, one.cape != nullptr ? one.cape : looks.cloth);
            EXPECT_EQ(looks.steed, one.steed);
            EXPECT_EQ(looks.honour, honour);
        }
    }
}

TEST(Painter, NoStarAndNoBetterQualityTakesAnythingFromAHero) {
    const std::vector<std::string> heroes = idsOf("base_hero.tsv");
    ASSERT_FALSE(heroes.empty());
    for (const std::string& hero : heroes) {
        for (const Outfit& outfit : {Outfit{}, Outfit{2, 2, 2, 2, 2}}) {
            // Variant 11 is where every hero starts, and no honour is expected there. Each later
            // step is compared with the one just before it.
            Looks before = people::looksOfHero(HeroLook(100 * std::stoi(hero) + 11, 11, outfit).getNumber());
            EXPECT_EQ(before.honour, Looks::Honour::None);
            for (int step = 1; step < 25; ++step) {
                // Both digits run from 1 to 5, the last one faster: step 1 gives 12, step 4 gives
                // 15, step 5 gives 21, and step 24 gives 55.
                const int variant = 10 * (step / 5 + 1) + step % 5 + 1;
                SCOPED_TRACE(hero + " as " + std::to_string(variant));
                const Looks now =
                    people::looksOfHero(HeroLook(100 * std::stoi(hero) + variant, 11, outfit).getNumber());
                // Compares the honours by their order in the enumeration, which therefore has to
                // go from the least to the highest.
                EXPECT_GE(now.honour, before.honour);
                // A cape or golden metal, once gained, has to stay through all later steps.
                EXPECT_TRUE(now.cape != nullptr || before.cape == nullptr);
                EXPECT_TRUE(now.metal == &ink::kGold || before.metal != &ink::kGold);
                before = now;
            }
            // After the loop this holds the look of variant 55, the last one.
            EXPECT_EQ(before.honour, Looks::Honour::Weapon);
        }
    }
}

TEST(Painter, ACastleHasItsLordsRoofsWhereverItIsSeen) {
    // The first three values are also the indices of the counts below. Grey has no count, as it is
    // the answer when no colour prevails.
    enum Roofs : uint8_t { kRed, kPurple, kGreen, kGrey };
    const auto tellRoofs = [](const std::string& name) {
        const Bitmap picture = Painter::paintCoarsely(name);
        std::array<int, 3> counts{};
        int solid = 0;
        for (size_t i = 0; i < picture.pixels.size(); i += 4) {
            const auto [red, green, blue, alpha] = std::to_array<int>(
                {picture.pixels[i], picture.pixels[i + 1], picture.pixels[i + 2], picture.pixels[i + 3]});
            // Soft edges mix with what is behind them and would blur the colours, so only nearly
            // opaque pixels are judged.
            if (alpha < 250) continue;
            ++solid;
            // Whole numbers stand for ratios: purple needs blue above 1.25 times red and 1.5 times
            // green. The three conditions exclude each other, so no pixel is counted twice.
            if (red > 2 * green && red > 2 * blue) ++counts[kRed];
            if (4 * blue > 5 * red && red > green && 2 * blue > 3 * green) ++counts[kPurple];
            if (4 * green > 5 * red && 4 * green > 5 * blue) ++counts[kGreen];
        }
        const auto most = std::ranges::max_element(counts);
        // The leading colour must cover more than an eighth of the solid pixels. Of 8000, 1001 red
        // ones make red roofs, while 1000 still leave them grey.
        return 8 * *most > solid ? static_cast<Roofs>(most - counts.begin()) : kGrey;
    };
    // On the map, on a card, and behind a battle.
    const std::map<Roofs, std::vector<std::string>> castles{
        {kRed, {"battle_city_ambrel_1012", "vista/battle_city_corvane_1004", "siege/castle_2"}},
        {kPurple, {"battle_city_ambrel_2012", "vista/battle_city_ambrel_2025", "siege/castle_11"}},
        {kGreen, {"battle_city_ambrel_3012", "vista/battle_city_corvane_3004", "siege/castle_3"}},
        {kGrey, {"battle_city_ambrel_4012", "vista/battle_city_corvane_4004", "siege/castle_4"}}};
    for (const auto& [roofs, pictures] : castles) {
        for (const std::string& name : pictures) EXPECT_EQ(tellRoofs(name + ".png"), roofs) << name;
    }
}

TEST(Painter, OutlinesTellKindsApartWhereTheyAreSmall) {
    struct Case {
        const char* table;
        const char* firstDigits;
        const char* picture;
        // The least mean difference in brightness, out of 255, that any two pictures of this group
        // must have.
        int least;
    };
    // The four houses' soldiers differ in colour only.
    constexpr Case cases[] = {{"base_hero.tsv", "11", "heroicon/P_", 17},
                              {"base_soldier.tsv", "120", "CardSoldier/s_", 11},
                              {"base_props.tsv", "15", "PropIcon/P_", 8}};
    for (const Case& c : cases) {
        std::map<std::string, Bitmap> seen;
        for (const std::string& id : idsOf(c.table)) {
            // Limits the comparison to one group of ids, for instance one house's soldiers.
            if (!id.starts_with(c.firstDigits)) continue;
            const Bitmap picture = smallAndGrey(c.picture + id + ".png");
            // Each picture is compared with all before it, so every pair is looked at once.
            for (const auto& [other, otherPicture] : seen)
                EXPECT_GE(differenceOf(picture, otherPicture), c.least) << id << " looks like " << other;
            seen.emplace(id, picture);
        }
        // Guards against a test that passes because the table or the digits match nothing.
        EXPECT_GT(seen.size(), 5U) << c.table;
    }
}

namespace {

constexpr int kSize = 90;

/// A picture of this size painted as a whole, and in two bands.
std::pair<Bitmap, std::vector<uint8_t>> wholeAndInBands(const std::function<void(Brush&)>& paint) {
    // The bands hold the rows 0 to 36 and 37 to 89. The cut runs through the shapes that the tests
    // paint, which is where a seam would show.
    constexpr int kCut = 37;
    const auto paintRows = [&](int first, int rows) {
        Brush brush(kSize, kSize, first, rows);
        paint(brush);
        return brush.take();
    };
    const PixelBytes upper = paintRows(0, kCut).pixels;
    const PixelBytes lower = paintRows(kCut, kSize - kCut).pixels;
    // Rows lie one after the other, so appending the lower band to the upper one gives the layout
    // of the whole picture.
    std::vector<uint8_t> parts(upper.begin(), upper.end());
    parts.insert(parts.end(), lower.begin(), lower.end());
    return {paintRows(0, kSize), parts};
}

}  // namespace

TEST(Brush, BlurredThingsHaveNoSeamsWhereBandsMeet) {
    const auto [whole, parts] = wholeAndInBands([](Brush& brush) {
        brush.soft(9, [&] { brush.circle({40, 40}, 25).fill(0xff8040); });
        brush.circle({60, 50}, 20);
        brush.inside([&] { brush.soft(4, [&] { brush.path({{40, 30}, {80, 70}}).line(0x2040ff, 9); }); });
    });
    ASSERT_EQ(whole.pixels.size(), parts.size());
    EXPECT_GT(whole.at(40, 40)[3], 200);
    // The circle ends at row 15, so whatever is seen in row 12 comes from the blur.
    EXPECT_GT(whole.at(40, 12)[3], 0) << "no soft edge";
    // Opacity may differ by 2 for rounding. The assertion ends the test at the first bad pixel
    // instead of reporting thousands.
    for (size_t i = 3; i < parts.size(); i += 4) ASSERT_NEAR(whole.pixels[i], parts[i], 2) << "pixel " << i / 4;
}

TEST(Brush, TellsWhereSomethingStirsHoweverItIsPainted) {
    Brush whole(400, 200);
    // This band has the rows 80 to 139, which include the whole place that stirs.
    Brush band(400, 200, 80, 60);
    Brush coarse(400, 200, 0.5f);
    for (Brush* brush : {&whole, &band, &coarse}) {
        // The inner place is moved by the corner of the outer one: x is 100 + 20 = 120 of 400, or
        // 0.3, and y is 40 + 40 = 80 of 200, or 0.4. All results are shares of the full picture,
        // so neither the band nor the coarser scale may change them.
        brush->within({100, 40, 100, 100}, [&] {
            brush->soft(6, [&] { brush->stir(Stir::Kind::Flame, {20, 40, 40, 20}, {40, 60}); });
        });
        const std::vector<Stir> stirs = brush->take().stirs;
        ASSERT_EQ(stirs.size(), 1U);
        EXPECT_NEAR(stirs[0].place.x, 0.3f, 0.001f);
        EXPECT_NEAR(stirs[0].place.y, 0.4f, 0.001f);
        EXPECT_NEAR(stirs[0].place.right(), 0.4f, 0.001f);
        EXPECT_NEAR(stirs[0].place.top(), 0.5f, 0.001f);
        EXPECT_NEAR(stirs[0].root.y, 0.5f, 0.001f);
    }
}

TEST(Brush, NobodyBlinksBehindWhatIsPaintedOverHim) {
    // His eyes, and where something is painted then.
    for (const auto& [curtain, count] :
         {std::pair{Rect{0, 0, 30, 60}, 2}, {{40, 0, 20, 60}, 1}, {{30, 0, 50, 60}, 0}}) {
        Brush brush(100, 60);
        // The eyes reach from 35 to 45 and from 55 to 65, with their middles at 40 and 60. The
        // curtain from 40 to 60 touches both, yet one of them has to remain.
        for (const float x : {35.0f, 55.0f}) brush.stir(Stir::Kind::Eye, {x, 20, 10, 4}, {x, 22}, {x + 10, 22});
        brush.pixelwise(curtain, [](const Affine&, Grain& picture) { std::ranges::fill(picture.pixels, 0xff204080); });
        EXPECT_EQ(brush.take().stirs.size(), static_cast<size_t>(count)) << curtain.x;
    }
}

TEST(Painter, WhoeverRaisesASwordWavesItAndBlinks) {
    const std::vector<Stir> stirs = Painter().paint("hero/poster_1111001.png").stirs;
    EXPECT_EQ(std::ranges::count(stirs, Stir::Kind::Eye, &Stir::kind), 2);
    const auto arm = std::ranges::find(stirs, Stir::Kind::Arm, &Stir::kind);
    ASSERT_NE(arm, stirs.end());
    // Heights are shares counted from the top, so a raised arm ends at a smaller y than it starts
    // from, here by more than a fifth of the picture.
    EXPECT_LT(arm->end.y, arm->root.y - 0.2f) << "the sword is not in it";
}

TEST(Painter, WhatStirsInAPictureIsKeptWithIt) {
    const TestFolder folder;
    const std::string name = "vista/flat_swords.png";
    const Bitmap painted = KeepingPainter(folder.path()).paint(name);
    EXPECT_TRUE(std::ranges::count(painted.stirs, Stir::Kind::Flame, &Stir::kind) > 0);
    EXPECT_TRUE(std::ranges::count(painted.stirs, Stir::Kind::Figure, &Stir::kind) > 0);
    // A second painter on the same folder has to give back what the first one left there, with the
    // moving places as well as the pixels.
    const Bitmap read = KeepingPainter(folder.path()).paint(name);
    EXPECT_EQ(read.stirs, painted.stirs);
    EXPECT_EQ(read.pixels, painted.pixels);
}

// Memory checks that don't know the graphics library's code miss what it writes too far; others end the program here.
TEST(Brush, AnyNumberOfThinShapesFitsIntoAPicture) {
    for (const int width : {63, 65, 81, 201}) {
        Brush brush(width, 20);
        brush.gather([&] {
            // One slanted sliver for each column, and some beyond both sides, so that a row is
            // crossed by more edges than it has pixels.
            for (int i = -2; i < width + 3; ++i) {
                const auto x = static_cast<float>(i);
                const float thick = i % 2 == 0 ? 0.25f : 0.5f;
                brush.polygon({{x, -1}, {x + thick, -1}, {x + thick + 2, 21}, {x + 2, 21}});
            }
        });
        const Bitmap comb = brush.fill(0xffffff).take();
        // The slivers are 0.25 and 0.5 pixels thick by turns, which covers 0.375 of the area on
        // average: 0.375 * 255 is about 96.
        EXPECT_NEAR(comb.at(width / 2, 10)[3], 96, 40) << width;
    }
}

TEST(Brush, LightFromBehindShinesOnTheEdgesTowardsIt) {
    const auto [whole, parts] = wholeAndInBands([](Brush& brush) {
        brush.box(brush.all()).fill(0x202020);
        // The circle covers the columns 15 to 75, and its colour has no green. Green found inside
        // it can only come from the white gleam, which the checks below make use of.
        brush.lit([&] { brush.circle({45, 45}, 30).fill(0x800000); }, [&] { brush.gleam({-6, -3}, 0xffffff, 1); });
    });
    EXPECT_GT(whole.at(17, 45)[1], 40) << "the edge towards the light";
    EXPECT_GT(whole.at(17, 45)[0], 0xa0) << "its own colour shines, too";
    EXPECT_EQ(whole.at(45, 45)[1], 0) << "the middle";
    EXPECT_EQ(whole.at(73, 45)[1], 0) << "the edge away from it";
    EXPECT_EQ(whole.at(12, 45)[1], 0x20) << "what lies behind";
    ASSERT_EQ(whole.pixels.size(), parts.size());
    // Checks the colours as well as the opacity, as a gleam could break at the cut without
    // changing how opaque a pixel is.
    for (size_t i = 0; i < parts.size(); ++i) ASSERT_NEAR(whole.pixels[i], parts[i], 2) << "pixel " << i / 4;
}

TEST(Painter, KnowsTheFramesThatItListsForSheets) {
    for (const char* sheet : {"AdrMain/sheet_inner_city.plist", "mainBtn/sheet_main_btn.plist"}) {
        const std::vector<std::string> frames = Painter().listFrames(sheet);
        EXPECT_FALSE(frames.empty()) << sheet;
        for (const std::string& frame : frames) EXPECT_TRUE(Painter().hasFrame(frame)) << frame;
    }
}

TEST(Painter, InWinterSnowLiesOnAllThatIsGreenAndOnRoofsWhoseColourIsStillSeen) {
    // Takes a plain function pointer, so the conditions passed to it must not capture anything.
    const auto countWhere = [](const Bitmap& picture, bool (*isLike)(const uint8_t* pixel)) {
        int count = 0;
        for (size_t i = 0; i < picture.pixels.size(); i += 4)
            if (picture.pixels[i + 3] > 200 && isLike(&picture.pixels[i])) ++count;
        return count;
    };
    // Foliage has to be clearly greener than blue but only a little greener than red, so yellowish
    // green counts too.
    const auto isGreen = [](const uint8_t* pixel) { return pixel[1] > pixel[0] + 10 && pixel[1] > pixel[2] + 40; };
    const auto isRed = [](const uint8_t* pixel) { return pixel[0] > pixel[1] + 60; };
    EXPECT_GT(countWhere(Painter::paintCoarsely("growth/pasture_1.png"), isGreen), 1000) << "apple trees";
    EXPECT_LT(countWhere(Painter::paintCoarsely("growth/pasture_1~winter.png"), isGreen), 50);
    const int roofs = countWhere(Painter::paintCoarsely("inner_hall_12.png"), isRed);
    EXPECT_GT(roofs, 10'000);
    const int inSnow = countWhere(Painter::paintCoarsely("inner_hall_12~winter.png"), isRed);
    // Snow has to hide more than a fifth of the red and leave more than three tenths: of 10,000
    // red pixels, between 3000 and 8000 may remain.
    EXPECT_LT(inSnow, 0.8 * roofs);
    EXPECT_GT(inSnow, 0.3 * roofs);
}
