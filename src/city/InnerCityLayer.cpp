/*
 * Fills the map of the walled city and keeps it in step with the buildings. init() sets the
 * buildings, then fields on the places still empty, then builders, coin, mammoth and people. A new
 * building arrives by event as a site: refreshLook() clears the field beneath it and puts up a
 * plot, a tap on the plot leads to build(), and the news object shows the growing. What has to
 * wait for that growing asks getNews().isGrowing() on a short timer. Fields are found again by tag
 * and exact position, so both have to stay as addHamlets() set them.
 */
#include "city/InnerCityLayer.h"

#include <algorithm>
#include <numeric>
#include <span>
#include <utility>

#include "base/Format.h"
#include "base/Host.h"
#include "city/Builders.h"
#include "city/CityGround.h"
#include "city/CityNews.h"
#include "city/Growth.h"
#include "city/Highlights.h"
#include "city/LevyCoin.h"
#include "city/Mammoth.h"
#include "city/Menace.h"
#include "city/Monument.h"
#include "city/Plot.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseBuildLoc.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/BuildingSites.h"
#include "model/city/Buildings.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/role/Role.h"
#include "model/role/RoleInfoMgr.h"
#include "model/troops/Team.h"
#include "net/Notices.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/Roots.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/maps/BossEntry.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"

namespace {

/// Where something can be built later on, soon or after many levels. A low fence runs around it until then, or people
/// live there; they stay behind all that the player builds.
constexpr int kPasture = 118;
constexpr int kHamlet = 119;
// Counted by the index of the place: town houses 0 and 1 get a pasture, 2 and later a hamlet.
constexpr int kFirstLateHouse = 2;
constexpr int kHamletZ = -1;
constexpr const char* kHamlets[] = {"growth/hamlet.png",   "growth/hamlet_3.png", "growth/hamlet_1.png",
                                    "growth/hamlet_4.png", "growth/hamlet_2.png", "growth/hamlet_5.png"};
/// What lies there as long as the town is young.
constexpr const char* kPlot = "growth/plot.png";
constexpr float kPlotSize = 1.45f;

/// From this stage of the town on there are houses, and flowers beside its square.
constexpr int kFirstHamlets = 2;
constexpr int kFirstFlowers = 2;

// enterSchool() and showNext() look this often whether the growing is over.
constexpr float kLookSeconds = 0.1f;

/// From the middle of the town hall.
constexpr Point kBuilders{256, -215};
constexpr int kBuildersZ = 1;
constexpr int kCoinZ = 2;

/// New houses come one after another.
constexpr float kHamletPause = 0.15f;

// Starts almost flat, shoots up too tall and narrow, sinks a little too low and settles at scale
// 1. The flat scale is set before the delay, so houses that wait for their turn are hardly seen.
void popUp(Sprite& houses, float wait) {
    houses.setScale(0.7f, 0.05f);
    houses.run(sequence(delay(wait), sineOut(scaleTo(0.14f, 0.92f, 1.25f)), sineInOut(scaleTo(0.1f, 1.05f, 0.92f)),
                        sineInOut(scaleTo(0.08f, 1))));
}

/// Which town hall brings the building of a place, when there are so many of its kind; 0 for none.
int findHallFor(const BaseBuildLoc& place, int built) {
    // As many buildings of the kind as still come before this one. With index 5 and three built it
    // is 2, so two unlocks are passed over and the third gives the level. A level that unlocks the
    // kind twice counts twice. Once below zero it never meets 0, and the search ends after the
    // last hall.
    int before = place.getIdx() - built;
    for (int level = CityHelper::getHallLevel() + 1;; ++level) {
        const auto* hall = dynamic_cast<const TownHall*>(getBuildings(iTYPE_TOWN_HALL, level));
        if (hall == nullptr) return 0;
        for (const int type : {hall->getUnlockID1(), hall->getUnlockID2()})
            if (type == place.getType() && before-- == 0) return level;
    }
}

// Set at the first claim, so that entering the layer again doesn't repeat it.
bool& sm_bIsClaimed = ofSession(false);

}  // namespace

