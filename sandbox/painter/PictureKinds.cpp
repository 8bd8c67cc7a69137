#include "sandbox/painter/PictureKinds.h"

#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/PictureTable.h"

using namespace ink;

namespace kind {

namespace {

using Sign = void (*)(Brush&);

constexpr std::array<const Ink*, 6> kQualities{&kSilver, &kEmerald, &kSapphire, &kAmethyst, &kAmber, &kRuby};

const Ink& inkOf(const Subject& subject, const Ink& otherwise) {
    return subject.row.ink != nullptr ? *subject.row.ink : otherwise;
}

void sign(Brush& brush, const Subject& subject, float share) {
    if (subject.row.sign == nullptr) return;
    const float width = brush.width() * share;
    const float height = brush.height() * share;
    const float left = brush.width() * subject.row.middle - width / 2;
    brush.within({left, (brush.height() - height) / 2, width, height}, [&] { subject.row.sign(brush); });
}

/// Painted on a coloured tile, as goods and skills are.
void tile(Brush& brush, const Ink& ink, Sign sign) {
    const Rect all{2, 2, brush.width() - 4, brush.height() - 4};
    brush.box(all, all.width * 0.12f).fillOut(ink.middle, ink.dark).hollow(all.width * 0.06f, 0.4f).line(ink.dark, 2);
    brush.ellipse({all.x + all.width / 2, all.y + all.height * 0.34f}, all.width * 0.4f, all.height * 0.26f)
        .fillOut(0xffffff, 0xffffff, 0.35f, 0);
    brush.within({all.x + all.width * 0.12f, all.y + all.height * 0.12f, all.width * 0.76f, all.height * 0.76f},
                 [&] { sign(brush); });
}

void frameToChoose(Brush& brush, const Subject& subject) {
    const bool isChosen = subject.number == 1;
    if (!isChosen) brush.tint(0x0c0a08, 0.5f);
    const Ink& metal = isChosen ? kGold : kIron;
    const float width = brush.width() * 0.035f;
    const Rect edge{width / 2, width / 2, brush.width() - width, brush.height() - width};
    brush.box(edge).line(metal.dark, width).line(metal.middle, width * 0.7f).line(metal.light, width * 0.2f);
}

template <size_t Count>
void tileOf(Brush& brush, const Subject& subject, const std::array<Sign, Count>& signs) {
    const auto number = static_cast<size_t>(subject.number);
    tile(brush, *kQualities[number % kQualities.size()], signs[number % Count]);
}

void words(Brush& brush, const Subject& subject, float height, float width, const Ink& ink) {
    std::string text = subject.row.word != nullptr ? subject.row.word : "";
    if (text == "VIP") text += std::to_string(subject.number);
    brush.text(text, {brush.width() / 2, brush.height() / 2}, brush.height() * height, brush.width() * width, ink);
}

/// Soft balls on their way up, each at a height of its own. They swell and fade as they rise.
void rise(Brush& brush, const Subject& subject, int count, float radius) {
    const Ink& ink = inkOf(subject, kStone);
    const float phase = static_cast<float>(subject.number % 12) / 12;
    for (int i = 0; i < count; ++i) {
        // The golden section spreads them without a pattern.
        const auto place = static_cast<float>(i) * 0.618f;
        const float height = std::fmod(phase + place * 2.3f, 1.0f);
        const float size = radius * (0.5f + 0.5f * height);
        const float x = size + std::fmod(place, 1.0f) * (brush.width() - 2 * size);
        const float y = brush.height() - size - height * (brush.height() - 2 * size);
        brush.circle({x, y}, size).fillOut(ink.light, ink.middle, 0.7f * (1 - height), 0);
    }
}

void titlePlate(Brush& brush, float top) {
    const float high = brush.height();
    brush.box({brush.width() * 0.14f, high * top, brush.width() * 0.72f, high * 0.09f}, 8)
        .fillDown(0x6b2a1c, 0x34110b)
        .hollow(6);
}

// What lies on the bar above the city.
constexpr Rect kExperience{302, 109, 410, 20};
constexpr Rect kPortrait{8, 5, 153, 153};

}  // namespace

void window(Brush& brush, const Subject&) {
    surface::window(brush, brush.height() * 0.125f);
}
void crestedWindow(Brush& brush, const Subject&) {
    const float high = brush.height();
    brush.within({brush.width() / 2 - high * 0.07f, 0, high * 0.14f, high * 0.14f}, [&] { emblem::crown(brush); });
    surface::window(brush, high * 0.185f, high * 0.137f);
}
void plainWindow(Brush& brush, const Subject&) {
    surface::window(brush, 0);
}
void panel(Brush& brush, const Subject& subject) {
    surface::panel(brush, inkOf(subject, kLeather));
}
void titledPanel(Brush& brush, const Subject& subject) {
    surface::panel(brush, inkOf(subject, kLeather));
    titlePlate(brush, 0.035f);
}
void crestedPanel(Brush& brush, const Subject& subject) {
    const float width = brush.width();
    const float high = brush.height();
    brush.within({width / 2 - high * 0.1f, 0, high * 0.2f, high * 0.2f}, [&] { emblem::crown(brush); });
    surface::panel(brush, inkOf(subject, kLeather), high * 0.17f);
    // The title's middle lies a quarter below the upper edge.
    titlePlate(brush, 0.195f);
}
void page(Brush& brush, const Subject&) {
    surface::page(brush);
}
void topBorder(Brush& brush, const Subject&) {
    surface::border(brush, true);
}
void bottomBorder(Brush& brush, const Subject&) {
    surface::border(brush, false);
}
void row(Brush& brush, const Subject& subject) {
    surface::row(brush, inkOf(subject, kLeather));
}
void divider(Brush& brush, const Subject& subject) {
    surface::divider(brush, inkOf(subject, kGold));
}
void bubble(Brush& brush, const Subject&) {
    surface::bubble(brush);
}
void plate(Brush& brush, const Subject& subject) {
    surface::plate(brush, inkOf(subject, kNight));
    sign(brush, subject, 0.8f);
}
void ribbon(Brush& brush, const Subject& subject) {
    surface::ribbon(brush, inkOf(subject, kRuby));
    const float high = brush.height();
    brush.text(
        subject.row.word != nullptr
            ? subject.row.word + (std::string_view(subject.row.word) == "VIP" ? std::to_string(subject.number) : "")
            : "",
        {brush.width() / 2, high * 0.41f}, high * 0.42f, brush.width() - high * 1.5f, kGold);
}
void stamp(Brush& brush, const Subject& subject) {
    surface::stamp(brush, subject.row.word, inkOf(subject, kRuby));
}
void word(Brush& brush, const Subject& subject) {
    words(brush, subject, 0.6f, 0.9f, inkOf(subject, kGold));
}
void nearingWord(Brush& brush, const Subject& subject) {
    const float size = 0.4f + 0.1f * static_cast<float>(std::min(subject.number, 6));
    brush.ellipse({brush.width() / 2, brush.height() / 2}, brush.width() / 2 * size, brush.height() / 2 * size)
        .fillOut(0, 0, 0.8f, 0);
    words(brush, subject, 0.6f * size, 0.85f * size, inkOf(subject, kGold));
}
void digits(Brush& brush, const Subject& subject) {
    const float cell = brush.width() / 10;
    for (int digit = 0; digit < 10; ++digit) {
        brush.text(std::to_string(digit), {cell * (static_cast<float>(digit) + 0.5f), brush.height() / 2},
                   brush.height() * 0.95f, cell * 0.76f, inkOf(subject, kGold));
    }
}

void button(Brush& brush, const Subject& subject) {
    surface::button(brush, inkOf(subject, kSapphire), subject.press);
    sign(brush, subject, 0.6f);
    if (subject.row.word == nullptr) return;
    // A VIP level is written behind the word.
    const bool numberFollows = std::string_view(subject.row.word) == "VIP";
    brush.text(subject.row.word, {brush.width() * (numberFollows ? 0.36f : 0.5f), brush.height() / 2},
               brush.height() * 0.5f, brush.width() * 0.5f, kGold);
}
void roundButton(Brush& brush, const Subject& subject) {
    surface::roundButton(brush, inkOf(subject, kSapphire), subject.press);
    sign(brush, subject, 0.56f);
    if (subject.press == surface::Press::Down) brush.tint(0, 0.25f);
}
void tab(Brush& brush, const Subject&) {
    surface::tab(brush, false);
}
void chosenTab(Brush& brush, const Subject&) {
    surface::tab(brush, true);
}
void box(Brush& brush, const Subject&) {
    surface::slot(brush, kGold);
}
void groove(Brush& brush, const Subject&) {
    surface::groove(brush);
}
void bar(Brush& brush, const Subject& subject) {
    surface::barFill(brush, inkOf(subject, kEmerald));
}

void icon(Brush& brush, const Subject& subject) {
    sign(brush, subject, 0.88f);
    if (subject.row.ink != nullptr) brush.tint(subject.row.ink->dark, 0.6f);
}
void onTile(Brush& brush, const Subject& subject) {
    tile(brush, inkOf(subject, kLeather), subject.row.sign);
}
void moving(Brush& brush, const Subject& subject) {
    const float phase = static_cast<float>(subject.number) * 1.05f;
    brush.turned({brush.width() / 2, brush.height()}, 5 * std::sin(phase),
                 [&] { sign(brush, subject, 0.86f + 0.08f * std::cos(phase)); });
}
void badge(Brush& brush, const Subject& subject) {
    surface::badge(brush, inkOf(subject, kRuby));
    sign(brush, subject, 0.6f);
}
void numberBadge(Brush& brush, const Subject& subject) {
    surface::badge(brush, inkOf(subject, kRuby));
    brush.text(std::to_string(subject.number), {brush.width() / 2, brush.height() / 2}, brush.height() * 0.5f,
               brush.width() * 0.6f, kCloth);
}
void slot(Brush& brush, const Subject& subject) {
    surface::slot(brush, inkOf(subject, kBronze));
    // What could lie here is only hinted at.
    brush.faint(0.35f, [&] { sign(brush, subject, 0.62f); });
}
void frame(Brush& brush, const Subject& subject) {
    surface::frame(brush, inkOf(subject, kGold));
}
void qualityFrame(Brush& brush, const Subject& subject) {
    const int quality = std::clamp(subject.number, 1, static_cast<int>(kQualities.size()));
    surface::frame(brush, *kQualities[static_cast<size_t>(quality) - 1]);
}
void card(Brush& brush, const Subject& subject) {
    const Ink& ink = subject.row.ink != nullptr ? *subject.row.ink
                                                : *kQualities[static_cast<size_t>(subject.number) % kQualities.size()];
    surface::panel(brush, ink);
    const Point middle{brush.width() / 2, brush.height() / 2};
    brush.ellipse(middle, brush.width() * 0.42f, brush.height() * 0.42f).fillOut(ink.light, ink.light, 0.5f, 0);
    sign(brush, subject, 0.66f);
}
void goods(Brush& brush, const Subject& subject) {
    tileOf(brush, subject,
           std::array<Sign, 13>{emblem::coin, emblem::grain, emblem::ingot, emblem::gem, emblem::soul, emblem::chest,
                                emblem::gift, emblem::scroll, emblem::potion, emblem::book, emblem::hourglass,
                                emblem::bag, emblem::card});
}
void gear(Brush& brush, const Subject& subject) {
    tileOf(brush, subject,
           std::array<Sign, 11>{emblem::sword, emblem::helmet, emblem::armour, emblem::cloak, emblem::ring,
                                emblem::horse, emblem::axe, emblem::bow, emblem::spear, emblem::staff, emblem::shield});
}
void skill(Brush& brush, const Subject& subject) {
    tileOf(
        brush, subject,
        std::array<Sign, 11>{emblem::flame, emblem::shield, emblem::swords, emblem::heart, emblem::wall, emblem::eagle,
                             emblem::lion, emblem::hammer, emblem::moon, emblem::catapult, emblem::trap});
}

void portrait(Brush& brush, const Subject& subject) {
    people::portrait(brush, subject.number);
}
void man(Brush& brush, const Subject& subject) {
    people::man(brush, subject.number);
}
void woman(Brush& brush, const Subject& subject) {
    people::woman(brush, subject.number);
}
void lord(Brush& brush, const Subject& subject) {
    people::ruler(brush, false);
    frameToChoose(brush, subject);
}
void lady(Brush& brush, const Subject& subject) {
    people::ruler(brush, true);
    frameToChoose(brush, subject);
}
void standardOfHouse(Brush& brush, const Subject& subject) {
    const float width = brush.width();
    const float height = brush.height();
    const Ink& cloth = inkOf(subject, kRuby);
    const bool isChosen = subject.number == 1;
    const auto outline = [&](float inset) -> Brush& {
        const float left = width * 0.08f + inset;
        const float right = width - left;
        const float bottom = height * 0.97f - inset * 1.6f;
        return brush.polygon({{left, height * 0.05f + inset},
                              {right, height * 0.05f + inset},
                              {right, bottom},
                              {width / 2, bottom - height * 0.12f},
                              {left, bottom}});
    };
    outline(0).shadow(width * 0.05f, 0.5f).shade(cloth, 3);
    outline(width * 0.045f).line(isChosen ? kGold.light : kGold.dark, width * 0.025f);
    const Point middle{width / 2, height * 0.44f};
    brush.star(middle, 16, width * 0.4f, width * 0.3f)
        .fillOut(cloth.light, cloth.light, isChosen ? 0.75f : 0.3f, 0.05f);
    brush.within({width * 0.17f, height * 0.24f, width * 0.66f, height * 0.4f}, [&] { subject.row.sign(brush); });
    brush.box({width * 0.02f, height * 0.02f, width * 0.96f, height * 0.045f}, 6).shade(kWood, 2);
    for (const float x : {0.04f, 0.96f}) brush.circle({width * x, height * 0.042f}, width * 0.04f).shade(kGold, 2);
    if (!isChosen) brush.tint(0x0c0a08, 0.45f);
}
void speaker(Brush& brush, const Subject& subject) {
    people::speaker(brush, subject.number);
}
void soldier(Brush& brush, const Subject& subject) {
    people::soldier(brush, subject.number);
}
void walker(Brush& brush, const Subject& subject) {
    people::walker(brush, subject.number);
}
void townsman(Brush& brush, const Subject& subject) {
    people::townsman(brush, subject.number, false);
}
void townsmanFromBehind(Brush& brush, const Subject& subject) {
    people::townsman(brush, subject.number, true);
}
void pigeon(Brush& brush, const Subject& subject) {
    people::pigeon(brush, subject.number);
}

void rays(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kGold);
    const Point middle{brush.width() / 2, brush.height() / 2};
    brush.star(middle, 12, brush.width() / 2, brush.width() * 0.14f).fillOut(ink.light, ink.middle, 0.95f, 0.1f);
}
void burst(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kGold);
    const int phase = subject.number % 8;
    const float grown = 0.45f + 0.07f * static_cast<float>(phase);
    const float faded = 1 - 0.06f * static_cast<float>(phase);
    const Point middle{brush.width() / 2, brush.height() / 2};
    const float reach = std::min(brush.width(), brush.height()) / 2;
    brush.ellipse(middle, brush.width() / 2 * grown, brush.height() / 2 * grown)
        .fillOut(ink.light, ink.middle, 0.85f * faded, 0);
    brush.star(middle, 8, reach * grown, reach * 0.12f, static_cast<float>(phase) * 11)
        .fillOut(0xffffff, ink.light, 0.9f * faded, 0.2f);
    for (int i = 0; i < 8; ++i) {
        brush.turned(middle, static_cast<float>(i) * 45 + 22, [&] {
            brush.star({middle.x, middle.y - reach * (grown - 0.06f)}, 4, reach * 0.07f, reach * 0.02f)
                .fill(0xffffff, faded);
        });
    }
}
void smoke(Brush& brush, const Subject& subject) {
    rise(brush, subject, 9, brush.height() * 0.3f);
}
void sparks(Brush& brush, const Subject& subject) {
    rise(brush, subject, 24, brush.height() * 0.015f);
}
void halo(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kGold);
    brush.ellipse({brush.width() / 2, brush.height() / 2}, brush.width() / 2, brush.height() / 2)
        .fillOut(ink.light, ink.middle, 0.95f, 0);
}
void magicCircle(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kTurquoise);
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 48).fillOut(ink.middle, ink.middle, 0.4f, 0.05f).line(ink.light, 1.6f);
        brush.circle({50, 50}, 42).line(ink.light, 0.7f);
        brush.circle({50, 50}, 26).line(ink.light, 1);
        for (const float turn : {0.0f, 60.0f}) brush.star({50, 50}, 3, 42, 21, turn).line(ink.light, 0.9f);
        for (int i = 0; i < 12; ++i) {
            brush.turned({50, 50}, static_cast<float>(i) * 30, [&] {
                brush.polygon({{50, 2.5f}, {51.8f, 5}, {50, 7.5f}, {48.2f, 5}}).fill(0xffffff, 0.9f);
            });
        }
    });
}
void dome(Brush& brush, const Subject& subject) {
    const Ink& ink = inkOf(subject, kTurquoise);
    brush.within(brush.all(), [&] {
        brush.curve({{2, 84}, {6, 42}, {28, 14}, {50, 8}, {72, 14}, {94, 42}, {98, 84}, {50, 96}})
            .fillOut(ink.light, ink.middle, 0.08f, 0.55f)
            .line(ink.light, 1.5f, 0.8f);
        brush.curve({{18, 44}, {34, 20}, {46, 16}, {30, 30}}).fill(0xffffff, 0.5f);
    });
}
void veil(Brush& brush, const Subject& subject) {
    brush.box(brush.all(), 4).fill(inkOf(subject, kCoal).middle, 0.62f);
}
void nothing(Brush&, const Subject&) {}

