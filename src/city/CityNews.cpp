#include "city/CityNews.h"

#include <algorithm>
#include <functional>
#include <string>
#include <utility>

#include "city/CityGround.h"
#include "city/CityLife.h"
#include "city/Feast.h"
#include "city/Growth.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"
#include "model/city/Building.h"
#include "model/city/City.h"
#include "model/city/CityHelper.h"
#include "net/Notices.h"
#include "uikit/BuildingStage.h"
#include "uikit/Novelties.h"
#include "uikit/boxes/Turns.h"
#include "uikit/maps/BuildSprite.h"
#include "uikit/maps/MapView.h"
#include "uikit/panels/LevelEffect.h"

namespace {

/// How much nearer the player sees what grows, at least and at most: it fills so much of the window's width.
constexpr float kNearer = 1.4f;
constexpr float kNearest = 2.1f;
constexpr float kGrownWidth = 0.68f;
/// Of the window: what it is called now stands above it.
constexpr float kRoomAbove = 0.075f;
/// Of half a window: the free part's middle moves as the bars leave.
constexpr float kAboveEdge = 1.06f;
constexpr float kStepBackSeconds = 0.1f;
/// Until he sees the whole city again.
constexpr float kLooksRound = 0.4f;
/// How long he looks at what was raised on its page, and who cheers there, above all that stands on the map.
constexpr float kVisitSeconds = 1.8f;
constexpr int kCrowdZ = CityGround::kSignsZ + 1;
/// How long nobody interrupts him when he sees it in his city.
constexpr float kAdmires = 2.5f;
/// The level of a new building that the player has not seen yet.
constexpr int kUnseen = -1;

const Building& buildingOf(const BuildSprite& place) {
    return dynamic_cast<const Building&>(*place.getUserData());
}

/// To the look of its new level.
Raising::Plan getPlan(const BuildSprite& place, const BaseBuilding& row) {
    const int level = buildingOf(place).getLevel();
    return {pictures().nameOf(*place.getFrame()), inSeason(getStageOf(row.getModelName(), level)),
            getStage(level) == getStage(level - 1)};
}

/// What is new on it. Others keep their looks for several levels, and then all of them is new.
std::string getGain(const BuildSprite& place, const BaseBuilding& row) {
    const Raising::Plan plan = getPlan(place, row);
    return plan.keepsWalls && plan.before != plan.after ? getGainOnMap(row.getModelName(), buildingOf(place).getLevel())
                                                        : "";
}

}  // namespace

bool CityNews::init(const Options& options) {
    m_oOptions = options;
    observe(this, "event_building_was_raised", [this](int64_t id) {
        if (const Building* raised = CityHelper::getBuildingById(*getMyCity(), id)) m_mapSeen[id] = raised->getLevel();
        m_iRaised = id;
    });
    return true;
}

void CityNews::know(const Building& building) {
    m_mapSeen.try_emplace(building.getId(), building.getLevel());
}

void CityNews::expect(const Building& building) {
    m_mapSeen[building.getId()] = kUnseen;
}

std::vector<BuildSprite*> CityNews::refreshOthers() {
    std::vector<BuildSprite*> grown;
    // With a new look others may come to stand around it.
    for (const Ref<Node>& node : std::vector(m_oOptions.view->getMap()->getChildren())) {
        const auto* building = dynamic_cast<const Building*>(node->getUserData());
        if (building == nullptr || Growth::find(*node) != nullptr) continue;
        auto& place = dynamic_cast<BuildSprite&>(*node);
        const int level = building->getLevel();
        int& seen = m_mapSeen.try_emplace(building->getId(), level).first->second;
        if (level > seen) {
            grown.push_back(&place);
        } else {
            seen = level;
            m_oOptions.refresh(&place);
        }
    }
    return grown;
}

BuildSprite* CityNews::tell(bool isSeen) {
    std::vector<BuildSprite*> grown = refreshOthers();
    const auto isNew = [this](const BuildSprite* place) { return m_mapSeen[buildingOf(*place).getId()] == kUnseen; };
    const auto news = std::ranges::stable_partition(grown, std::not_fn(isNew));
    const bool hasOld = news.size() < grown.size();
    if (m_oOptions.hasMasons && hasOld) readAhead(*grown.front());
    if (!isSeen) return hasOld ? grown.front() : nullptr;
    const int64_t raised = std::exchange(m_iRaised, 0);
    if (raised != 0 && grown.empty()) visit(raised);
    for (auto place = grown.begin(); place != news.begin(); ++place) grow(**place, 0);
    // In the end he sees all of them.
    Point middle;
    for (const BuildSprite* place : news) middle += place->getMiddle() / static_cast<float>(news.size());
    if (!news.empty()) m_oThen = middle;
    float wait = hasOld ? Growth::kSeconds + kLooksRound : 0;
    for (BuildSprite* place : news) {
        grow(*place, wait);
        wait += Growth::kShortSeconds;
    }
    return nullptr;
}

void CityNews::readAhead(const BuildSprite& place) const {
    const Building& building = buildingOf(place);
    if (const BaseBuilding* row = rowsOf<BaseBuilding>().find(building.getType())) {
        Raising::readAhead(getPlan(place, *row));
        if (const std::string gain = getGain(place, *row); !gain.empty()) pictures().readAhead(gain);
    }
    if (building.getType() == iTYPE_TOWN_HALL)
        dynamic_cast<const CityGround&>(*m_oOptions.view->getMap()).readAhead(building.getLevel());
    readPeopleAhead();
}