bool InnerCityLayer::init() {
    static constexpr Sight kSights[] = {{{920, 650}, {84, 90}, Text::WaterMill},
                                        {{500, 668}, {56, 34}, Text::FlowersOfTown, kFirstFlowers}};
    const Kind kind{.tag = iTAG_LAYER_INNER_CITY,
                    .scene = SceneType::InnerCity,
                    .music = &AudioMgr::musicBgInner,
                    .left = "AdrMain/inner_bg_left",
                    .right = "AdrMain/inner_bg_right",
                    .scale = BMLayout::choose(0.56f, 0.677f, 0.5f),
                    .plateFont = 35,
                    .largestScale = VarMgr::sm_fFactorMaxScale,
                    .nearer = 1.2f,
                    .grows = true,
                    .foreground = 80,
                    .hasSky = true,
                    .sights = kSights};
    if (!CityLayer::init(kind)) return false;
    // The buildings have to stand before addHamlets() looks for empty places, and addBuilders()
    // needs the town hall among them.
    addBuildings();
    addHamlets();
    addBuilders();
    getMap().add(LevyCoin::create(), {.z = kCoinZ});
    m_pMammoth = getMap().add(Mammoth::create(getMap()), {.z = Mammoth::kZ});
    TownLife::addTo(getMap());
    observe(this, "event_add_new_building", &InnerCityLayer::addNewBuilding);
    observe(this, "event_refresh_by_force", [this] { addBuildings(); });
    observe(this, "event_soldiers_come", [this](Team* soldiers) { TownLife::welcome(getMap(), *soldiers); });
    // Also without a plaza.
    observe(this, "event_go_into_choujiang", [this] { openScreen("RewardLayer", {.in = this, .covers = true}); });
    setInnerCityReady(true);
    return true;
}

// addHamlets() and describeField() compare positions for exact equality, which holds only while
// both sides come from this same conversion.
Point InnerCityLayer::toMap(Point coord) const {
    return coord * BMLayout::toUnits(100);
}

// One pass for each kind, since the order decides who gets the room: the coin takes its place
// first, and what settles later has to do with the rest. A single pass would leave that to the
// order of the children.
void InnerCityLayer::seatOthers(SignRoom& room) {
    for (const Ref<Node>& part : getMap().getChildren())
        if (const auto* coin = dynamic_cast<const LevyCoin*>(part.get())) coin->settle(room);
    for (const Ref<Node>& part : getMap().getChildren())
        if (auto* menace = dynamic_cast<Menace*>(part.get())) menace->settle(room);
    for (const Ref<Node>& part : getMap().getChildren())
        if (const auto* plot = dynamic_cast<const Plot*>(part.get())) plot->settle(room, !getNews().isGrowing());
}

void InnerCityLayer::addBuilders() {
    if (const Node* hall = getMap().getChildByTag(iTYPE_TOWN_HALL))
        getMap().add(Builders::create(),
                     {.at = hall->getPosition() + kBuilders * BMLayout::toUnits(1), .z = kBuildersZ});
}

void InnerCityLayer::growTown(int level) {
    dynamic_cast<CityGround&>(getMap()).grow(level);
    m_oLife.grow(getMap(), getStage(level));
}

