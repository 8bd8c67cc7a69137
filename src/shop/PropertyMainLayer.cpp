#include "shop/PropertyMainLayer.h"

#include <algorithm>
#include <tuple>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/PropUse.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/shop/BoughtAtOnce.h"
#include "net/Notices.h"
#include "shop/PropertyUseLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/PropRow.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

/// From this level on lords see what they can buy at once.
constexpr int kBuyersLevel = 20;
/// In the pixels of pictures.
constexpr float kBoardEdge = 13;
constexpr float kShelfGap = 8;
/// What the things stand on.
constexpr float kPlank = 18;
constexpr float kShelfInner = 16;
constexpr float kNameDown = 30;
constexpr float kTextDown = 50;
constexpr float kIconX = 94;
constexpr float kIconUp = 93;
constexpr float kIconSide = 172;
/// Beside the thing.
constexpr float kUseX = 264;
constexpr float kUseUp = 50;
constexpr float kOwnedUp = 106;
constexpr float kUseWidth = 166;

/// Things side by side.
constexpr int kOnShelf = 2;

/// Packs come first, in whose names the player finds more props.
bool comesFirst(int propId) {
    return 15014 <= propId && propId <= 15016;
}

std::vector<Ref<BaseProperty>> listProps() {
    Backpack& backpack = *Backpack::sharedInstance();
    const bool isBuyer = getMyRole()->getLevel() >= kBuyersLevel;
    if (isBuyer) {
        for (const int id : kBoughtAtOnce) backpack.saveProperty(id, 0);
    }
    std::vector<Ref<BaseProperty>> props;
    for (const Ref<Property>& owned : backpack.getMyAllProperty()) {
        if (owned->getCount() <= 0 && !isBuyer) continue;
        if (BaseProperty* prop = rowsOf<BaseProperty>().find(owned->getId())) {
            props.emplace_back(prop);
        } else {
            LOG_ERROR("The prop %d has no row", owned->getId());
        }
    }
    // What can be used here stands before what has its use elsewhere.
    std::ranges::sort(props, {}, [](const Ref<BaseProperty>& prop) {
        return std::tuple(!comesFirst(prop->getId()), !prop->getApplyUse(), prop->getId());
    });
    return props;
}

/// What can't be used here says where.
std::string describeUse(int propId) {
    const bool isForMarch = 15017 <= propId && propId <= 15022;
    const bool isForQueue = (15026 <= propId && propId <= 15028) || (15044 <= propId && propId <= 15046);
    return isForMarch ? TranslateUI(Text::UsedWhenSettingOut) : isForQueue ? TranslateUI(Text::UsedInQueues) : "";
}

int countOwned(const BaseProperty& prop) {
    return Backpack::sharedInstance()->getPropertyCount(prop.getId());
}

}  // namespace

bool PropertyMainLayer::init() {
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_BACKPACK);
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Bag), .help = Text::HelpOnBag});
    // The first row leaves the board's upper edge in sight.
    Node* room = page.board->add(Node::create());
    room->setContentSize({page.board->getWidth(), page.board->getHeight() - BMLayout::toUnits(kBoardEdge)});
    m_pRows = RowList::addTo(
        room, {.hasBar = false,
               .fill = {this, &PropertyMainLayer::fillShelf},
               .picture = "vista/shelf.png",
               .nothing = {TranslateUI(Text::BagIsEmpty), TranslateUI(Text::WhatFillsBag), "P_15014.png", "store"}});
    keepLoaded(this, &PropertyMainLayer::refershUI);
    observe(this, "event_refresh_property", &PropertyMainLayer::refershUI);
    return true;
}

void PropertyMainLayer::refershUI() {
    m_vecProps = listProps();
    m_pRows->reload((static_cast<int>(m_vecProps.size()) + kOnShelf - 1) / kOnShelf);
}

