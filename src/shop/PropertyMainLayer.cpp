/*
 * Shows the player's bag as shelves of two things each, and lets him use, combine or buy them.
 * refershUI() rebuilds m_vecShelves from the backpack and reloads the list, which then draws its
 * rows through fillRow(). A press goes to callUseProperty(), which uses the thing at once or opens
 * a screen to choose how many; both ways end in useClosed(). Opened with needs, the page shows
 * just what helps to cover them while something lacks, and closes itself once nothing does.
 */
#include "shop/PropertyMainLayer.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <tuple>
#include <utility>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/PropUse.h"
#include "model/city/City.h"
#include "model/city/CityMove.h"
#include "model/heroes/HeroRules.h"
#include "model/role/Role.h"
#include "model/shop/Backpack.h"
#include "model/shop/BoughtAtOnce.h"
#include "net/Notices.h"
#include "shop/PropertyUseLayer.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Missing.h"
#include "uikit/Screens.h"
#include "uikit/TextFit.h"
#include "uikit/Things.h"
#include "uikit/boxes/CityMoveCheck.h"
#include "uikit/boxes/Toast.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Ground.h"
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
// Names with Down measure from the upper edge of a thing's place, those with Up from its lower
// edge.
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
constexpr size_t kOnShelf = 2;
constexpr const char* kShelf = "vista/shelf.png";
constexpr float kHeadingHeight = 76;
constexpr float kHeadingGap = 12;

/// Packs come first, in whose names the player finds more props.
bool comesFirst(int propId) {
    return 15014 <= propId && propId <= 15016;
}

/// What can't be used here says where.
std::string describeUse(int propId) {
    // Ids outside these ranges get an empty text.
    const bool isForFight = propId == 15017 || propId == 15018;
    const bool isForMarch = 15019 <= propId && propId <= 15022;
    const bool isForQueue = (15026 <= propId && propId <= 15028) || (15044 <= propId && propId <= 15046);
    return isForFight   ? TranslateUI(Text::UsedInCloseFights)
           : isForMarch ? TranslateUI(Text::UsedWhenSettingOut)
           : isForQueue ? TranslateUI(Text::UsedInQueues)
                        : "";
}

/// No shelf is cut where the list ends.
float getShelfHeight(float list) {
    const float usual = createGround(kShelf)->getHeight();
    // Divides the list into a whole number of shelves near the usual height: a list of 700 with a
    // usual 300 gives 2 shelves of 350. The lower bound of 1 prevents a division by zero in a very
    // low list.
    return list / std::max(std::round(list / usual), 1.0f);
}

int countOwned(const BaseProperty& prop) {
    return Backpack::sharedInstance()->getPropertyCount(prop.getId());
}

/// What the city hasn't yet of it.
Supplies getLack(const Supplies& needs) {
    const City* city = getMyCity();
    // Without a city nothing counts as lacking, and neither does a surplus, which is cut off at 0.
    if (city == nullptr) return {};
    return {std::max<int64_t>(needs.grain - city->getTotalGrain(), 0),
            std::max<int64_t>(needs.iron - city->getTotalIron(), 0)};
}

/// So many of them bring what lacks; 0 where they don't help.
int countNeeded(const BaseProperty& prop, const Supplies& lack) {
    const auto gains = getStoredGain({Ref(&prop), 1});
    // Asks what a single one would bring, and looks at the first gain only. A gain of 0 must end
    // here, because it is the divisor below.
    if (gains.empty() || gains.front().second <= 0) return 0;
    const auto [type, gain] = gains.front();
    // Rounds up: a lack of 2500 with a gain of 1000 takes 3. If that resource isn't lacking the
    // result is 0, so refershUI() leaves the prop out.
    return static_cast<int>(((type == RsType::Grain ? lack.grain : lack.iron) + gain - 1) / gain);
}

/// What keeps the player from using any of them; empty when nothing does.
std::string findObstacleTo(const Ref<BaseProperty>& prop) {
    const auto heroes = static_cast<int>(DataModel::sharedInstance()->getHeroArray().size());
    if (prop->getType() == kHeroProp && heroes >= getMostHeroes()) return TranslateUI(Text::CantLeadMoreHeroes);
    const bool isMove = prop->getId() == kMoveCard || prop->getId() == kRandomMoveCard;
    const Text stays = isMove ? findMoveObstacle(kAnywhere) : Text::None;
    // Reasons against moving the city come first. The general check is made for a single one, or
    // for 0 if the player has none.
    return stays != Text::None ? TranslateUI(stays) : findObstacle({prop, countOwned(*prop) > 0 ? 1 : 0});
}