void InnerCityLayer::addHamlets() {
    for (const Ref<BaseBuildLoc>& place : rowsOf<BaseBuildLoc>().getRows()) {
        const int type = place->getType();
        // The wall has its gate, whoever has built it.
        if (type < iTYPE_TOWN_HALL || type > iTYPE_MILITARY_CAMP || type == iTYPE_MILITARY_WALL) continue;
        const Point at = toMap({place->getX(), place->getY()});
        // Whatever already lies on the very spot counts, a field from before too, so none is laid
        // twice.
        const auto isBuilt = [at](const Ref<Node>& other) { return other->getPosition() == at; };
        if (std::ranges::any_of(getMap().getChildren(), isBuilt)) continue;
        // Nobody's house has to go for what the first town halls bring.
        const bool isFree = type != iTYPE_TOWN_HOUSE || place->getIdx() < kFirstLateHouse;
        // Each starts as a bare plot; refreshHamlets() below gives the hamlets their houses,
        // without popUp() while the layer isn't running yet.
        getMap().add(Sprite::create(inSeason(kPlot)), {.at = at, .z = kHamletZ, .tag = isFree ? kPasture : kHamlet});
    }
    refreshHamlets();
}

// The touched sprite is only part of a sign, so the type of its parent tells what was meant.
// Whatever is none of these four is left to CityLayer.
bool InnerCityLayer::callPlace(const TouchSprite& place) {
    if (auto* menace = dynamic_cast<Menace*>(place.getParent())) {
        menace->answer();
        return false;
    }
    if (auto* coin = dynamic_cast<LevyCoin*>(place.getParent())) {
        coin->collect();
        return false;
    }
    if (auto* monument = dynamic_cast<Monument*>(place.getParent())) {
        monument->openHero();
        return true;
    }
    if (auto* plot = dynamic_cast<Plot*>(place.getParent())) {
        build(*plot);
        return false;
    }
    return CityLayer::callPlace(place);
}

void InnerCityLayer::callGround(Point ofWindow) {
    if (m_pMammoth->isAt(ofWindow)) return goToBoss(this);
    const std::string field = describeField(ofWindow);
    field.empty() ? CityLayer::callGround(ofWindow) : tellOfTapped(field);
}

std::string InnerCityLayer::describeField(Point ofWindow) const {
    // Only a field that still shows the bare plot is described. Where houses stand the picture has
    // another name, and the tap finds nothing here.
    const auto isField = [ofWindow](const Ref<Node>& node) {
        const auto* field = dynamic_cast<const Sprite*>(node.get());
        return field != nullptr && (field->getTag() == kPasture || field->getTag() == kHamlet) &&
               field->containsWorldPoint(ofWindow) && pictures().nameOf(*field->getFrame()) == inSeason(kPlot);
    };
    const auto& places = getMap().getChildren();
    const auto field = std::ranges::find_if(places, isField);
    if (field == places.end()) return "";
    const auto& rows = rowsOf<BaseBuildLoc>().getRows();
    // The field doesn't know its row, so the row is found again by its position.
    const auto row = std::ranges::find_if(rows, [&](const Ref<BaseBuildLoc>& place) {
        return place->getType() <= iTYPE_MILITARY_CAMP &&
               toMap({place->getX(), place->getY()}) == (*field)->getPosition();
    });
    const BaseBuilding* kind = row != rows.end() ? rowsOf<BaseBuilding>().find((*row)->getType()) : nullptr;
    const int hall = kind != nullptr ? findHallFor(**row, countPlaces((*row)->getType())) : 0;
    return hall != 0 ? kind->getBuildingName() + ": " + formatStr(TranslateUI(Text::LevelBuilds), hall) : "";
}

void InnerCityLayer::refreshHamlets() const {
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    const bool hasHouses = hall != nullptr && getStage(hall->getLevel()) >= kFirstHamlets;
    // Counts pastures as well, so the pictures depend on the place among all fields: a hamlet with
    // number 7 gets kHamlets[7 % 6], the second picture, and waits 7 * 0.15 = 1.05 seconds before
    // it pops up.
    size_t number = 0;
    for (const Ref<Node>& place : getMap().getChildren()) {
        const bool isHamlet = place->getTag() == kHamlet;
        if (!isHamlet && place->getTag() != kPasture) continue;
        const bool hasHouse = isHamlet && hasHouses;
        auto& houses = dynamic_cast<Sprite&>(*place);
        const std::string before = pictures().nameOf(*houses.getFrame());
        houses.setPicture(inSeason(hasHouse ? kHamlets[number % std::size(kHamlets)] : kPlot));
        houses.setScale(hasHouse ? 1 : kPlotSize);
        houses.getFrame()->getTexture()->keepAsShown();
        if (isRunning() && pictures().nameOf(*houses.getFrame()) != before)
            popUp(houses, kHamletPause * static_cast<float>(number));
        ++number;
    }
}

