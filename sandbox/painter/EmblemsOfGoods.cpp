#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"

using namespace ink;

namespace emblem {

namespace {

void facet(Brush& brush, std::initializer_list<Point> corners, uint32_t color, float opacity) {
    brush.polygon(corners).fill(color, opacity);
}

void chestOf(Brush& brush, const Ink& wood, const Ink& metal) {
    brush.box({12, 44, 76, 42}, 5).shade(wood);
    brush.curve({{12, 46}, {14, 26}, {30, 16}, {50, 14}, {70, 16}, {86, 26}, {88, 46}, {50, 48}}).shade(wood);
    for (const float x : {20.0f, 68.0f}) brush.box({x, 17, 12, 69}, 2).shade(metal, 1.5f);
    brush.box({10, 43, 80, 8}, 2).shade(metal, 1.5f);
    brush.box({41, 40, 18, 22}, 4).shade(metal, 2);
    brush.circle({50, 50}, 3.5f).fill(metal.dark);
}

/// Its lid stands behind it, and gold shines out.
void openChestOf(Brush& brush, const Ink& wood, const Ink& metal) {
    brush.curve({{12, 44}, {15, 14}, {32, 2}, {50, 0}, {68, 2}, {85, 14}, {88, 44}, {50, 46}}).shade(wood);
    brush.curve({{19, 44}, {22, 20}, {36, 10}, {50, 8}, {64, 10}, {78, 20}, {81, 44}, {50, 46}}).fill(wood.dark);
    brush.ellipse({50, 40}, 44, 34).fillOut(0xfff6c0, 0xffc040, 0.95f, 0);
    for (const Point at :
         {Point{28, 46}, Point{43, 41}, Point{58, 42}, Point{73, 46}, Point{35, 50}, Point{51, 48}, Point{66, 50}}) {
        brush.ellipse(at, 10, 7).shade(kGold, 1.2f);
        brush.ellipse(at, 5.5f, 3.6f).line(kGold.dark, 1, 0.8f);
    }
    brush.box({12, 52, 76, 40}, 5).shade(wood);
    for (const float x : {20.0f, 68.0f}) brush.box({x, 52, 12, 40}, 2).shade(metal, 1.5f);
    brush.box({10, 50, 80, 8}, 2).shade(metal, 1.5f);
    brush.box({41, 50, 18, 18}, 4).shade(metal, 2);
    brush.circle({50, 59}, 3.5f).fill(metal.dark);
}

/// The crown's promise, between rods, with a seal on a ribbon.
void charter(Brush& brush, const Ink& rods, const Ink& ribbon, const Ink& wax) {
    brush.polygon({{20, 14}, {80, 14}, {78, 50}, {80, 84}, {20, 84}, {22, 50}}).shade(kParchment, 2);
    brush.polygon({{27, 22}, {73, 22}, {72, 50}, {73, 76}, {27, 76}, {28, 50}}).line(rods.middle, 1.6f, 0.8f);
    for (const float y : {50.0f, 58.0f, 66.0f})
        brush.path({{33, y}, {y < 60 ? 67.0f : 52.0f, y}}).line(kWood.dark, 2, 0.55f);
    for (const float y : {12.0f, 86.0f}) {
        brush.box({13, y - 7, 74, 14}, 6).shade(rods, 2);
        for (const float x : {10.0f, 90.0f}) brush.circle({x, y}, 6).shade(kGold, 2);
    }
    brush.polygon({{62, 70}, {72, 74}, {68, 100}, {62, 94}, {55, 98}}).shade(ribbon, 2);
    brush.polygon({{82, 70}, {72, 74}, {78, 100}, {83, 94}, {91, 97}}).shade(ribbon, 2);
    brush.star({72, 68}, 12, 18, 15.5f).shade(wax, 2);
    brush.circle({72, 68}, 11).line(wax.dark, 1.5f, 0.8f);
}

void envelope(Brush& brush) {
    brush.box({8, 26, 84, 56}, 5).shade(kParchment);
    brush.path({{10, 80}, {40, 52}}).line(kParchment.dark, 2, 0.7f);
    brush.path({{90, 80}, {60, 52}}).line(kParchment.dark, 2, 0.7f);
}

}  // namespace

void coin(Brush& brush) {
    brush.circle({54, 56}, 36).shade(kGold);
    brush.circle({48, 48}, 38).shade(kGold);
    brush.circle({48, 48}, 28).line(kGold.dark, 2.5f, 0.8f);
    brush.star({48, 48}, 5, 20, 9).shade(kAmber, 1.5f);
}

void grain(Brush& brush) {
    for (const float lean : {-28.0f, 28.0f, 0.0f}) {
        brush.turned({50, 92}, lean, [&] {
            brush.path({{50, 92}, {50, 30}}).line(kGold.dark, 5).line(kGold.middle, 2.5f);
            for (const float y : steps(22, 62, 11)) {
                for (const float side : {-1.0f, 1.0f}) {
                    brush.turned({50 + side * 7, y + 6}, side * 28, [&] {
                        brush.ellipse({50 + side * 7, y + 6}, 5, 9).shade(kGold, 1.8f);
                    });
                }
            }
            brush.ellipse({50, 15}, 5, 10).shade(kGold, 1.8f);
        });
    }
    brush.box({36, 66, 28, 9}, 4).shade(kRuby, 2);
}

void ingot(Brush& brush) {
    for (const Point at : {Point{4, 52}, Point{40, 52}, Point{22, 20}}) {
        brush.polygon({{at.x + 10, at.y}, {at.x + 46, at.y}, {at.x + 56, at.y + 30}, {at.x, at.y + 30}}).shade(kSteel);
        brush.polygon({{at.x + 14, at.y + 4}, {at.x + 42, at.y + 4}, {at.x + 44, at.y + 11}, {at.x + 12, at.y + 11}})
            .fill(0xffffff, 0.55f);
    }
}

void gem(Brush& brush) {
    brush.polygon({{28, 18}, {72, 18}, {94, 42}, {50, 90}, {6, 42}}).shade(kTurquoise, 4);
    facet(brush, {{28, 18}, {36, 42}, {6, 42}}, 0xffffff, 0.55f);
    facet(brush, {{28, 18}, {72, 18}, {64, 42}, {36, 42}}, 0xffffff, 0.35f);
    facet(brush, {{36, 42}, {50, 90}, {6, 42}}, 0xffffff, 0.15f);
    facet(brush, {{64, 42}, {94, 42}, {50, 90}}, 0x06333f, 0.35f);
    brush.path({{6, 42}, {94, 42}}).line(kTurquoise.dark, 1.5f, 0.6f);
}

void soul(Brush& brush) {
    brush.circle({50, 50}, 46).fillOut(kAmethyst.light, kAmethyst.middle, 0.7f, 0);
    brush.polygon({{50, 8}, {70, 40}, {60, 90}, {38, 90}, {30, 42}}).shade(kAmethyst, 3.5f);
    facet(brush, {{50, 8}, {52, 46}, {30, 42}}, 0xffffff, 0.6f);
    facet(brush, {{52, 46}, {70, 40}, {60, 90}}, kAmethyst.dark, 0.35f);
    brush.polygon({{80, 52}, {90, 66}, {82, 86}, {72, 68}}).shade(kAmethyst, 2.5f);
    brush.polygon({{18, 56}, {28, 70}, {20, 88}, {10, 72}}).shade(kAmethyst, 2.5f);
}

void medal(Brush& brush) {
    brush.polygon({{26, 6}, {46, 6}, {56, 46}, {40, 52}}).shade(kRuby);
    brush.polygon({{74, 6}, {54, 6}, {44, 46}, {60, 52}}).shade(kSapphire);
    brush.star({50, 64}, 12, 32, 27).shade(kGold);
    brush.circle({50, 64}, 20).shade(kAmber, 2);
    brush.within({34, 48, 32, 32}, [&] { sword(brush); });
}

void people(Brush& brush) {
    for (const float x : {24.0f, 76.0f, 50.0f}) {
        const float rise = x == 50 ? 0.0f : -10.0f;
        const Ink& cloth = x == 50 ? kRuby : kSapphire;
        brush
            .curve({{x - 24, 94 + rise}, {x - 20, 66 + rise}, {x, 54 + rise}, {x + 20, 66 + rise}, {x + 24, 94 + rise}})
            .shade(cloth);
        brush.circle({x, 38 + rise}, 17).shade(kSkin);
        brush
            .curve({{x - 18, 38 + rise},
                    {x - 12, 21 + rise},
                    {x, 17 + rise},
                    {x + 12, 21 + rise},
                    {x + 18, 38 + rise},
                    {x, 28 + rise}})
            .shade(kWood, 2);
    }
}

void hourglass(Brush& brush) {
    brush
        .curve({{26, 18},
                {50, 16},
                {74, 18},
                {70, 36},
                {54, 50},
                {70, 64},
                {74, 82},
                {50, 84},
                {26, 82},
                {30, 64},
                {46, 50},
                {30, 36}})
        .fillDown(0xe8f6ff, 0xa8c8dc, 0.9f)
        .line(kSteel.dark, 3);
    brush.curve({{33, 34}, {67, 34}, {52, 48}, {48, 48}}).shade(kAmber, 0);
    brush.curve({{30, 80}, {38, 68}, {50, 62}, {62, 68}, {70, 80}}).shade(kAmber, 0);
    for (const float y : {8.0f, 80.0f}) brush.box({16, y, 68, 12}, 4).shade(kGold);
}

void chest(Brush& brush) {
    chestOf(brush, kWood, kSteel);
}
void goldChest(Brush& brush) {
    chestOf(brush, kGold, kRuby);
}
void silverChest(Brush& brush) {
    chestOf(brush, kSilver, kSapphire);
}

void openChest(Brush& brush) {
    openChestOf(brush, kWood, kSteel);
}
void openGoldChest(Brush& brush) {
    openChestOf(brush, kGold, kRuby);
}
void openSilverChest(Brush& brush) {
    openChestOf(brush, kSilver, kSapphire);
}

void gift(Brush& brush) {
    brush.box({16, 46, 68, 42}, 4).shade(kRuby);
    brush.box({10, 32, 80, 18}, 4).shade(kRuby);
    brush.box({43, 32, 14, 56}).shade(kGold, 2);
    brush.curve({{50, 32}, {30, 30}, {22, 16}, {36, 10}, {48, 22}}).shade(kGold);
    brush.curve({{50, 32}, {70, 30}, {78, 16}, {64, 10}, {52, 22}}).shade(kGold);
}

void bag(Brush& brush) {
    // A rolled blanket lies on top of it.
    brush.box({12, 2, 76, 22}, 11).shade(kCloth, 3);
    for (const float x : {30.0f, 70.0f}) brush.box({x - 4, 1, 8, 24}, 3).shade(kLeather, 2);
    brush.curve({{22, 24}, {50, 20}, {78, 24}, {88, 54}, {86, 88}, {70, 97}, {30, 97}, {14, 88}, {12, 54}})
        .shade(kWood, 3);
    brush.box({28, 62, 44, 28}, 6).shade(kWood, 2.5f);
    brush.curve({{18, 24}, {50, 20}, {82, 24}, {86, 44}, {78, 56}, {50, 60}, {22, 56}, {14, 44}}).shade(kTiles, 3);
    for (const float x : {34.0f, 66.0f}) {
        brush.box({x - 4.5f, 26, 9, 46}, 2).shade(kLeather, 2);
        brush.box({x - 6.5f, 56, 13, 12}, 2).shade(kGold, 2);
    }
}

void scroll(Brush& brush) {
    brush.polygon({{22, 14}, {78, 14}, {78, 86}, {22, 86}}).shade(kParchment);
    for (const float y : steps(32, 72, 10))
        brush.path({{32, y}, {y < 60 ? 68.0f : 54.0f, y}}).line(kWood.dark, 2.5f, 0.6f);
    for (const float y : {14.0f, 86.0f}) brush.box({12, y - 8, 76, 16}, 8).shade(kParchment);
    brush.circle({66, 70}, 9).shade(kRuby, 2);
}

void book(Brush& brush) {
    brush.box({16, 10, 70, 80}, 6).shade(kSapphire);
    brush.box({22, 80, 64, 10}, 2).shade(kCloth, 1.5f);
    brush.box({16, 10, 12, 80}, 4).shade(kSapphire);
    brush.box({36, 20, 42, 52}, 3).line(kGold.middle, 2.5f);
    brush.star({57, 46}, 8, 15, 7).shade(kGold, 1.5f);
}

void potion(Brush& brush) {
    brush.curve({{42, 26}, {40, 44}, {20, 62}, {20, 84}, {40, 94}, {60, 94}, {80, 84}, {80, 62}, {60, 44}, {58, 26}})
        .fillDown(0xe8f6ff, 0xa8c8dc, 0.85f);
    brush.curve({{22, 68}, {50, 64}, {78, 68}, {78, 82}, {60, 92}, {40, 92}, {22, 82}}).shade(kEmerald, 0);
    brush.curve({{42, 26}, {40, 44}, {20, 62}, {20, 84}, {40, 94}, {60, 94}, {80, 84}, {80, 62}, {60, 44}, {58, 26}})
        .line(kSteel.dark, 3);
    brush.box({38, 8, 24, 18}, 3).shade(kWood);
    brush.ellipse({34, 70}, 4, 9).fill(0xffffff, 0.6f);
}

void letter(Brush& brush) {
    envelope(brush);
    brush.polygon({{8, 27}, {92, 27}, {50, 62}}).shade(kParchment);
    brush.circle({50, 58}, 10).shade(kRuby, 2);
}

void openLetter(Brush& brush) {
    brush.polygon({{8, 32}, {50, 4}, {92, 32}}).shade(kParchment);
    brush.box({18, 18, 64, 44}, 2).shade(kCloth, 2);
    for (const float y : {28.0f, 37.0f, 46.0f}) brush.path({{28, y}, {72, y}}).line(kWood.dark, 2, 0.5f);
    brush.polygon({{8, 32}, {50, 64}, {92, 32}, {92, 82}, {8, 82}}).shade(kParchment);
}

void card(Brush& brush) {
    charter(brush, kAmethyst, kAmethyst, kGold);
    brush.within({39, 22, 22, 22}, [&] { gem(brush); });
    brush.star({72, 68}, 5, 8, 3.6f).shade(kAmber, 1);
}
void goldCard(Brush& brush) {
    charter(brush, kGold, kGold, kAmethyst);
    brush.within({36, 18, 28, 28}, [&] { crown(brush); });
    brush.within({62, 58, 20, 20}, [&] { gem(brush); });
}

void feather(Brush& brush) {
    brush.curve({{86, 8}, {52, 14}, {26, 44}, {24, 72}, {50, 66}, {78, 40}}).shade(kCloth);
    brush.path({{84, 10}, {40, 56}, {12, 94}}).line(kWood.dark, 3.5f);
    for (const float shift : {0.0f, 14.0f, 28.0f}) {
        brush.path({{66 - shift, 30 + shift}, {54 - shift, 26 + shift * 1.2f}}).line(kCloth.dark, 2);
    }
}

}  // namespace emblem
