#include "sandbox/painter/Backdrop.h"
#include "sandbox/painter/Buildings.h"
#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/Plants.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

using people::Temper;

/// Gold would be lost on his house's orange.
void whiteEagle(Brush& brush) {
    emblem::eagle(brush, kCloth);
}

/// A board on its way down to a point: what it points at stands below.
void signpost(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    const float edge = h * 0.68f;
    brush.polygon({{4, 4}, {w - 4, 4}, {w - 4, edge}, {w * 0.62f, edge}, {w / 2, h - 5}, {w * 0.38f, edge}, {4, edge}})
        .shadow(4, 0.4f)
        .fillDown(kPaper.light, kPaper.dark)
        .line(kGold.dark, 4)
        .line(kGold.middle, 2);
    brush.path({{12, 10}, {w - 12, 10}}).line(0xffffff, 1.5f, 0.7f);
}

/// The player himself, as he stands before a scene.
template <bool IsWoman>
void speaker(Brush& brush, const Subject&) {
    people::speaker(brush, IsWoman);
}

template <people::Temper kTemper>
void adviser(Brush& brush, const Subject&) {
    people::merisse(brush, kTemper);
}

/// Light on the ground around what is to be tapped.
void goldenRing(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    const auto circle = [&](float less) -> Brush& { return brush.ellipse(middle, middle.x - less, middle.y - less); };
    brush.soft(7, [&] { circle(15).line(0xffd24a, 12, 0.9f); });
    circle(15).line(kGold.dark, 8).line(0xffd24a, 5).line(0xfffbe0, 1.8f);
}

/// A part of it leads from one place of the world to another.
void goldenRoad(Brush& brush, const Subject&) {
    const Point middle{brush.width() / 2, brush.height() / 2};
    brush.soft(3, [&] { brush.circle(middle, middle.x - 5).line(0xffd24a, 12, 0.7f); });
    brush.circle(middle, middle.x - 5).line(kGold.dark, 10).line(0xffc83a, 7).line(0xfff6c0, 2.4f);
}

/// A letter on a wall of what was a camp this morning. A dagger holds it, or wax.
template <bool IsSealed>
void letterOnWall(Brush& brush, const Subject&) {
    const float w = brush.width();
    const float h = brush.height();
    brush.box({6, 6, w - 12, h - 12}, 22).shadow(8, 0.5f).fillDown(0x6d665c, 0x3a342e);
    brush.inside([&] {
        constexpr float kCourse = 62;
        constexpr float kBlock = 128;
        brush.gather([&] {
            for (int row = 0; static_cast<float>(row) * kCourse < h; ++row) {
                for (float x = row % 2 == 0 ? -20.0f : -84.0f; x < w; x += kBlock)
                    brush.box({x + 3, static_cast<float>(row) * kCourse + 3, kBlock - 6, kCourse - 6}, 7);
            }
        });
        brush.fillDown(0x8f877a, 0x575046).line(0x2a2520, 3, 0.7f);
        // Smoke has blackened it from below.
        brush.ellipse({0.2f * w, h}, 0.5f * w, 0.5f * h).fillOut(0x120c08, 0x120c08, 0.75f, 0);
    });
    brush.box({6, 6, w - 12, h - 12}, 22).line(kGold.dark, 6).line(kGold.middle, 2.5f);
    brush.turned({0.66f * w, 0.5f * h}, -3, [&] {
        const float left = 0.36f * w;
        const float right = 0.95f * w;
        const float top = 0.13f * h;
        const float foot = 0.89f * h;
        brush
            .curve({{left, top},
                    {left, top},
                    {0.5f * w, top + 6},
                    {right, top - 3},
                    {right, top - 3},
                    {right - 7, 0.5f * h},
                    {right + 3, foot},
                    {right + 3, foot},
                    {0.7f * w, foot - 8},
                    {0.45f * w, foot + 5},
                    {left + 4, foot},
                    {left + 4, foot},
                    {left + 9, 0.6f * h}})
            .shadow(12, 0.6f)
            .fillDown(kPaper.light, kPaper.dark)
            .line(0x7a5a34, 2.5f);
    });
    const float x = 0.6f * w;
    const float y = 0.23f * h;
    if constexpr (IsSealed) {
        brush.circle({0.655f * w, 0.13f * h}, 29).shadow(5, 0.5f).shade(kRuby);
        brush.circle({0.655f * w, 0.13f * h}, 19).line(kRuby.dark, 3).line(kRuby.light, 1);
        return;
    }
    brush.polygon({{x - 8, y - 26}, {x + 8, y - 26}, {x, y + 14}}).shadow(5, 0.5f).shade(kIron);
    brush.box({x - 24, y - 36, 48, 11}, 5).shade(kGold);
    brush.box({x - 6, y - 74, 12, 40}, 5).shade(kWine);
    brush.circle({x, y - 78}, 9).shade(kRuby);
}