// addSite() goes first because refreshLook() puts up a plot only for a site. If there is none
// afterwards the mark is taken back, or the building would wait for builders with no plot to tap.
void InnerCityLayer::addNewBuilding(Building* building) {
    addSite(*building);
    addBuilding(building);
    // Fields lie outside the wall, and are there at once.
    if (!hasPlot(*building)) removeSite(*building);
    getNews().showThen(findMiddleOfPlots());
}

bool InnerCityLayer::hasPlot(const Building& building) const {
    return std::ranges::any_of(getMap().getChildren(), [&building](const Ref<Node>& part) {
        const auto* plot = dynamic_cast<const Plot*>(part.get());
        return plot != nullptr && plot->isFor(&building);
    });
}

std::optional<Point> InnerCityLayer::findMiddleOfPlots() const {
    std::vector<Point> plots;
    for (const Ref<Node>& part : getMap().getChildren())
        if (dynamic_cast<const Plot*>(part.get()) != nullptr) plots.push_back(part->getPosition());
    // Without plots there is no middle, and nothing to divide by. Plots at (100, 200) and (300,
    // 400) give (200, 300).
    if (plots.empty()) return std::nullopt;
    return std::accumulate(plots.begin(), plots.end(), Point()) / static_cast<float>(plots.size());
}

void InnerCityLayer::build(Plot& plot) {
    const Ref<BuildSprite> place = plot.clear();
    if (place == nullptr) return;
    callToPlot();
    getNews().putUp(*place);
    getNews().showThen(findMiddleOfPlots());
    // The school mustn't open while the seminary still grows, so enterSchool() looks again every
    // tenth of a second.
    if (place->getTag() == iTYPE_TOWN_SEMINARY)
        schedule({this, &InnerCityLayer::enterSchool}, {.every = kLookSeconds, .delay = kLookSeconds});
}

void InnerCityLayer::enterSchool() {
    if (getNews().isGrowing()) return;
    unschedule({this, &InnerCityLayer::enterSchool});
    if (findWayOut() == nullptr) openBuildingOfType(iTYPE_TOWN_SEMINARY);
}

void InnerCityLayer::refreshLook(BuildSprite& building) {
    const auto& built = dynamic_cast<const Building&>(*building.getUserData());
    if (building.getTag() == iTYPE_TOWN_HALL) growTown(built.getLevel());
    // A copy, because removeFromParent() changes the list that is being walked; its Refs also keep
    // the removed nodes alive meanwhile.
    for (const Ref<Node>& place : std::vector(getMap().getChildren())) {
        const bool makesWay = place->getTag() == kPasture || place->getTag() == kHamlet;
        if (makesWay && place->getPosition() == building.getPosition()) place->removeFromParent();
    }
    refreshHamlets();
    refreshHighlight(building);
    // This may run again for the same building, which must not get a second plot.
    if (!isSite(built) || hasPlot(built)) return;
    Plot::addFor(building);
    callToPlot();
}

void InnerCityLayer::callToPlot() {
    const Building* next = getNextSite();
    // Every plot is named anew, so the one that was next before loses its name. The position is
    // copied into the call, which therefore doesn't need the plot itself.
    for (const Ref<Node>& part : getMap().getChildren()) {
        const auto* plot = dynamic_cast<const Plot*>(part.get());
        if (plot == nullptr) continue;
        nameThing(plot->getWood(), plot->isFor(next) ? Thing::Plot : Thing::None,
                  {this, [this, at = plot->getPosition()] { getView().glideTo(at); }});
    }
}

