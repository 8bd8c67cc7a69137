// A frame of the hero screen while a list of 200 heroes is dragged.
#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "engine/scene/Stage.h"
#include "heroes/HeroScreens.h"
#include "model/DataModel.h"
#include "model/heroes/Hero.h"
#include "uikit/Screens.h"

namespace {

// Puts heroes into the data model, opens their screen by name and times frames while one long drag
// goes on. registerHeroScreens() comes before the name is used.
constexpr int kHeroes = 200;

void addHeroes() {
    for (int i = 1; i <= kHeroes; ++i) {
        const auto hero = Hero::create();
        hero->setId(i);
        // Hero 1 gets 1100222 and hero 200 gets 1100311. The three remainders repeat together
        // after 220 heroes, so these 200 ids all differ.
        hero->setNewId(100 * (11001 + i % 22) + 10 * (1 + i % 5) + 1 + i % 4);
        hero->setLevel(i % 60);
        hero->setInitialGrowth(1);
        DataModel::sharedInstance()->add(hero);
    }
}

void dragHeroes(benchmark::State& state) {
    CityVisit visit("InnerCityLayer", false);
    registerHeroScreens();
    addHeroes();
    openScreen("HeroMainLayer", {.covers = true});
    // Their pictures are there already.
    for (int i = 0; i < 10; ++i) visit.robot().drag({700, 110}, {100, 110});
    visit.robot().down({700, 110});
    float way = 0;
    for ([[maybe_unused]] auto _ : state) {
        way += 9;
        // Starts at 700, where the finger went down, and swings between there and -9300, by at
        // most 22.5 a frame.
        visit.robot().move({700 - 5000 * (1 - std::cos(way / 2000)), 110});
        stage().step(Scheduler::kFrame);
    }
    visit.robot().up();
}

const Compare kList("a list of 200 heroes is dragged", 2.2, dragHeroes, paintLayer);

}  // namespace