void PropertyMainLayer::fillShelf(TableCell* shelf, int index) {
    const float gap = BMLayout::toUnits(kShelfGap);
    const float width = (shelf->getWidth() - gap) / kOnShelf;
    for (int i = 0; i < kOnShelf; ++i) {
        const auto prop = static_cast<size_t>(index * kOnShelf + i);
        if (prop >= m_vecProps.size()) return;
        Node* place =
            shelf->add(Node::create(), {.at = {gap + static_cast<float>(i) * width, BMLayout::toUnits(kPlank)}});
        place->setContentSize({width - gap, shelf->getHeight() - BMLayout::toUnits(kPlank + kShelfGap)});
        fillPlace(place, m_vecProps[prop]);
    }
}

void PropertyMainLayer::fillPlace(Node* place, const Ref<BaseProperty>& prop) {
    const int owned = countOwned(*prop);
    const bool isOwned = owned > 0;
    uiAddAlcove(place, isOwned);
    const float inner = BMLayout::toUnits(kShelfInner);
    const float width = place->getWidth() - 2 * inner;
    const auto atLeft = [&](float down) { return Point{inner, place->getHeight() - BMLayout::toUnits(down)}; };
    place->add(
        Label::create(prop->getName(), {.font = "Title", .size = 30, .color = kOnPanel.caption, .maxWidth = width}),
        {.at = atLeft(kNameDown), .anchor = {0, 0.5f}});
    place->add(
        Label::create(prop->getDesc(), {.size = 24, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left}),
        {.at = atLeft(kTextDown), .anchor = {0, 1}});
    place->add(createPrizePicture({prop->getId()}), {.at = {BMLayout::toUnits(kIconX), BMLayout::toUnits(kIconUp)},
                                                     .width = BMLayout::toUnits(kIconSide),
                                                     .height = BMLayout::toUnits(kIconSide)});
    if (isOwned)
        place->add(Label::create("× " + num2str(owned), {.font = "Title", .size = 33, .color = kOnPanel.value}),
                   {.at = {BMLayout::toUnits(kUseX), BMLayout::toUnits(kOwnedUp)}});
    const Point foot{BMLayout::toUnits(kUseX), BMLayout::toUnits(kUseUp)};
    if (!prop->getApplyUse()) {
        place->add(Label::create(describeUse(prop->getId()),
                                 {.size = 23, .color = kOnPanel.good, .box = {BMLayout::toUnits(kUseWidth), 0}}),
                   {.at = foot});
        return;
    }
    const bool isHero = prop->getType() == kHeroProp;
    const Text caption = !isOwned ? Text::BuyItem : isHero ? Text::Combine : Text::Use;
    MenuItem* button = uiAddPropButton(place, *prop, owned, caption, {this, [this, prop] { callUseProperty(prop); }});
    button->setPosition(foot);
    const bool isUsable = !isOwned ? isBoughtAtOnce(prop->getId()) : !isHero || owned >= prop->getCombine();
    if (!isUsable) ashing(button);
    if (prop->getType() == kSoldierProp) nameThing(*button, Thing::HireSoldiers);
    if (isOwned && fitsIntoStorage({prop, 1})) nameThing(*button, Thing::UseSupplies);
}

void PropertyMainLayer::callUseProperty(const Ref<BaseProperty>& prop) {
    const auto heroes = static_cast<int>(DataModel::sharedInstance()->getHeroArray().size());
    if (prop->getType() == kHeroProp && heroes >= getMostHeroes())
        return showWarning(TranslateUI(Text::CantLeadMoreHeroes));
    // Nobody has to be asked how many.
    if (isTreasure(*prop) && countOwned(*prop) == 1)
        return useProps({prop}, {this, [](int status, const PropGain& gain) {
                                     status == iSUCCESS ? showGained(gain) : alertRespInfo(status);
                                 }});
    const Ref<PropertyUseLayer> use = PropertyUseLayer::create(prop);
    if (use == nullptr) return showWarning(TranslateUI(Text::ItemNotUsableHere));
    openScreen(use, {.in = this, .closed = {this, &PropertyMainLayer::refershUI}});
}