void scene(Brush& brush, const Subject& subject) {
    subject.row.sign(brush);
}

void cityTop(Brush& brush, const Subject&) {
    const float w = brush.width();
    brush.box({0, 0, w, 132}).fillDown(0x4d2f1d, 0x21130a);
    brush.box({0, 0, w, 52}).fillDown(0x762a1d, 0x431710);
    brush.box({0, 50, w, 3}).shade(kGold, 0.5f);
    brush.box(kExperience, 8).fill(0x0e0906, 0.8f);
    brush.box(kPortrait, 10).shade(kWood, 3);
}
void cityTopFrame(Brush& brush, const Subject&) {
    brush.box({0, 128, brush.width(), 7}).shade(kGold, 1);
    brush.box(kExperience, 8).line(kGold.dark, 4).line(kGold.middle, 2);
    brush.box(kPortrait, 10).shadow(2).shade(kGold, 1.5f);
}
void cityBottom(Brush& brush, const Subject&) {
    const Rect all = brush.all();
    brush.box({0, 40, all.width, all.height - 40}).fillDown(0x4d2f1d, 0x1d1108);
    brush.box({0, 38, all.width, 7}).shade(kGold, 1);
    brush.box({150, 52, all.width - 156, all.height - 58}, 10).fill(0x0e0906, 0.45f).line(kGold.dark, 2);
}
void resources(Brush& brush, const Subject& subject) {
    surface::plate(brush, subject.press == surface::Press::Down ? kCoal : kNight);
    const float size = brush.height() * 0.7f;
    const float top = (brush.height() - size) / 2;
    if (subject.row.sign != nullptr)
        return brush.within({size * 0.6f, top, size, size}, [&] { subject.row.sign(brush); });
    // Each sign stands before the middle of its number.
    constexpr std::array<Sign, 3> signs{emblem::grain, emblem::ingot, emblem::coin};
    constexpr std::array<float, 3> numbers{0.18f, 0.5f, 0.83f};
    for (size_t i = 0; i < signs.size(); ++i) {
        brush.within({brush.width() * numbers[i] - 64, top, size, size}, [&] { signs[i](brush); });
    }
}

}  // namespace kind
