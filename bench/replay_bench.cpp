// The replay of a battle of 200 troops a side, against the time that a frame has: while it plays, while each frame
// begins another round, and while it opens.
#include "bench/BattleReport.h"
#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "engine/controls/Slider.h"
#include "engine/scene/Stage.h"
#include "replay/ReplayScreens.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Screens.h"

namespace {

Node* openReplay() {
    return openScreen("BattleRepLayer", {.data = box(ReplayOrder{.battle = makeBattleReport(200)}), .covers = true});
}

void play(benchmark::State& state) {
    CityVisit visit("InnerCityLayer", false);
    registerReplayScreens();
    openReplay();
    for ([[maybe_unused]] auto _ : state) stage().step(Scheduler::kFrame);
}

void slide(benchmark::State& state) {
    CityVisit visit("InnerCityLayer", false);
    registerReplayScreens();
    openReplay();
    auto& slider = visit.robot().see<Slider>();
    float round = 0;
    for ([[maybe_unused]] auto _ : state) {
        round = round < slider.getMaximum() ? round + 1 : 0;
        slider.setValue(round);
        stage().step(Scheduler::kFrame);
    }
}

void open(benchmark::State& state) {
    CityVisit visit("InnerCityLayer", false);
    registerReplayScreens();
    for ([[maybe_unused]] auto _ : state) {
        Node* screen = openReplay();
        stage().step(Scheduler::kFrame);
        closeScreen(screen);
    }
}

const Compare kPlay("a battle of 200 troops a side is watched, in frames", 0.5, play, passFrame);
const Compare kSlide("another round of it begins with each frame", 0.5, slide, passFrame);
const Compare kOpen("it is opened, in frames", 2, open, passFrame);

}  // namespace