void InnerCityLayer::onEnter() {
    CityLayer::onEnter();
    // What the player is proudest of.
    if (Node* hall = getMap().getChildByTag(iTYPE_TOWN_HALL)) {
        show(*hall);
        // The flag is touched only if the mission is open, since && stops before std::exchange()
        // otherwise; an earlier visit doesn't use it up.
        if (isMissionOpen(kFindCastle) && !std::exchange(sm_bIsClaimed, true))
            claimHall(dynamic_cast<BuildSprite&>(*hall));
    }
    welcomeBack();
    // A player no further than kFirstHero gets no notices here: the flag makes the next line skip
    // them, and this method doesn't lower it again.
    if (Mission::getMissionPrimary()->getId() <= kFirstHero) sm_bAnnouncement = true;
    if (!sm_bAnnouncement) showNotices();
}

void InnerCityLayer::claimHall(BuildSprite& hall) {
    constexpr Text kHouses[] = {Text::HouseAmbrel, Text::HouseCorvane, Text::HouseSidrath};
    // A value past the last house gives the last one: 5 becomes 2. A negative one turns huge as
    // size_t and ends there too.
    const auto house = std::min(static_cast<size_t>(getMyHouse()), std::size(kHouses) - 1);
    Growth::show(hall, {.text = getMyCity()->getName(),
                        .name = TranslateUI(kHouses[house]),
                        .begins = {&hall, [this, &hall] { getNews().comeIntoView(hall); }},
                        .changes = {}});
}

void InnerCityLayer::welcomeBack() {
    const int days = getMyRole()->getBackGameDays();
    const int mission = Mission::getMissionPrimary()->getId();
    RoleInfoMgr& player = *RoleInfoMgr::sharedInstance();
    if (days == 0 || player.getBackAwardIsOpened() || mission <= kFirstHero || mission == kSeeFamousTown) return;
    player.setBackAwardIsOpened(true);
    openScreen(makeScreen("RegressHintlayer", days), {.in = this, .z = iZ_GUIDE_LAYER});
}

Node* InnerCityLayer::callOpenBuildForSpriteTag(int type) {
    return openBuildingOfType(type);
}

Node* InnerCityLayer::leadTo(Building* building) {
    if (building == nullptr || !isSite(*building)) return CityLayer::leadTo(building);
    // It has to be built first.
    preferSite(*building);
    // Follows preferSite(), because it asks getNextSite() which plot the guide is to name.
    callToPlot();
    showThing(Thing::Plot);
    return nullptr;
}

void InnerCityLayer::showBuilding(int type) {
    m_iShownNext = type;
    // Set before the direct call: with nothing growing, showNext() takes the timer off at once,
    // while in the other order the view would glide twice.
    schedule({this, &InnerCityLayer::showNext}, {.every = kLookSeconds, .delay = 0});
    showNext();
}

void InnerCityLayer::showNext() {
    // What grows comes first, and what waits to be built.
    if (getNews().isGrowing()) return;
    unschedule({this, &InnerCityLayer::showNext});
    if (const std::optional<Point> plots = findMiddleOfPlots()) return getView().glideTo(*plots);
    const auto& places = getMap().getChildren();
    // Searched from the back, so of several buildings of the kind the last in the list is taken.
    const auto newest = std::find_if(places.rbegin(), places.rend(),
                                     [this](const Ref<Node>& place) { return place->getTag() == m_iShownNext; });
    if (newest != places.rend()) glideTo(**newest);
}

bool InnerCityLayer::isInSight(int type) const {
    const auto* place = dynamic_cast<const BuildSprite*>(getMap().getChildByTag(type));
    // The middle decides, the edges may be hidden. A kind that isn't built is never in sight.
    return place != nullptr && getFreeArea(this).contains(getMap().toWorld(place->getMiddle()));
}

Node* InnerCityLayer::callOpenLowLevelBuild() {
    return openLowestBuilding(iTYPE_TOWN_HOUSE);
}
