#include "buildings/NewPlaces.h"

#include <algorithm>

#include "base/SceneTable.h"
#include "buildings/NewsCard.h"
#include "engine/actions/Actions.h"
#include "engine/scene/Stage.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/ModelTypes.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/NodeVisibility.h"
#include "uikit/Novelties.h"
#include "uikit/Roots.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/GuidedTown.h"
#include "uikit/moments/Announcement.h"
#include "uikit/panels/LevelEffect.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

namespace {

constexpr int kOpened[] = {iTYPE_RES_FARM, iTYPE_RES_SMELT, iTYPE_TOWN_HOUSE};

// In the pixels of pictures.
constexpr Size kCard{318, 118};
/// How high the bar of a city is, with the tabs below it.
constexpr float kBar = 166;
/// What calls from the window's sides: on the left with its words, on the right the menu.
constexpr float kLeftSide = 242;
constexpr float kRightSide = 110;

constexpr float kFliesIn = 0.35f;
constexpr float kStays = 5;
constexpr float kLeaves = 0.3f;

class NewPlaces final : public Node {
public:
    static Ref<NewPlaces> create() { return make<NewPlaces>(); }
    bool init() override;

private:
    void addCard(int type);
    void go(int type);
    /// Whoever opens a page has something else in mind.
    void follow();
};

bool NewPlaces::init() {
    // One leads to all: they rise one after another where they stand.
    const auto* first = std::ranges::find_if(kOpened, [](int kind) { return !getNovelties(kind).empty(); });
    if (first == std::end(kOpened)) return false;
    addCard(*first);
    setPassesOpacity(true);
    schedule({this, &NewPlaces::follow});
    run(sequence(delay(kStays), fadeOut(kLeaves), removeSelf()));
    return true;
}

void NewPlaces::addCard(int type) {
    const BaseBuilding* kind = rowsOf<BaseBuilding>().find(type);
    if (kind == nullptr) return;
    const LevelNews news{.picture = Sprite::create(getFrontOf(kind->getModelName(), 1)),
                         .name = kind->getBuildingName(),
                         .land = getLandOf(type),
                         .head = getNewBuildingHead()};
    if (news.picture == nullptr) return;
    // Between the buttons below the bar: the building that has just grown stands in the middle, with its name.
    const Size window = stage().size();
    const float left = BMLayout::toUnits(kLeftSide);
    const float room = window.width - left - BMLayout::toUnits(kRightSide);
    const Size size = kCard * std::min(BMLayout::toUnits(1), room / kCard.width);
    const Point place{left + room / 2, window.height - BMLayout::toUnits(kBar) - size.height / 2};
    const Ref<NewsCard> card = NewsCard::create(news, size);
    MenuItem* button = uiAddButton(this, makeButton({.normal = card}, {this, [this, type] { go(type); }}), 0, 0);
    const Point start = place + Point{0, stage().size().height / 2};
    button->setPosition(start);
    button->run(powerOut(moveTo(kFliesIn, place), 3));
}

void NewPlaces::go(int type) {
    const Ref<NewPlaces> self(this);
    removeFromParent();
    if (type != iTYPE_TOWN_HOUSE) {
        showOuterCity();
        return;
    }
    takeNovelties(type);
    if (getTagOfRootLayer() != iTAG_LAYER_INNER_CITY) showInnerCity();
    if (auto* town = dynamic_cast<GuidedTown*>(stage().getRootLayer())) town->showBuilding(type);
}

void NewPlaces::follow() {
    if (!isBarInFront()) removeFromParent();
}

}  // namespace

void tellOfNewPlaces() {
    announce(Rank::News, [](Node& popup) -> Node* {
        const Ref<NewPlaces> cards = NewPlaces::create();
        // He may have been there by now.
        if (cards == nullptr) return nullptr;
        AudioMgr::sharedInstance().musicTroopReady();
        return popup.add(cards);
    });
}
