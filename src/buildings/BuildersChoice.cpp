/*
 * Offers two buildings side by side and leads to the upgrade dialog of the one chosen. init asks
 * findRivals for the pair, puts up the window and has addBuilding fill a card for either. A card
 * joins the scene of the next level, the lines from listBenefits, the price in grain and iron, and
 * a button. Both the card and its button leave through open, which closes this dialog first. The
 * cards are filled once and not refreshed while the dialog stands.
 */
#include "buildings/BuildersChoice.h"

#include <algorithm>

#include "buildings/BuildUpgradeLayer.h"
#include "buildings/NewsCard.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/UpgradeCost.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/NextBuilding.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/LevelEffect.h"
#include "uikit/panels/Vista.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/Reading.h"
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
constexpr float kBenefitsFoot = 0.24f;
constexpr float kBenefitsTop = 0.56f;
constexpr float kPictureX = 0.19f;
constexpr float kPictureWidth = 0.33f;
constexpr float kBenefitLeft = 0.36f;
constexpr float kPriceY = 0.185f;
constexpr float kPriceX[] = {0.27f, 0.73f};
constexpr float kTakeY = 0.075f;
// The benefits share the strip between kBenefitsFoot and kBenefitsTop, so two of them get 0.16 of
// the card's height apiece.
constexpr size_t kMostBenefits = 2;

struct Benefit {
    Ref<Sprite> picture;
    std::string text;
};
/// What is new says more than numbers.
std::vector<Benefit> listBenefits(const Building& building) {
    // Without a row for either level there is nothing to compare. The list stays empty, and the
    // card still gets its scene, price and button.
    const Buildings* now = getBuildings(building.getType(), building.getLevel());
    const Buildings* next = getBuildings(building.getType(), building.getNextLevel());
    if (now == nullptr || next == nullptr) return {};
    std::vector<Benefit> benefits;
    for (const LevelNews& one : getNews(*next))
        benefits.push_back({one.picture, TranslateUI(Text::LevelUnlocks) + " " + one.name});
    // Gains in numbers fill in when the next level opens nothing new. The two sorts are not mixed:
    // one piece of news stands alone, even if there are gains as well.
    if (benefits.empty()) {
        for (const LevelEffect& one : describeGains(*now, *next))
            benefits.push_back({Sprite::create(one.sign), one.text});
    }
    // The minimum keeps resize from growing the list, which would add benefits without picture or
    // text. Three become two, one stays one.
    benefits.resize(std::min(benefits.size(), kMostBenefits));
    return benefits;
}

}  // namespace

bool BuildersChoice::init() {
    if (!Layer::init()) return false;
    const std::vector<Building*> rivals = findRivals();
    // An empty list makes init fail, so no dialog appears. Any other list must hold at least two
    // buildings, for the first two are read below without a further check.
    if (rivals.empty()) return false;
    Node* panel = uiAddWindow(this, {.title = askForOneOfRivals(), .emblem = "emblem/hammer.png"}).panel;
    TapBeside::removeFrom(*this);
    const bool isPoor = !canPayBoth(*rivals[0], *rivals[1]);
    panel->add(Label::create(TranslateUI(isPoor ? Text::EnoughForOne : Text::WhichComesFirst),
                             {.size = 30, .color = kOnPanel.value, .maxWidth = 0.9f * panel->getWidth()}),
               {.at = panel->at(0.5f, kWordsY)});
    // The centres lie at 0.265 and 0.735 of the panel. With cards 0.455 wide, a gap of 0.015 stays
    // between them.
    addBuilding(*panel, Ref<Building>(rivals[0]), 0.5f - kAside);
    addBuilding(*panel, Ref<Building>(rivals[1]), 0.5f + kAside);
    return true;
}

void BuildersChoice::addBuilding(Node& panel, const Ref<Building>& building, float x) {
    const Size size{kCardWidth * panel.getWidth(), kCardHeight * panel.getHeight()};
    // The callback keeps its own Ref, because the list of rivals in init is gone by the time
    // somebody taps.
    const auto look = [this, building] { open(building); };
    MenuItem* card = uiAddButton(
        &panel, makeButton({.normal = NineSlice::create("uiEffects/didis01.png", size)}, {this, look}), 0, 0);
    card->setAnchor({0.5f, 0});
    nameThing(*card, Thing::BuildingOffer);
    card->setPosition(panel.at(x, kCardFoot));
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(building->getType());
    // Name and picture come from this row. Without it the card stays bare, though a tap on it
    // still opens the building.
    if (kind == nullptr) return;
    // Of two houses it is the lower one.
    const std::string levels = TranslateUI(Text::LevelColumn) + std::to_string(building->getLevel()) + " " +
                               getArrow() + " " + std::to_string(building->getNextLevel());
    const LevelNews scene{Sprite::create(getFrontOf(kind->getModelName(), building->getNextLevel())),
                          kind->getBuildingName(), getLandOf(building->getType()), 1.2f, levels};
    card->add(NewsCard::create(scene, {kInside * size.width, kSceneHeight * size.height}),
              {.at = card->at(0.5f, kSceneFoot), .anchor = {0.5f, 0}});
    const std::vector<Benefit> benefits = listBenefits(*building);
    // An empty list counts as one, which avoids a division by zero. Two benefits are 0.16 high
    // with centres at 0.48 and 0.32; a single one is 0.32 high with its centre at 0.4.
    const float height = (kBenefitsTop - kBenefitsFoot) / static_cast<float>(std::max<size_t>(benefits.size(), 1));
    float y = kBenefitsTop - height / 2;
    for (const Benefit& benefit : benefits) {
        card->add(benefit.picture, {.at = card->at(kPictureX, y),
                                    .width = kPictureWidth * size.width,
                                    .height = 0.85f * height * size.height});
        const Size room{(kInside - kBenefitLeft) * size.width, 0.9f * height * size.height};
        const TextStyle style{
            .font = "Title", .size = 33, .color = kOnPanel.good, .box = {room.width, 0}, .align = Align::Left};
        card->add(makeFittingLabel(benefit.text, style, room.height),
                  {.at = card->at(kBenefitLeft, y), .anchor = {0, 0.5f}});
        y -= height;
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
            // Having exactly the amount counts as enough. Grain and iron are judged apart, so one
            // price can be red beside the other. A further price would need its own place in
            // kPriceX.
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

// The result is null if what was opened is not a BuildUpgradeLayer, so callers check it before
// they go on to upgrade().
BuildUpgradeLayer* BuildersChoice::open(const Ref<Building>& building) {
    closeScreen(this);
    return dynamic_cast<BuildUpgradeLayer*>(openScreen("BuildUpgradeLayer", building));
}
