/*
 * Paints a subject's scene as the backdrop of a page, a board, a poster or a small frame. The
 * scene is fitted into a square whose middle column falls on a chosen line of the picture, then
 * half-clear colour goes over it where texts will stand. Many page stages differ only in the three
 * heights they hand to paintStage, while nearStage and wholeStage go their own way. The order
 * matters: scene first, shades next, valance or inlaid frame last, since each covers what came
 * before.
 */
#include "sandbox/painter/events/EventScenes.h"

#include <algorithm>

#include "sandbox/painter/Brush.h"
#include "sandbox/painter/Grain.h"
#include "sandbox/painter/Matter.h"
#include "sandbox/painter/PictureKinds.h"
#include "sandbox/painter/PictureTable.h"
#include "sandbox/painter/buildings/Architecture.h"
#include "sandbox/painter/carving/Valance.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventParts.h"
#include "sandbox/painter/figures/Figure.h"
#include "sandbox/painter/outdoors/Backdrop.h"
#include "sandbox/painter/outdoors/Scenery.h"
#include "sandbox/painter/people/People.h"

using namespace ink;
using namespace backdrop;
using enum people::Pose;

namespace event {

namespace {

/// In pixels from the top: where the scene begins below the texts, where those who act in it stand, and from where on
/// its ground becomes dark.
struct Heights {
    float scene;
    float foot;
    float dusk;
};

/// What belongs together, from the top on. A picture that fills a screen has more sky above it and more floor below.
struct Middle {
    float top;
    float height;
};
// A brush lower than 1364 is all middle. From 1364 on, the middle is a fixed strip from 370 to
// 1158, so at 1364 there are 206 pixels of floor below it. The heights given to paintStage count
// from the top of this strip.
Middle getMiddle(const Brush& brush) {
    constexpr float kScreen = 1364;
    return brush.height() < kScreen ? Middle{0, brush.height()} : Middle{370, 788};
}

/// The scene is the page: its sky stands behind the title, and its ground comes nearer below what lies there, until it
/// is dark.
void paintStage(Brush& brush, const Subject& subject, const Heights& heights) {
    const Middle middle = getMiddle(brush);
    const float top = middle.top + heights.scene;
    const float w = brush.width();
    const float h = brush.height();
    const float high = heights.foot - heights.scene;
    const uint32_t night = mixed(subject.row.ink->dark, 0x0a0d22, 0.35f);
    const uint32_t cloth = mixed(subject.row.ink->dark, subject.row.ink->middle, 0.22f);
    brush.box({0, 0, w, h}).inside([&] {
        // The square is shifted left by kMiddle hundredths of its side, so the scene's middle
        // column meets the page's centre at any size. For stage the side is 446 + 50 = 496.
        brush.within({w / 2 - high * kMiddle / 100, top, high, high}, [&] { subject.row.sign(brush); });
        // Texts stand in a deeper part of the sky, and on calm ground.
        constexpr float kShade = 0.6f;
        // The shade thins from here on and is gone a fifth of the scene's height further down. The
        // limit of 30 counts where the scene starts above the middle: stage gives max(-50 + 9.92,
        // 30) = 30 on a low page, so the shade ends at 129.2.
        const float words = std::max(top + 0.02f * high, middle.top + 30);
        const float clear = words + 0.2f * high;
        brush.box({0, 0, w, clear}).fillAlong({0, words}, night, {0, clear}, night, kShade, 0);
        constexpr float kCalm = 0.8f;
        const float dusk = middle.top + heights.dusk;
        const float calm = dusk + 190;
        brush.box({0, dusk, w, h - dusk}).fillAlong({0, dusk}, cloth, {0, calm}, cloth, 0, kCalm);
    });
}

/// Where cloth above a page ends, which leaves room for its title. The lowest screens begin below it.
constexpr float kValance = 168;

}  // namespace

void stage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {-50, 446, 380});
}

// Dusk at 620 comes 174 pixels below the feet at 446, so the ground around those who act stays
// bright. In stage it begins 66 pixels above them.
void brightStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {-50, 446, 620});
}

void farStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {-36, 350, 330});
}

void lowStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {-4, 346, 290});
    carving::valance(brush, kValance, *subject.row.ink);
}

