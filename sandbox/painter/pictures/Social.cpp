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
        {"chat/own", row, 760, 92, &kSidrath},
        {"lord/arms_*", pennon, 160, 160},
        {"lord/row", row, 740, 96, &kBoard},
        {"lord/podium", podium, 740, 400},
        {"icon_paiming0?", rankMedal, 62, 62},
    };
}

}  // namespace table