std::vector<Ref<BaseProperty>> listProps() {
    Backpack& backpack = *Backpack::sharedInstance();
    const bool isBuyer = getMyRole()->getLevel() >= kBuyersLevel;
    if (isBuyer) {
        // Gives these things an entry in the backpack, so that the loop below, which walks only
        // the backpack, also meets those he doesn't own.
        for (const int id : kBoughtAtOnce) backpack.saveProperty(id, 0);
    }
    std::vector<Ref<BaseProperty>> props;
    for (const Ref<Property>& owned : backpack.getMyAllProperty()) {
        // Entries with a count of 0 are kept for buyers alone; refershUI() puts them under the
        // heading for diamonds.
        if (owned->getCount() <= 0 && !isBuyer) continue;
        if (BaseProperty* prop = rowsOf<BaseProperty>().find(owned->getId())) {
            props.emplace_back(prop);
        } else {
            LOG_ERROR("The prop %d has no row", owned->getId());
        }
    }
    // Whatever has happened meanwhile, each thing is found where it was. What has its use elsewhere comes last.
    std::ranges::sort(props, {}, [](const Ref<BaseProperty>& prop) {
        // False sorts before true, hence the negations: packs, then treasures, then what can be
        // used here. The id settles the rest, so the backpack's own order has no influence.
        return std::tuple(!comesFirst(prop->getId()), !isTreasure(*prop), !prop->getApplyUse(), prop->getId());
    });
    return props;
}

}  // namespace

bool PropertyMainLayer::init(const Supplies* needs) {
    // listProps() reads the role's level without a check, so the page isn't opened without a role.
    if (!Layer::init() || getMyRole() == nullptr) return false;
    setTag(iTAG_BACKPACK);
    if (needs != nullptr) m_oNeeds = *needs;
    // Only an ordinary visit clears the marks of new things; one that comes for supplies leaves
    // them.
    if (needs == nullptr) Backpack::sharedInstance()->getNew().clear();
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Bag), .help = Text::HelpOnBag});
    // The first row leaves the board's upper edge in sight.
    Node* room = page.board->add(Node::create());
    room->setContentSize({page.board->getWidth(), page.board->getHeight() - BMLayout::toUnits(kBoardEdge)});
    m_pRows = RowList::addTo(
        room, {.hasBar = false,
               .fill = {this, &PropertyMainLayer::fillRow},
               .picture = kShelf,
               .height =
                   [this](int index) {
                       // A shelf without props is a heading. Both this vector and m_pRows are
                       // filled in after the list is made, so heights can be asked for only from
                       // the first reload on.
                       const bool isHeading = m_vecShelves[static_cast<size_t>(index)].props.empty();
                       return isHeading ? BMLayout::toUnits(kHeadingHeight) : getShelfHeight(m_pRows->getHeight());
                   },
               .below = 0,
               .nothing = {TranslateUI(Text::BagIsEmpty), TranslateUI(Text::WhatFillsBag), "P_15014.png", "store"}});
    // Whoever comes back finds all in order again.
    keepLoaded(
        this, [this] { m_vecPlaces.clear(); }, &PropertyMainLayer::refershUI);
    // Unlike the reload above, this one keeps m_vecPlaces, so things don't jump about while the
    // player uses them.
    observe(this, "event_refresh_property", &PropertyMainLayer::refershUI);
    return true;
}

void PropertyMainLayer::refershUI() {
    std::vector<Ref<BaseProperty>> props = listProps();
    m_vecShelves.clear();
    // Once nothing lacks, this is skipped and the whole bag is listed.
    if (const Supplies lack = getLack(m_oNeeds); lack.grain > 0 || lack.iron > 0) {
        std::erase_if(props, [&lack](const Ref<BaseProperty>& prop) { return countNeeded(*prop, lack) == 0; });
        m_vecShelves.push_back({.heading = Text::StillNeeded});
    }
    const auto forSale =
        std::ranges::stable_partition(props, [](const Ref<BaseProperty>& prop) { return countOwned(*prop) > 0; });
    // Only owned things keep their places. Those for sale follow in sorted order each time.
    addShelves(keepPlaces({props.begin(), forSale.begin()}));
    if (!forSale.empty()) m_vecShelves.push_back({.heading = Text::ForDiamonds});
    addShelves({forSale.begin(), forSale.end()});
    m_pRows->reload(static_cast<int>(m_vecShelves.size()));
}

