// A frame of the equipment screen while a list of 2,000 pieces is dragged.
#include "bench/CityVisit.h"
#include "bench/Compare.h"
#include "engine/scene/Stage.h"
#include "equipment/WeaponListLayer.h"
#include "model/DataModel.h"
#include "uikit/Screens.h"

namespace {

// Fills the data model with weapons, opens their list and measures frames while the robot's finger
// stays down and moves on. The pieces are added after the CityVisit is made and before the screen
// opens.
constexpr int kPieces = 2000;

void addPieces() {
    for (int i = 1; i <= kPieces; ++i) {
        const auto piece = Weapon::create();
        piece->setId(i);
        // Base ids run from 1 to 24 and levels from 0 to 120: piece 121 gets base id 2 and level
        // 0.
        piece->setBaseId(1 + i % 24);
        piece->setLevel(i % 121);
        DataModel::sharedInstance()->add(piece, false);
    }
}

void dragPieces(benchmark::State& state) {
    CityVisit visit("InnerCityLayer", false);
    addPieces();
    openScreen(WeaponListLayer::create(DataModel::sharedInstance()->getHeroArray().front(), 1), {.covers = true});
    // Their pictures are there already.
    for (int i = 0; i < 10; ++i) visit.robot().drag({300, 100}, {300, 500});
    visit.robot().down({300, 100});
    float way = 0;
    for ([[maybe_unused]] auto _ : state) {
        way += 9;
        visit.robot().move({300, 100 + way});
        stage().step(Scheduler::kFrame);
    }
    visit.robot().up();
}

const Compare kList("a list of 2,000 pieces is dragged", 4, dragPieces, paintLayer);

}  // namespace
