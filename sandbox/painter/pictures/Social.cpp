#include <array>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// A lord's own banner. Its cloths are none of a house's or of a side's; each number has one, and a charge.
void pennon(Brush& brush, const Subject& subject) {
    struct Cloth {
        const Ink* field;
        const Ink* band;
    };
    constexpr std::array<Cloth, 7> cloths{{{&kWine, &kGold},
                                           {&kNavy, &kSilver},
                                           {&kLeather, &kThatch},
                                           {&kSlate, &kWine},
                                           {&kCloth, &kNavy},
                                           {&kBronze, &kCoal},
                                           {&kLeaf, &kCloth}}};
    constexpr std::array<void (*)(Brush&), 11> charges{emblem::horse,  emblem::tower,   emblem::anvil, emblem::bow,
                                                       emblem::star,   emblem::moon,    emblem::flame, emblem::heart,
                                                       emblem::helmet, emblem::feather, emblem::crown};
    const auto number = static_cast<size_t>(subject.number);
    const Cloth& cloth = cloths[number % cloths.size()];
    brush.within(brush.all(), [&] {
        const auto shape = [&]() -> Brush& { return brush.polygon({{10, 8}, {90, 8}, {90, 99}, {50, 84}, {10, 99}}); };
        shape().shade(*cloth.field, 3);
        shape().inside([&] {
            // Parted down, across or along its edges.
            if (number % 3 == 0) brush.box({50, 0, 50, 100}).fillDown(cloth.band->middle, cloth.band->dark, 0.85f);
            if (number % 3 == 1) brush.polygon({{0, 66}, {100, 30}, {100, 62}, {0, 98}}).fill(cloth.band->middle, 0.9f);
            if (number % 3 == 2) {
                for (const float x : {10.0f, 79.0f}) brush.box({x, 0, 11, 100}).fill(cloth.band->middle, 0.9f);
            }
        });
        shape().rim(cloth.field->dark, 2.5f);
        brush.within({19, 15, 62, 62}, [&] { charges[number % charges.size()](brush); });
        brush.box({3, 2, 94, 9}, 4).shade(kGold, 2.5f);
    });
}

/// Calm enough to grow to any size.
void letterSheet(Brush& brush, const Subject&) {
    const Rect all{3, 3, brush.width() - 6, brush.height() - 6};
    brush.box(all, 10).shadow(3, 0.4f).fill(0xf7ebcb);
    for (const float reach : {30.0f, 22.0f, 14.0f, 7.0f}) brush.box(all, 10).line(0x9a6a34, reach, 0.06f);
    brush.box(all, 10).line(kGold.dark, 4).line(kGold.middle, 2);
}

/// Three steps for the best, in the light. Their fronts are dark, for texts.
void podium(Brush& brush, const Subject&) {
    struct Step {
        float middle;
        float top;
        const Ink* edge;
        uint32_t light;
    };
    constexpr std::array<Step, 3> steps{
        {{0.172f, 0.575f, &kSilver, 0xdce8ff}, {0.828f, 0.575f, &kSilver, 0xdce8ff}, {0.5f, 0.48f, &kGold, 0xffe08a}}};
    const float w = brush.width();
    const float h = brush.height();
    for (const Step& step : steps) {
        const float x = step.middle * w;
        const float top = step.top * h;
        brush.ellipse({x, top - 0.2f * h}, 0.17f * w, 0.29f * h).fillOut(step.light, step.light, 0.55f, 0);
        brush.polygon({{x - 26, 0}, {x + 26, 0}, {x + 0.15f * w, top}, {x - 0.15f * w, top}})
            .fillAlong({x, 0}, step.light, {x, top}, step.light, 0, 0.22f);
    }
    for (const Step& step : steps) {
        const Rect front{(step.middle - 0.163f) * w, step.top * h, 0.326f * w, (1 - step.top) * h - 3};
        brush.box(front, 6).shadow(6, 0.5f).fillDown(0x2c3a5c, 0x131a2c).line(kNight.dark, 3);
        brush.box({front.x + 6, front.y + 20, front.width - 12, front.height - 27}, 5)
            .line(step.edge->middle, 1.6f, 0.5f);
        brush.box({front.x - 3, front.y - 5, front.width + 6, 17}, 4).shade(*step.edge, 2.5f);
    }
}

/// What somebody says. Its tip points at him, and stands in the upper third, which keeps its size.
void said(Brush& brush, uint32_t top, uint32_t bottom, uint32_t edge) {
    const float w = brush.width() - 3;
    const float h = brush.height() - 3;
    const auto shape = [&]() -> Brush& {
        return brush.gather([&] {
            brush.box({18, 3, w - 18, h - 3}, 16);
            brush.polygon({{20, 24}, {3, 32}, {20, 48}});
        });
    };
    shape().shadow(3, 0.4f).fill(edge);
    brush.box({20, 5, w - 22, h - 7}, 14).fillDown(top, bottom);
    brush.polygon({{21, 27}, {7, 33}, {21, 45}}).fill(top);
}

void saidByOthers(Brush& brush, const Subject&) {
    said(brush, 0xfff7e0, 0xf2e4bf, 0x8a6a3a);
}

void saidByPlayer(Brush& brush, const Subject&) {
    brush.mirrored(brush.width() / 2, [&] { said(brush, 0x2c5694, 0x1f4076, 0xdca53f); });
}

void told(Brush& brush, const Subject&) {
    brush.box({2, 2, brush.width() - 4, brush.height() - 4}, 14).fill(0x0a1410, 0.62f);
}

}  // namespace

Rows social() {
    return {
        {"youjiandi", letterSheet, 720, 860},
        {"rep_text_bg", plate, 380, 62, &kRuby},
        {"liaotianshurudi", panel, 768, 84, &kVelvet},
        {"liaotianfasongn", button, 104, 56, &kEmerald, emblem::feather},
        {"icon_youjianweidu", icon, 54, 54, nullptr, emblem::letter},
        {"icon_youjianyidu", icon, 54, 54, nullptr, emblem::openLetter},
        {"queue/help?", roundButton, 60, 60, &kSapphire, emblem::handshake},
        {"vista/stock_grain", bar, 682, 16, &kThatch},
        {"vista/stock_iron", bar, 682, 16, &kSteel},
        {"vista/stock_coins", bar, 682, 16, &kGold},
        {"vista/said", saidByOthers, 240, 150},
        {"vista/said_own", saidByPlayer, 240, 150},
        {"vista/told", told, 120, 48},
        {"lord/arms_*", pennon, 160, 160},
        {"lord/row", row, 740, 96, &kBoard},
        {"lord/podium", podium, 740, 400},
        {"icon_paiming0?", rankMedal, 62, 62},
    };
}

}  // namespace table
