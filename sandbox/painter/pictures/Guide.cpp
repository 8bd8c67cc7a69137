#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/People.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

using people::Temper;

/// As wide as the picture, with nothing in it.
void ring(Brush& brush, const Subject& subject) {
    constexpr float kWidth = 7;
    const Point middle{brush.width() / 2, brush.height() / 2};
    brush.circle(middle, (brush.width() - kWidth) / 2)
        .line(subject.row.ink->dark, kWidth)
        .line(subject.row.ink->light, kWidth / 2);
}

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

}  // namespace

Rows guide() {
    return {
        {"wenzixianshikuang02", row, 380, 58, &kBoard},
        {"wenzixianshikuang03", frame, 380, 58, &kGold},
        {"wenzixianshikuang0?", row, 420, 58, &kBoard},
        {"missionbg", plate, 430, 76, &kNight},
        {"duihuakuang", panel, 520, 210, &kPaper},
        {"portrait_selected", roundButton, 72, 72, &kAmber, emblem::scroll},
        {"finger_point", icon, 96, 96, nullptr, emblem::hand},
        {"dialog_triangle", icon, 70, 70, nullptr, emblem::arrowDown},
        {"zhiyinjiantou", icon, 60, 70, nullptr, emblem::arrowDown},
        {"guide/signpost", signpost, 190, 74},
        {"zhiyinjiantouzuo01", icon, 70, 60, nullptr, emblem::arrowLeft},
        {"yindaokuang", frame, 116, 116, &kAmber},
        {"hehe_r154", ring, 308, 308, &kGold},
        {"wg_mission_complete_", halo, 90, 130, &kSnow},
        {"wg_mission_complete", ribbon, 620, 130, &kRuby},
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
