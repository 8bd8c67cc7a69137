/*
 * Paints the kinds of pictures by laying surfaces, signs, words and people on a brush. The
 * painters share one signature, so that a row of the table can name one of them. Ink, sign and
 * word come from the subject's row and may be null: inkOf then puts in the kind's own ink, and the
 * helper sign leaves the sign out. Later strokes lie over earlier ones, so a ground comes before
 * what stands on it. Nothing is kept between calls.
 */
#include "sandbox/painter/PictureKinds.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/people/People.h"

using namespace ink;

namespace kind {

namespace {

// Puts the row's sign into a box that has this share of the picture's width and height. The box is
// centred from top to bottom, while row.middle tells where its middle lies from left to right.
// With a share of 0.8 and a middle of 0.5, a picture of 100 by 50 gets a box of 80 by 40 at 10, 5.
// Painters may call this without asking whether there is a sign.
void sign(Brush& brush, const Subject& subject, float share) {
    if (subject.row.sign == nullptr) return;
    const float width = brush.width() * share;
    const float height = brush.height() * share;
    const float left = brush.width() * subject.row.middle - width / 2;
    brush.within({left, (brush.height() - height) / 2, width, height},
                 [&] { brush.modelled([&] { subject.row.sign(brush); }); });
}

// Number 1 gets gold; any other number, 0 too, gets a dark tint and iron. The tint comes before
// the frame, so it is not laid over the metal. The three lines share one box and grow narrower, so
// that the broader ones show at both sides: 7, 4.9 and 1.4 units on a picture 200 wide.
void frameToChoose(Brush& brush, const Subject& subject) {
    const bool isChosen = subject.number == 1;
    if (!isChosen) brush.tint(0x0c1030, 0.22f);
    const Ink& metal = isChosen ? kGold : kIron;
    const float width = brush.width() * 0.035f;
    const Rect edge{width / 2, width / 2, brush.width() - width, brush.height() - width};
    brush.box(edge).line(metal.dark, width).line(metal.middle, width * 0.7f).line(metal.light, width * 0.2f);
}

// Height and width are shares of the picture. Only the exact word "VIP" is followed by the
// subject's number; a row without a word gives an empty text.
void words(Brush& brush, const Subject& subject, float height, float width, const Ink& ink) {
    std::string text = subject.row.word != nullptr ? subject.row.word : "";
    if (text == "VIP") text += " " + std::to_string(subject.number);
    brush.text(text, {brush.width() / 2, brush.height() / 2}, brush.height() * height, brush.width() * width, ink);
}

// What lies on the bar above the city.
constexpr float kCityTop = 104;
// cityTop and cityTopFrame both paint at this place, so their pictures fit over each other only
// while they share it. It ends at 158, which is 54 units below the bar.
constexpr Rect kPortrait{8, 5, 153, 153};

}  // namespace

// Hands on a reference to one of the two inks, so whatever is given as the second must outlive the
// use of the result.
const Ink& inkOf(const Subject& subject, const Ink& otherwise) {
    return subject.row.ink != nullptr ? *subject.row.ink : otherwise;
}

void crestedWindow(Brush& brush, const Subject& subject) {
    surface::window(brush, brush.width() * 0.2107f, brush.width() * 0.156f, inkOf(subject, kDrape));
}
void panel(Brush& brush, const Subject& subject) {
    surface::panel(brush, inkOf(subject, kVelvet));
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
void sideBorder(Brush& brush, const Subject&) {
    surface::borderTile(brush);
}
void row(Brush& brush, const Subject& subject) {
    surface::row(brush, inkOf(subject, kBoard));
}
void divider(Brush& brush, const Subject& subject) {
    surface::divider(brush, inkOf(subject, kGold));
}
void bubble(Brush& brush, const Subject& subject) {
    surface::bubble(brush, inkOf(subject, kNight));
}
void plate(Brush& brush, const Subject& subject) {
    surface::plate(brush, inkOf(subject, kNight));
    sign(brush, subject, 0.8f);
}
void namedPlate(Brush& brush, const Subject& subject) {
    surface::plate(brush, inkOf(subject, kNight));
    words(brush, subject, 0.6f, 0.72f, kGold);
}
void ribbon(Brush& brush, const Subject& subject) {
    surface::ribbon(brush, inkOf(subject, kRuby));
}
void stamp(Brush& brush, const Subject& subject) {
    surface::stamp(brush, inkOf(subject, kRuby));
    sign(brush, subject, 0.5f);
}
void nearing(Brush& brush, const Subject& subject) {
    // Number 1 gives 0.5 and number 6 gives 1, the full picture; higher numbers stay at that. The
    // sign takes 0.9 of the same size, so it grows along with its shadow.
    const float size = 0.4f + 0.1f * static_cast<float>(std::min(subject.number, 6));
    brush.ellipse({brush.width() / 2, brush.height() / 2}, brush.width() / 2 * size, brush.height() / 2 * size)
        .fillOut(0, 0, 0.8f, 0);
    sign(brush, subject, 0.9f * size);
}
void digits(Brush& brush, const Subject& subject) {
    // Ten cells of equal width, each digit in the middle of its own. On a picture 200 wide a cell
    // has 20 units, and the 3 stands at 70. Whoever cuts single digits out relies on these tenths.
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
    // A VIP level is written behind the word, a little above the middle.
    const bool numberFollows = std::string_view(subject.row.word) == "VIP";
    // On a picture 200 wide "VIP" is centred at 72 instead of 100, which leaves the right side
    // free. The level itself is not painted here, unlike in words, which writes it into the
    // picture.
    const Point middle = numberFollows ? Point{0.36f, 0.44f} : Point{0.5f, 0.5f};
    brush.text(subject.row.word, {brush.width() * middle.x, brush.height() * middle.y}, brush.height() * 0.5f,
               brush.width() * 0.5f, kGold);
}
// The margin is in units, not a share: a picture 100 wide holds a button 76 wide. Width and height
// must therefore both be above 24.
void cornerButton(Brush& brush, const Subject& subject) {
    constexpr float kMargin = 12;
    const Rect all = brush.all();
    surface::button(brush, inkOf(subject, kRuby), subject.press,
                    {kMargin, kMargin, all.width - 2 * kMargin, all.height - 2 * kMargin});
}
void roundButton(Brush& brush, const Subject& subject) {
    surface::roundButton(brush, inkOf(subject, kSapphire), subject.press);
    sign(brush, subject, 0.56f);
    // Comes last, so that the sign darkens together with the button.
    if (subject.press == surface::Press::Down) brush.tint(0, 0.25f);
}
void quietButton(Brush& brush, const Subject& subject) {
    surface::quietButton(brush);
    sign(brush, subject, 0.58f);
    if (subject.press == surface::Press::Down) brush.tint(0, 0.3f);
}
void edgeTab(Brush& brush, const Subject& subject) {
    surface::edgeTab(brush, inkOf(subject, kNight), subject.press);
    sign(brush, subject, 0.5f);
}
void speechStrip(Brush& brush, const Subject& subject) {
    surface::speechStrip(brush);
    // The sign's box is square and measured by the height alone, so a longer strip only gains room
    // for text. At 400 by 100 it is 68 large, begins at 282 and ends half a height before the
    // right edge.
    const float size = brush.height() * 0.68f;
    if (subject.row.sign == nullptr) return;
    brush.within({brush.width() - brush.height() * 0.5f - size, (brush.height() - size) / 2, size, size},
                 [&] { subject.row.sign(brush); });
}
void callingRing(Brush& brush, const Subject& subject) {
    constexpr std::array<float, 4> strengths{0.7f, 0.85f, 1, 0.55f};
    // Numbers 1 to 4 take the strengths in turn and 5 begins again with 0.7. A name without a
    // number gives 0, which max lifts to the first strength instead of an index below zero.
    const float strength = strengths[static_cast<size_t>(std::max(subject.number - 1, 0)) % strengths.size()];
    brush.faint(strength, [&] { surface::callingRing(brush); });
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
void dotInRing(Brush& brush, const Subject& subject) {
    surface::ring(brush);
    if (subject.row.ink != nullptr) surface::dot(brush, *subject.row.ink);
}
void groove(Brush& brush, const Subject&) {
    surface::groove(brush);
}
void bar(Brush& brush, const Subject& subject) {
    surface::barFill(brush, inkOf(subject, kEmerald));
}

void icon(Brush& brush, const Subject& subject) {
    sign(brush, subject, 0.88f);
    // Laid over the finished sign; painted before, it would not dull it.
    if (subject.row.ink != nullptr) brush.tint(subject.row.ink->dark, 0.6f);
}
void moving(Brush& brush, const Subject& subject) {
    // A step of 1.05 is about a sixth of a full turn in radians, so six pictures close the round
    // almost without a jump. The sign sways around the middle of the picture's foot by at most 5
    // to either side, and its share goes from 0.94 at number 0 down to 0.78 at number 3.
    const float phase = static_cast<float>(subject.number) * 1.05f;
    brush.turned({brush.width() / 2, brush.height()}, 5 * std::sin(phase),
                 [&] { sign(brush, subject, 0.86f + 0.08f * std::cos(phase)); });
}
void badge(Brush& brush, const Subject& subject) {
    surface::badge(brush, inkOf(subject, kRuby));
    if (subject.row.sign == nullptr) return;
    // Dark signs stand out before some light.
    const Point middle{brush.width() / 2, brush.height() / 2};
    // Only painted where a sign follows, and before it, so that a badge without one keeps its
    // plain ground.
    brush.circle(middle, 0.34f * brush.width()).fillOut(0xfff4dc, 0xfff4dc, 0.6f, 0);
    sign(brush, subject, 0.64f);
}
// The sign is called without asking, so rows of this kind must name one. A word in the row goes
// before the subject's number. At 300 by 100 the sign gets a square of 100 at the left, and the
// text is centred at 216.
void gemNumber(Brush& brush, const Subject& subject) {
    const float side = std::min(0.42f * brush.width(), brush.height());
    brush.within({0, (brush.height() - side) / 2, side, side}, [&] { subject.row.sign(brush); });
    const std::string number = subject.row.word != nullptr ? subject.row.word : std::to_string(subject.number);
    brush.text(number, {0.72f * brush.width(), brush.height() / 2}, brush.height() * 0.6f, 0.54f * brush.width(),
               Ink{0xffffff, 0xffe9a8, kLeather.dark});
}
void rankMedal(Brush& brush, const Subject& subject) {
    constexpr std::array<const Ink*, 3> metals{&kGold, &kSilver, &kBronze};
    // Only the metal is clamped, which keeps the index within the three; the text shows the number
    // as it is. Number 7 gives a bronze medal with a 7 on it.
    const Ink& metal = *metals[static_cast<size_t>(std::clamp(subject.number, 1, 3)) - 1];
    brush.within(brush.all(), [&] {
        brush.circle({50, 50}, 46).shade(metal, 4);
        brush.circle({50, 50}, 35).shade(metal, 3.5f);
        brush.text(std::to_string(subject.number), {50, 50}, 52, 50, Ink{0xffffff, 0xffffff, metal.dark});
    });
}
void slot(Brush& brush, const Subject& subject) {
    surface::slot(brush, inkOf(subject, kBronze));
    // What could lie here is only hinted at.
    brush.faint(0.62f, [&] { sign(brush, subject, 0.62f); });
}
void frame(Brush& brush, const Subject& subject) {
    surface::frame(brush, inkOf(subject, kGold));
}
void portrait(Brush& brush, const Subject& subject) {
    people::portrait(brush, subject.number);
}
void man(Brush& brush, const Subject&) {
    people::ruler(brush, false);
}
void woman(Brush& brush, const Subject&) {
    people::ruler(brush, true);
}
void lord(Brush& brush, const Subject& subject) {
    people::lord(brush);
    frameToChoose(brush, subject);
}
void lady(Brush& brush, const Subject& subject) {
    people::lady(brush);
    frameToChoose(brush, subject);
}
void soldier(Brush& brush, const Subject& subject) {
    people::soldier(brush, subject.number);
}
void pigeon(Brush& brush, const Subject& subject) {
    people::pigeon(brush, subject.number);
}

// The sign paints straight in the picture's own units and has to ask the brush how large it is.
// The row must name one.
void scene(Brush& brush, const Subject& subject) {
    subject.row.sign(brush);
}

// Here the sign paints in 100 by 100 units that are stretched over the picture, so it need not
// know its size. The row must name one.
void whole(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { subject.row.sign(brush); });
}

// The portrait's wood comes after the bar because it lies across the bar's lower edge.
void cityTop(Brush& brush, const Subject&) {
    const float w = brush.width();
    // The sky is seen through it.
    brush.box({0, 0, w, kCityTop}).fillAlong({0, 0}, 0x0d1a3a, {0, kCityTop}, 0x1c3260, 0.86f, 0.6f);
    brush.box(kPortrait, 10).shade(kWood, 3);
}
// Painted from the outside in: shadow, gold, and then the groove, which is 3 units narrower on
// each side and so leaves a gold rim. Its corners of 8 are those of experienceRing.
void cityTopFrame(Brush& brush, const Subject&) {
    brush.box({0, kCityTop - 1.5f, brush.width(), 1.5f}).fill(0xffeec4, 0.55f);
    brush.box(kPortrait, 10).shadow(2).shade(kGold, 1.5f);
    // The groove of the ring.
    brush.box({kPortrait.x + 3, kPortrait.y + 3, kPortrait.width - 6, kPortrait.height - 6}, 8).fill(0x5c4016);
}
void experienceRing(Brush& brush, const Subject&) {
    brush.box(brush.all(), 8).shade(kEmerald, 1.5f);
}
// The upper 39 units stay free, and the bright line covers the seam where the ground begins at 40.
// The picture must be higher than that.
void cityBottom(Brush& brush, const Subject&) {
    const Rect all = brush.all();
    brush.box({0, 40, all.width, all.height - 40}).fillDown(kDeepBlue.light, kDeepBlue.dark);
    brush.box({0, 39, all.width, 1.5f}).fill(0xffeec4, 0.55f);
}
// Corners of half the height make the ends round. Held down, it only grows darker, from 0.55 to
// 0.85.
void hollow(Brush& brush, const Subject& subject) {
    const Rect all{5, 5, brush.width() - 10, brush.height() - 10};
    brush.box(all, all.height / 2)
        .fillDown(0x04070d, 0x0a1322, subject.press == surface::Press::Down ? 0.85f : 0.55f)
        .line(0xbcd0ff, 1.2f, 0.22f);
}
// A row with a sign shows that one alone; without it the hollow is shared by three, each at the
// start of its third. At 600 by 50 the signs are 40 large and begin at 10, 210 and 410, while a
// single one begins at 18.
void resources(Brush& brush, const Subject& subject) {
    hollow(brush, subject);
    const float size = brush.height() * 0.8f;
    const float top = (brush.height() - size) / 2;
    if (subject.row.sign != nullptr)
        return brush.within({size * 0.45f, top, size, size}, [&] { subject.row.sign(brush); });
    // Each sign stands before its number.
    constexpr std::array<void (*)(Brush&), 3> signs{emblem::grain, emblem::ingot, emblem::coin};
    for (size_t i = 0; i < signs.size(); ++i) {
        brush.within({brush.width() * static_cast<float>(i) / 3 + 10, top, size, size}, [&] { signs[i](brush); });
    }
}

}  // namespace kind