void nearStage(Brush& brush, const Subject& subject) {
    constexpr float kCalm = 120;
    constexpr float kFrom = kNearScene - 30;
    const float w = brush.width();
    const float h = brush.height();
    constexpr uint32_t kSheet = kPaper.light;
    onNearStage(brush, subject);
    // The paper fades in over 120 pixels, and the flat box below takes over at the same 0.95, so
    // no seam shows where they meet.
    brush.box({0, kFrom, w, kCalm}).fillAlong({0, kFrom}, kSheet, {0, kFrom + kCalm}, kSheet, 0, 0.95f);
    brush.box({0, kFrom + kCalm, w, h - kNearScene}).fill(kSheet, 0.95f);
}

void listStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {-270, 430, 330});
}

void highStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {96, 596, 548});
}

void middleStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {130, 506, 430});
    carving::valance(brush, kValance, *subject.row.ink);
}

void deepStage(Brush& brush, const Subject& subject) {
    paintStage(brush, subject, {0, 700, 650});
    brush.box(brush.all()).fill(subject.row.ink->dark, 0.12f);
}

void wholeStage(Brush& brush, const Subject& subject) {
    const auto [top, high] = getMiddle(brush);
    const float w = brush.width();
    const float h = brush.height();
    brush.within({w / 2 - high * kMiddle / 100, top, high, high}, [&] { subject.row.sign(brush); });
    // On a low page the scene fills the whole height, and there is no edge above or below to
    // soften.
    if (top == 0) return;
    const uint32_t night = subject.row.ink->dark;
    const float end = top + high;
    const float clear = top + 90;
    // With top at 370, this shade thins from 259 to 460 and so veils the scene's upper edge. The
    // one below grows from 1058 to 1158, where the scene ends.
    brush.box({0, 0, w, clear}).fillAlong({0, 0.7f * top}, night, {0, clear}, night, 0.45f, 0);
    brush.box({0, end - 100, w, h - end + 100}).fillAlong({0, end - 100}, night, {0, end}, night, 0, 0.4f);
}

void festiveStage(Brush& brush, const Subject& subject) {
    wholeStage(brush, subject);
    carving::valance(brush, kValance, *subject.row.ink);
}

void backdropOfBoard(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{3, 3, w - 6, h - 6};
    brush.box(frame, 10);
    brush.inside([&] {
        brush.within({w / 2 - h * kMiddle / 100, 0, h, h}, [&] { subject.row.sign(brush); });
        brush.box({0, 0, w, 62}).fill(0x0d1330, 0.9f);
        brush.box({0, 60, w, 3}).fill(kGold.middle);
    });
    // Drawn after the clipped part and outside of it, so that the inlay covers the cut edge of the
    // scene.
    surface::inlay(brush, frame, 10);
}

void poster(Brush& brush, const Subject& subject) {
    const float w = brush.width();
    const float h = brush.height();
    const Rect frame{2, 2, w - 4, h - 4};
    constexpr float kSceneHeight = 196;
    constexpr uint32_t kDark = kDeepBlue.dark;
    brush.box(frame, 9);
    brush.inside([&] {
        // A card lower than 196 crops the scene, 40 percent of the excess above and 60 below: at a
        // height of 146 the square starts at -20 and ends 30 below the card.
        brush.within({0.78f * w - kSceneHeight * kMiddle / 100, (h - kSceneHeight) * 0.4f, kSceneHeight, kSceneHeight},
                     [&] { subject.row.sign(brush); });
        brush.box({0, 0, 0.2f * w, h}).fill(kDark);
        // The dark strips share their edges and the opacity there, 1 at 0.2 and 0.8 at 0.5 of the
        // width, so they read as one fade. It has vanished at 0.72, before the scene's middle at
        // 0.78.
        brush.box({0.2f * w, 0, 0.3f * w, h}).fillAlong({0.2f * w, 0}, kDark, {0.5f * w, 0}, kDark, 1, 0.8f);
        brush.box({0.5f * w, 0, 0.22f * w, h}).fillAlong({0.5f * w, 0}, kDark, {0.72f * w, 0}, kDark, 0.8f, 0);
    });
    surface::inlay(brush, frame, 9);
}

void glimpse(Brush& brush, const Subject& subject) {
    const float h = brush.height();
    const Rect frame{2, 2, brush.width() - 4, h - 4};
    brush.box(frame, 7);
    brush.inside([&] {
        brush.within({brush.width() / 2 - h * kMiddle / 100, 0, h, h}, [&] { subject.row.sign(brush); });
    });
    surface::inlay(brush, frame, 7);
}

}  // namespace event
