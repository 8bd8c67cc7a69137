#include "buildings/BuildersChoice.h"

#include <algorithm>

#include "buildings/BuildUpgradeLayer.h"
#include "buildings/NewsCard.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/UpgradeCost.h"
#include "model/guide/Mission.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/NextBuilding.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LevelEffect.h"
#include "uikit/panels/Vista.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/TapBeside.h"

namespace {

// Of the panel.
constexpr float kCardFoot = 0.04f;
constexpr float kCardHeight = 0.66f;
constexpr float kCardWidth = 0.455f;
constexpr float kAside = 0.235f;
constexpr float kWordsY = 0.732f;
// Of a card.
constexpr float kSceneFoot = 0.58f;
constexpr float kSceneHeight = 0.4f;
constexpr float kInside = 0.94f;
constexpr float kBringsTop = 0.535f;
constexpr float kGainHeight = 0.072f;
constexpr float kGainLeft = 0.05f;
constexpr float kPriceY = 0.185f;
constexpr float kPriceX[] = {0.27f, 0.73f};
constexpr float kTakeY = 0.075f;
constexpr size_t kMostGains = 4;

/// What it opens comes first.
std::vector<LevelEffect> listGains(const Building& building) {
    const Buildings* now = getBuildings(building.getType(), building.getLevel());
    const Buildings* next = getBuildings(building.getType(), building.getNextLevel());
    if (now == nullptr || next == nullptr) return {};
    std::vector<LevelEffect> gains;
    for (const LevelNews& one : getNews(*next)) gains.push_back({"emblem/hammer.png", one.name});
    std::ranges::move(describeGains(*now, *next), std::back_inserter(gains));
    gains.resize(std::min(gains.size(), kMostGains));
    return gains;
}

}  // namespace

bool BuildersChoice::init() {
    if (!Layer::init()) return false;
    const std::vector<Building*> rivals = findRivals();
    if (rivals.empty()) return false;
    Node* panel = uiAddWindow(this, {.title = askForOneOfRivals(), .emblem = "emblem/hammer.png"}).panel;
    TapBeside::removeFrom(*this);
    const Ref<MissionPrimaryCfg> mission = rowsOf<MissionPrimaryCfg>().find(Mission::getMissionPrimary()->getId());
    const bool getsBoth = mission != nullptr && asksForEither(*mission);
    panel->add(Label::create(TranslateUI(getsBoth ? Text::WhichComesFirst : Text::EnoughForOne),
                             {.size = 30, .color = kOnPanel.value, .maxWidth = 0.9f * panel->getWidth()}),
               {.at = panel->at(0.5f, kWordsY)});
    addBuilding(*panel, Ref<Building>(rivals[0]), 0.5f - kAside);
    addBuilding(*panel, Ref<Building>(rivals[1]), 0.5f + kAside);
    return true;
}

void BuildersChoice::addBuilding(Node& panel, const Ref<Building>& building, float x) {
    const Size size{kCardWidth * panel.getWidth(), kCardHeight * panel.getHeight()};
    const auto look = [this, building] { open(building); };
    MenuItem* card = uiAddButton(
        &panel, makeButton({.normal = NineSlice::create("uiEffects/didis01.png", size)}, {this, look}), 0, 0);
    card->setAnchor({0.5f, 0});
    nameThing(*card, Thing::BuildingOffer);
    card->setPosition(panel.at(x, kCardFoot));
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building->getType());
    if (kind == nullptr) return;
    const LevelNews scene{Sprite::create(getFrontOf(kind->getModelName(), building->getNextLevel())),
                          kind->getBuildingName(), getLandOf(building->getType()), 1.2f,
                          TranslateUI(Text::LevelColumn) + std::to_string(building->getNextLevel())};
    card->add(NewsCard::create(scene, {kInside * size.width, kSceneHeight * size.height}),
              {.at = card->at(0.5f, kSceneFoot), .anchor = {0.5f, 0}});
    float y = kBringsTop;
    for (const LevelEffect& gain : listGains(*building)) {
        const float side = 0.8f * kGainHeight * size.height;
        card->add(Sprite::create(gain.sign), {.at = card->at(kGainLeft, y), .anchor = {0, 0.5f}, .height = side});
        const float left = kGainLeft * size.width + 1.2f * side;
        card->add(Label::create(gain.text, {.font = "Helvetica-Bold",
                                            .size = 28,
                                            .color = kOnPanel.good,
                                            .maxWidth = kInside * size.width - left}),
                  {.at = {left, y * size.height}, .anchor = {0, 0.5f}});
        y -= kGainHeight;
    }
    if (const std::optional<UpgradeCost> cost = getUpgradeCost(*building)) {
        struct Price {
            RsType kind;
            int64_t amount;
            int64_t held;
        };
        const City& city = *getMyCity();
        const Price prices[] = {{RsType::Grain, cost->grain, city.getTotalGrain()},
                                {RsType::Iron, cost->iron, city.getTotalIron()}};
        for (size_t i = 0; i < std::size(prices); ++i) {
            const auto& [kind, amount, held] = prices[i];
            card->add(ResTagLayer::create(kind, amount, 27), {.at = card->at(kPriceX[i], kPriceY)})
                ->setColor(amount <= held ? kOnPanel.value : kOnPanel.bad);
        }
    }
    const auto upgrade = [this, building] {
        if (BuildUpgradeLayer* page = open(building)) page->upgrade();
    };
    uiAddButton(card, TranslateUI(Text::Upgrade), 0.5f, kTakeY, {this, upgrade}, ButtonSize::L, ButtonRank::Act);
}

BuildUpgradeLayer* BuildersChoice::open(const Ref<Building>& building) {
    closeScreen(this);
    return dynamic_cast<BuildUpgradeLayer*>(openScreen("BuildUpgradeLayer", building));
}