// Leaves a gap where something was used up, so that the others stay put. With places 5, 6, 7 and
// now 5, 7, 8 owned, the result is 5, gap, 7, 8.
std::vector<Ref<BaseProperty>> PropertyMainLayer::keepPlaces(std::vector<Ref<BaseProperty>> owned) {
    std::vector<Ref<BaseProperty>> placed;
    for (const int id : m_vecPlaces) {
        const auto there =
            std::ranges::find_if(owned, [id](const Ref<BaseProperty>& prop) { return prop->getId() == id; });
        placed.push_back(there != owned.end() ? *there : nullptr);
        // Taking out what has its place leaves just the newcomers, which go to the end.
        if (there != owned.end()) owned.erase(there);
    }
    std::ranges::move(owned, std::back_inserter(placed));
    while (!placed.empty() && placed.back() == nullptr) placed.pop_back();
    m_vecPlaces.clear();
    // A gap is remembered as 0, so it stays a gap at the next refresh; a thing that comes back
    // after leaving one is appended like a new one.
    for (const Ref<BaseProperty>& prop : placed) m_vecPlaces.push_back(prop != nullptr ? prop->getId() : 0);
    return placed;
}

void PropertyMainLayer::addShelves(std::span<const Ref<BaseProperty>> props) {
    // Five things make shelves of 2, 2 and 1. An empty span adds none, which matters because
    // fillRow() would take an empty shelf for a heading.
    for (; !props.empty(); props = props.subspan(std::min(kOnShelf, props.size()))) {
        const auto shelf = props.first(std::min(kOnShelf, props.size()));
        m_vecShelves.push_back({.props = {shelf.begin(), shelf.end()}});
    }
}

void PropertyMainLayer::fillRow(TableCell* row, int index) {
    const Shelf& shelf = m_vecShelves[static_cast<size_t>(index)];
    if (shelf.props.empty()) return fillHeading(row, shelf.heading);
    const Ref<Sprite> ground = createGround(kShelf);
    row->add(ground, {.at = row->at(0.5f, 0.5f), .z = -1});
    ground->setScale(row->getWidth() / ground->getWidth(), row->getHeight() / ground->getHeight());
    const float gap = BMLayout::toUnits(kShelfGap);
    // Leaves a gap before, between and after the things. In a row of 1000 with a gap of 8 the
    // width is 496, so the places begin at 8 and 504 and are 488 wide.
    const float width = (row->getWidth() - gap) / kOnShelf;
    float left = gap;
    for (const Ref<BaseProperty>& prop : shelf.props) {
        Node* place = row->add(Node::create(), {.at = {left, BMLayout::toUnits(kPlank)}});
        place->setContentSize({width - gap, row->getHeight() - BMLayout::toUnits(kPlank + kShelfGap)});
        // Gaps from keepPlaces() are null and stay bare, but still take up their width.
        if (prop != nullptr) fillPlace(place, prop);
        left += width;
    }
}

