// The replay of a battle of 200 troops a side: while it plays, while each frame
// begins another round, and while it opens.
#include "bench/BattleReport.h"
#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "bench/Trial.h"
#include "engine/controls/Slider.h"
#include "engine/scene/Stage.h"
#include "replay/ReplayScreens.h"
#include "uikit/ReplayOrder.h"
#include "uikit/Screens.h"
#include "uikit/widgets/SheetAnimations.h"

namespace {

constexpr int kTroops = 200;
constexpr int kRoundsSeen = 24;
/// In seconds: so they are gone through before anything is measured.
constexpr float kStride = 0.5f;

Node* openReplay() {
    const ReplayOrder order{.battle = makeBattleReport(kTroops)};
    return openScreen("BattleRepLayer", order, {.covers = true});
}

/// All pictures are there already.
class ReplayVisit : public CityVisit {
public:
    ReplayVisit() : CityVisit("InnerCityLayer", false) {
        registerReplayScreens();
        loadSheetAnimations();
        m_pScreen = openReplay();
        // Who strikes, parries and falls comes in the course of a round.
        for (int round = 0; round < (isTrial ? 1 : kRoundsSeen); ++round) {
            slider().setValue(static_cast<float>(round));
            for (int i = 0; i < 6; ++i) stage().step(kStride);
        }
        for (int round = 0; round < 8; ++round) {
            slider().setValue(static_cast<float>(round));
            robot().wait(0.05f);
        }
    }
    Slider& slider() { return robot().see<Slider>(); }
    Node* screen() { return m_pScreen; }

private:
    Node* m_pScreen;
};

void play(benchmark::State& state) {
    ReplayVisit visit;
    for ([[maybe_unused]] auto _ : state) stage().step(Scheduler::kFrame);
}

void slide(benchmark::State& state) {
    ReplayVisit visit;
    Slider& slider = visit.slider();
    for ([[maybe_unused]] auto _ : state) {
        slider.setValue(slider.getValue() < slider.getMaximum() ? slider.getValue() + 1 : 0);
        stage().step(Scheduler::kFrame);
    }
}

void openAndClose() {
    Node* screen = openReplay();
    stage().step(Scheduler::kFrame);
    closeScreen(screen);
}

void open(benchmark::State& state) {
    ReplayVisit visit;
    closeScreen(visit.screen());
    // The city comes back first.
    visit.robot().wait(0.1f);
    // Real pictures come from files: what is painted ahead for a battle, on other threads, doesn't count.
    openAndClose();
    pictures().awaitAhead();
    for ([[maybe_unused]] auto _ : state) openAndClose();
}

const Compare kPlay("a battle of 200 troops a side is watched", 3, play, paintLayer);
const Compare kSlide("another round of it begins with each frame", 5, slide, paintLayer);
const Compare kOpen("it is opened", 0.4, open, paintLayer);

}  // namespace