void CityNews::comeIntoView(const BuildSprite& place) {
    if (m_pAdmired != nullptr) m_pAdmired->removeFromParent();
    m_pAdmired = add(Node::create());
    ::tell(Rank::News, m_pAdmired.get(), Spot::InPlace);
    MapView& view = *m_oOptions.view;
    // Bars and buttons leave: it comes into the middle of the whole window.
    const float scale = view.getMap()->getScale();
    const float width = place.getSeenPart().width * scale;
    // The fields' picture has half as many pixels as the town's: it would be blurred.
    const float nearest = m_oOptions.hasMasons ? kNearest : kNearer;
    const float nearer = std::clamp(kGrownWidth * stage().size().width / width, kNearer, nearest);
    const float aside = (view.getFreePoint() - view.getShownPoint()).x / nearer;
    const float above = kRoomAbove * stage().size().height / scale / nearer;
    Point goal = place.getMiddle() + Point{aside, above};
    // Below the map's edge, which the bars have hidden, there is nothing.
    const float upToMiddle = stage().size().height / 2 / scale;
    // It may be hidden by less once the bars have left.
    const float hidden = std::max((view.getFreePoint() - view.getShownPoint()).y, 0.0f);
    goal.y = std::max(goal.y, (kAboveEdge * upToMiddle + hidden) / nearer);
    view.glideTo(goal, nearer);
    schedule({this, &CityNews::stepBack}, {.every = kStepBackSeconds});
}

void CityNews::grow(BuildSprite& place, float wait) {
    const Building& building = buildingOf(place);
    const int seen = std::exchange(m_mapSeen[building.getId()], building.getLevel());
    const bool isNew = seen == kUnseen;
    if (isNew) takeNovelties(building.getType());
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(building.getType());
    const std::string text = isNew && row != nullptr
                                 ? getNewBuildingHead() + "\n" + row->getBuildingName()
                                 : TranslateUI(Text::LevelColumn) + std::to_string(building.getLevel());
    Growth::Options options{.text = text,
                            .name = isNew || row == nullptr ? std::string() : row->getBuildingName(),
                            .brings = isNew ? std::string() : describeGain(building, seen),
                            .isNew = isNew,
                            .hasGround = m_oOptions.hasMasons && building.getType() != iTYPE_MILITARY_WALL,
                            .wait = wait,
                            .begins = {&place, [this, &place] { comeIntoView(place); }},
                            .changes = {&place, [this, &place] { m_oOptions.refresh(&place); }}};
    // All eyes are on one of them.
    if (!isNew && m_oOptions.hasMasons && !isGrowing() && row != nullptr) {
        options.plan = getPlan(place, *row);
        options.gain = getGain(place, *row);
    }
    Growth::show(place, options);
}

void CityNews::visit(int64_t raised) {
    const Node& map = *m_oOptions.view->getMap();
    const auto found = std::ranges::find_if(map.getChildren(), [raised](const Ref<Node>& node) {
        const auto* building = dynamic_cast<const Building*>(node->getUserData());
        return building != nullptr && building->getId() == raised;
    });
    if (found == map.getChildren().end()) return;
    const auto& place = dynamic_cast<const BuildSprite&>(**found);
    const Rect seen = place.getSeenPart();
    const Point foot = place.getBoundingBox().origin() + seen.origin() + Point{seen.width / 2, 0};
    Node* crowd = place.getParent()->add(Node::create(), {.at = foot, .z = kCrowdZ});
    addDust(*crowd, seen.width, 2);
    gatherPeople(*crowd, {seen.width, getPeopleScale(map, foot), [](Point) { return true; }}, static_cast<int>(raised));
    crowd->run(sequence(delay(kVisitSeconds), removeSelf()));
    m_pCrowd = crowd;
    ::tell(Rank::Moment, crowd, Spot::InPlace);
    comeIntoView(place);
}

void CityNews::putUp(BuildSprite& place) {
    const Building& building = buildingOf(place);
    const BaseBuilding* row = rowsOf<BaseBuilding>().find(building.getType());
    if (row == nullptr) return;
    takeNovelties(building.getType());
    Growth::show(place, {.text = row->getBuildingName(),
                         .hasGround = building.getType() != iTYPE_MILITARY_WALL,
                         .plan = Raising::Plan{.before = "", .after = pictures().nameOf(*place.getFrame())},
                         .begins = {&place, [this, &place] { comeIntoView(place); }},
                         .changes = {}});
}

void CityNews::stepBack() {
    MapView& view = *m_oOptions.view;
    if (isGrowing() || m_pCrowd != nullptr || view.isHeld()) return;
    unschedule({this, &CityNews::stepBack});
    m_pAdmired->run(sequence(delay(kAdmires), removeSelf()));
    view.glideTo(std::exchange(m_oThen, std::nullopt).value_or(view.getFreePoint()));
}

bool CityNews::isGrowing() const {
    return std::ranges::any_of(m_oOptions.view->getMap()->getChildren(), [](const Ref<Node>& node) {
        return dynamic_cast<const Growth*>(node.get()) != nullptr;
    });
}