void PropertyMainLayer::fillHeading(Node* row, Text heading) const {
    const float gap = BMLayout::toUnits(kHeadingGap);
    Node* line = row->add(Node::create(), {.at = row->at(0.5f, 0.5f), .anchor = {0.5f, 0.5f}});
    std::vector<Ref<Node>> parts{
        Label::create(TranslateUI(heading), {.font = "Title", .size = 32, .color = kOnPanel.caption})};
    if (heading == Text::StillNeeded) {
        const Supplies lack = getLack(m_oNeeds);
        for (const auto& [type, amount] : {std::pair{RsType::Grain, lack.grain}, {RsType::Iron, lack.iron}}) {
            if (amount <= 0) continue;
            parts.push_back(Sprite::create(getResourceIcon(type)));
            parts.push_back(Label::create(num2str(amount), {.font = "Title", .size = 36, .color = kOnPanel.bad}));
        }
    } else {
        parts.push_back(Sprite::create(getResourceIcon(RsType::Diamond)));
    }
    // Starts one gap below zero so that the first part lands at 0. With a gap of 12, parts of 100
    // and 40 stand at 0 and 112, and right ends at 152, the width of the whole line.
    float right = -gap;
    for (const Ref<Node>& part : parts) {
        // An icon whose picture can't be made is passed over and leaves no space.
        if (part == nullptr) continue;
        line->add(part, {.at = {right + gap, 0}, .anchor = {0, 0.5f}});
        right += gap + part->getWidth();
    }
    line->setContentSize({right, 0});
    // Only ever shrinks, until the line fits into 96% of the row.
    line->setScale(std::min(1.0f, 0.96f * row->getWidth() / right));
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
    // What remains for the description between its upper edge and the top of the icon. In picture
    // pixels 50 + 93 + 86 = 229 are taken, so a place 400 high leaves 171.
    const float room = place->getHeight() - BMLayout::toUnits(kTextDown + kIconUp + kIconSide / 2);
    place->add(makeFittingLabel(prop->getDesc(),
                                {.size = 24, .color = kOnPanel.value, .box = {width, 0}, .align = Align::Left}, room),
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
        // Things used elsewhere get a hint instead of a button, so callUseProperty() isn't reached
        // for them.
        return;
    }
    const bool isHero = prop->getType() == kHeroProp;
    // The order decides: a hero's pieces are combined even if there are several, and only a
    // treasure owned more than once offers to take all.
    const Text caption = !isOwned                         ? Text::BuyItem
                         : isHero                         ? Text::Combine
                         : owned > 1 && isTreasure(*prop) ? Text::TakeAll
                                                          : Text::Use;
    // The lambda holds its own Ref, so the prop outlives the list that a refresh rebuilds.
    MenuItem* button = uiAddPropButton(place, *prop, owned, caption, {this, [this, prop] { callUseProperty(prop); }});
    button->setPosition(foot);
    // What isn't owned must be for sale at once, and a hero needs enough pieces: with 7 of 10 the
    // button is greyed. Other owned things pass.
    const bool isUsable = !isOwned ? isBoughtAtOnce(prop->getId()) : !isHero || owned >= prop->getCombine();
    setPale(*button, !findObstacleTo(prop).empty());
    if (!isUsable) ashing(button);
    if (prop->getType() == kSoldierProp) nameThing(*button, Thing::HireSoldiers);
    if (isOwned && fitsIntoStorage({prop, 1})) nameThing(*button, Thing::UseSupplies);
}

void PropertyMainLayer::callUseProperty(const Ref<BaseProperty>& prop) {
    // Owned, but not even one can be used now: this is answered before the other obstacles.
    if (countOwned(*prop) > 0 && getMostUsed(*prop, 1) == 0) return tell(missBeds());
    // Checked again at the press, as things may have changed since the row was drawn.
    if (const std::string obstacle = findObstacleTo(prop); !obstacle.empty()) return showWarning(obstacle);
    // Nobody has to be asked how many: all treasures are opened at once.
    const bool isOne = countOwned(*prop) == 1 && (prop->getType() == kSoldierProp || fitsIntoStorage({prop, 1}));
    if (isOne || (countOwned(*prop) > 0 && isTreasure(*prop)))
        return useProps({prop, countOwned(*prop)}, {this, [this](int status, const PropGain& gain) {
                                                        // A failure is only reported: the page stays as it
                                                        // is, without a refresh or a check of the needs.
                                                        if (status != iSUCCESS) return alertRespInfo(status);
                                                        showGained(gain);
                                                        useClosed();
                                                    }});
    // Hands over how many would cover the lack, which is 0 when nothing lacks or this prop doesn't
    // help.
    const Ref<PropertyUseLayer> use = PropertyUseLayer::create(prop, countNeeded(*prop, getLack(m_oNeeds)));
    if (use == nullptr) return showWarning(TranslateUI(Text::ItemNotUsableHere));
    openScreen(use, {.in = this, .closed = {this, &PropertyMainLayer::useClosed}});
}

void PropertyMainLayer::useClosed() {
    const bool cameForMore = m_oNeeds.grain > 0 || m_oNeeds.iron > 0;
    const Supplies lack = getLack(m_oNeeds);
    // Only a visit that began with needs closes by itself, and only when both resources suffice.
    // It returns without a refresh, since the page is going away.
    if (cameForMore && lack.grain == 0 && lack.iron == 0) return closeScreen(this);
    refershUI();
}