/// Around what the player shall tap: seen on any ground.
void callingFrame(Brush& brush, const Subject&) {
    const Rect all = brush.all();
    const auto ring = [&](float in) -> Brush& {
        return brush.box({in, in, all.width - 2 * in, all.height - 2 * in}, 22 - in / 2);
    };
    for (const float width : {16.0f, 12.0f, 8.0f}) ring(9).line(kAmber.middle, width, 0.35f);
    ring(9).line(kGold.light, 6).line(0xffffff, 2.5f);
}

/// The player's own town on a great morning, with all who live there. It grows with its number, from 1 to 4. In its
/// middle there is room for his hall, and below it room to read.
void proudTown(Brush& brush, const Subject& subject) {
    using backdrop::stand;
    const int growth = std::clamp(subject.number, 1, 4);
    brush.within({-133, -64, 1034, 1034}, [&] {
        backdrop::sky(brush, 0x2f7fd0, 0xffeeb4, {50, 24}, 0xfff0b0);
        backdrop::mountains(brush, 7, 46, 20, 0xc4d4d8, 0x86a6b4);
        backdrop::ground(brush, 42, 2, 0xb8d070, 0x5f9440);
        for (int i = 0; i < 18; ++i) {
            const auto x = static_cast<float>(i);
            if (i > 6 && i < 11) continue;
            stand(brush, {10 + 4.8f * x, 44.5f + static_cast<float>(i * 7 % 5) * 0.5f}, 7 + static_cast<float>(i % 3),
                  [&] { i % 3 == 0 ? plant::pine(brush) : plant::tree(brush); });
        }
        stand(brush, {25, 52}, 17, [&] { building::hamlet(brush, 1); });
        stand(brush, {75, 52}, 17, [&] { building::hamlet(brush, 2); });
        if (growth > 2) {
            stand(brush, {31, 56}, 15, [&] { building::house(brush, kSapphire); });
            stand(brush, {69, 56}, 15, [&] { building::house(brush, kRuby); });
        }
        backdrop::ground(brush, 56, 1, 0x9cc058, 0x1c3a24);
        for (int i = 0; i < 9; ++i) {
            const float x = 18 + 8 * static_cast<float>(i);
            const float foot = 61 + static_cast<float>(i * 5 % 3);
            stand(brush, {x, foot}, 8, [&] { building::villager(brush, i); });
        }
    });
}

}  // namespace

Rows guide() {
    return {
        {"wenzixianshikuang02", row, 380, 58, &kBoard},
        {"wenzixianshikuang03", frame, 380, 58, &kGold},
        {"wenzixianshikuang0?", row, 420, 58, &kBoard},
        {"missionbg", plate, 430, 76, &kNight},
        {"duihuakuang", panel, 520, 210, &kPaper},
        {"portrait_selected", roundButton, 72, 72, &kAmber, emblem::scroll},
        {"finger_point", icon, 140, 140, nullptr, emblem::hand},
        {"dialog_triangle", icon, 84, 84, nullptr, emblem::arrowDown},
        {"zhiyinjiantou", icon, 60, 70, nullptr, emblem::arrowDown},
        {"guide/signpost", signpost, 190, 74},
        {"guide/nailed", letterOnWall<false>, 700, 480},
        {"guide/sealed", letterOnWall<true>, 700, 480},
        {"zhiyinjiantouzuo01", icon, 70, 60, nullptr, emblem::arrowLeft},
        {"yindaokuang", callingFrame, 116, 116},
        {"guide/ring", goldenRing, 190, 170},
        {"hehe_r154", goldenRoad, 308, 308},
        {"wg_mission_complete_", halo, 90, 130, &kSnow},
        {"wg_mission_complete", ribbon, 620, 130, &kRuby},
        {"level/town_*", proudTown, 768, 1024},
        {"merissexiao", adviser<Temper::Calm>, 250, 300},
        {"merisse/glad", adviser<Temper::Glad>, 250, 300},
        {"merisse/worried", adviser<Temper::Worried>, 250, 300},
        {"merisse/stern", adviser<Temper::Stern>, 250, 300},
        {"merisse", adviser<Temper::Calm>, 620, 760},
        {"wanjianan", speaker<false>, 420, 600},
        {"wanjianv", speaker<true>, 420, 600},
        {"xuanzeyouxiangnan*", lord, 316, 400},
        {"xuanzeyouxiangnv*", lady, 316, 400},
        {"jiazucorvane*", standardOfHouse, 220, 336, &kCorvane, whiteEagle},
        {"jiazuambrel*", standardOfHouse, 220, 336, &kAmbrel, emblem::stag},
        {"jiazusidrath*", standardOfHouse, 220, 336, &kSidrath, emblem::lion},
        {"dragonfire_*", smoke, 300, 240, &kAmber},
        {"xinshouyindaobeijing03", scene, 768, 1024, nullptr, people::newHome},
        {"xinshouyindaobeijing*", scene, 768, 1024, nullptr, people::throneHall},
    };
}

}  // namespace table
