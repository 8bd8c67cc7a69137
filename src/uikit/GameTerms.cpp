/*
 * Turns the game's codes into names, pictures, scales and colours, and twice goes the other way,
 * from a translated name to a node type and from a scale to a race. Names mostly come from
 * constant tables that are searched from the front and translated at the moment of the call.
 * Nothing is remembered between calls. Each lookup has its own fallback for a code it doesn't
 * know, so a new code needs a look at both the table and the fallback.
 */
#include "uikit/GameTerms.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NodeId.h"
#include "base/TimeText.h"
#include "engine/scene/Node.h"
#include "localdb/NodeMgr.h"
#include "localdb/Texts.h"

namespace {

constexpr const char* kUnknown = "???";

struct Term {
    int code;
    Text text;
};
constexpr Term kActionTypes[] = {{0, Text::Scout},  {1, Text::Garrison},    {2, Text::Rob},
                                 {3, Text::Attack}, {4, Text::OccupyOrder}, {6, Text::AttackOrder}};
constexpr Term kBattleTypes[] = {{0, Text::Outside},
                                 {1, Text::Inside},
                                 {3, Text::Rob},
                                 {4, Text::Attack},
                                 {5, Text::Occupy},
                                 {6, Text::SoldiersOfCity},
                                 {7, Text::Scout},
                                 {11, Text::SuccessfulPlunder},
                                 {12, Text::SuccessfulAttack},
                                 {13, Text::SuccessfulOccupation},
                                 {14, Text::OnWayToRob},
                                 {15, Text::OnWayToAttack},
                                 {16, Text::OnWayToOccupy},
                                 {17, Text::Occupy},
                                 {18, Text::Occupy}};
constexpr Term kLands[] = {{1, Text::LandOfSnow}, {2, Text::LandOfGreen}, {3, Text::LandOfWaste},
                           {5, Text::LandOfSnow}, {6, Text::LandOfSnow},  {7, Text::LandOfSnow}};
// Searched by text and not by code, which is why codes may repeat here: four names lead to 101. If
// two texts were translated alike, the earlier row would win.
constexpr Term kNodeNames[] = {{100, Text::WildFarm}, {100, Text::WildMine},     {101, Text::Ruins},
                               {101, Text::OldTomb},  {101, Text::RebelHideout}, {101, Text::RobbersDen},
                               {1, Text::Village},    {4, Text::GreatWonder},    {3, Text::SmallWonder},
                               {9, Text::CommonOre},  {9, Text::PreciousOre},    {9, Text::RareOre},
                               {2, Text::City}};
// For a name that matches no row of kNodeNames.
constexpr int kOtherNode = 13;

template <size_t N>
const Term* find(const Term (&terms)[N], int code) {
    // The first row with the code wins. The pointer leads into a constant table, so it stays valid
    // after the call.
    const auto* found =
        std::find_if(std::begin(terms), std::end(terms), [=](const Term& term) { return term.code == code; });
    return found != std::end(terms) ? found : nullptr;
}

template <size_t N, class Code>
std::string getTerm(const Term (&terms)[N], Code code) {
    const Term* term = find(terms, static_cast<int>(code));
    return term != nullptr ? TranslateUI(term->text) : kUnknown;
}

// Indexed by the race's number and searched by value, so the order must follow RaceType and no two
// scales may be equal.
constexpr std::array<float, 3> kRaceScales = {1.0f, 1.01f, 1.02f};

}  // namespace

std::string getActionTypeName(ActionType type) {
    return getTerm(kActionTypes, type);
}

std::string getLandNameById(int land) {
    return getTerm(kLands, land);
}

std::string getDuration(int64_t seconds) {
    struct Unit {
        int64_t seconds;
        Text text;
    };
    static constexpr Unit kUnits[] = {
        {86400, Text::Days}, {3600, Text::Hours}, {60, Text::Minutes}, {1, Text::Seconds}};
    // The units run from large to small, so the first that fits is the largest. 9000 seconds skip
    // days, take 2 hours and leave 1800, which the next unit turns into 30 minutes.
    const auto* unit = std::ranges::find_if(kUnits, [=](const Unit& one) { return seconds >= one.seconds; });
    // Zero and negative durations fit no unit and read as 0 seconds.
    if (unit == std::end(kUnits)) return formatStr(TranslateUI(Text::Seconds), 0);
    std::string duration = formatStr(TranslateUI(unit->text), seconds / unit->seconds);
    const int64_t rest = seconds % unit->seconds;
    // Only the unit directly below is considered: 86700 seconds are one day with 300 left, less
    // than an hour, so the day stands alone. The test for the end must come first, since seconds
    // have no unit after them.
    if (const auto* next = unit + 1; next != std::end(kUnits) && rest >= next->seconds) {
        duration += " " + formatStr(TranslateUI(next->text), rest / next->seconds);
    }
    return duration;
}

std::string formatTimeLeft(int64_t seconds) {
    constexpr int64_t kDay = 86400;
    // 86399 seconds still show as a clock; 86400 are the first to show as a duration.
    return seconds < kDay ? formatSecondEx(seconds) : getDuration(seconds);
}

std::string getRaceNameByType(RaceType race) {
    const int house = static_cast<int>(race);
    // Counts on the three house names standing one after another in Text, in the order of the race
    // numbers, beginning with Ambrel.
    return TranslateUI(house >= 0 && house <= 2 ? Text::Ambrel + house : Text::NoHouse);
}

std::string getHouseSign(RaceType race) {
    const int house = static_cast<int>(race);
    return house >= 0 && house <= 2 ? formatStr("emblem/house_%d.png", house) : "emblem/banner.png";
}

std::string getDescByBattleType(int battleType) {
    const Term* term = find(kBattleTypes, battleType);
    return TranslateUI(term != nullptr ? term->text : Text::Battle);
}

int getNodeTypeByName(std::string_view name) {
    for (const Term& term : kNodeNames) {
        // Compares with the translation, so the name has to be in the language that TranslateUI
        // gives now.
        if (TranslateUI(term.text) == name) return term.code;
    }
    return kOtherNode;
}

const char* getPngCastleByRaceType(RaceType race) {
    if (race == RaceType::Corvane) return "battle_city_corvane.png";
    // Whoever is neither Corvane nor Sidrath gets the castle of Ambrel, a player without a house
    // too.
    return race == RaceType::Sidrath ? "battle_city_sidrath.png" : "battle_city_ambrel.png";
}

float getScaleByRaceType(RaceType race) {
    // A negative number becomes a huge one when unsigned, so the single comparison below catches
    // both ends of the range.
    const auto index = static_cast<size_t>(race);
    if (index < kRaceScales.size()) return kRaceScales[index];
    LOG_ERROR("Undef RaceType: %d", race);
    return kRaceScales[0];
}

RaceType getRaceTypeByScale(float scale) {
    // Compares floats exactly, which works for a scale that comes unchanged from
    // getScaleByRaceType. One that was multiplied or is being animated matches nothing and ends as
    // Ambrel.
    const auto found = std::find(kRaceScales.begin(), kRaceScales.end(), scale);
    if (found != kRaceScales.end()) return static_cast<RaceType>(found - kRaceScales.begin());
    LOG_ERROR("Unexpected scale: %f", scale);
    return RaceType::Ambrel;
}

const char* getVillagePicture(int nodeId) {
    // For each land: nothing, then walls, grain and iron, as the tables number them; then the same once more, mirrored.
    static constexpr const char* kPictures[][8] = {
        {"battle_village_10.png", "battle_village_11.png", "battle_village_12.png", "battle_village_13.png",
         "battle_village_14.png", "battle_village_15.png", "battle_village_16.png", "battle_village_17.png"},
        {"battle_village_20.png", "battle_village_21.png", "battle_village_22.png", "battle_village_23.png",
         "battle_village_24.png", "battle_village_25.png", "battle_village_26.png", "battle_village_27.png"},
        {"battle_village_30.png", "battle_village_31.png", "battle_village_32.png", "battle_village_33.png",
         "battle_village_34.png", "battle_village_35.png", "battle_village_36.png", "battle_village_37.png"}};
    const StaticNode* village = NodeMgr::sharedInstance().getNodeInfo(nodeId);
    // The addition types count from 0, while picture 0 stands for no gain, hence the one added. A
    // node that is unknown or no village keeps 0.
    const int gain = village != nullptr && village->nodeType == NodeType::Village ? village->additionType + 1 : 0;
    const NodePlace place = resolve(nodeId);
    // The place alone decides on mirroring, so a village looks the same each time. Land 1, x 4 and
    // y 7 give 1 + 4 + 2 = 7, which is odd: with a gain of 2 the index is 6,
    // battle_village_16.png.
    const int mirrored = village != nullptr && (place.land + place.x + place.y / 3) % 2 == 1 ? 4 : 0;
    // The clamp keeps the row within the three lands, and a gain above 3 falls back to the picture
    // without one.
    return kPictures[std::clamp(place.land, 1, 3) - 1][(gain > 0 && gain < 4 ? gain : 0) + mirrored];
}

// The ore matters for a diamond node alone; the other types ignore it.
MiracleLook fillMiracleData(NodeType type, AddRate ore) {
    switch (type) {
        case NodeType::Village:
            return {"battle_village.png", {0.5f, 0.5f}, 0.833f};
        case NodeType::SmallWonder:
            return {"battle_miracle.png", {0.59f, 0.388f}, 1};
        case NodeType::MiddleWonder:
            return {"battle_bigmiracle.png", {0.58f, 0.32f}, 1};
        case NodeType::Tower:
            return {"battle_totw.png", {0.514f, 0.38f}, 0.75f};
        case NodeType::Diamond:
            if (ore == AddRate::Precious) return {"diam_precious.png", {0.5f, 0.5f}, 1};
            return {ore == AddRate::Rare ? "diam_rare.png" : "diam_normal.png", {0.5f, 0.5f}, 1};
        case NodeType::Fortress:
            return {"battle_fortress.png", {0.609f, 0.26f}, 0.75f};
        default:
            return {"battle_village.png", {0.5f, 0.5f}, 0.8333333f};
    }
}

const char* getWonderMarker(NodeType type) {
    switch (type) {
        case NodeType::SmallWonder:
            return "AdrMain/xiaoqiji.png";
        case NodeType::MiddleWonder:
            return "AdrMain/daqiji.png";
        default:
            LOG_WARN("No wonder has the node type %d", static_cast<int>(type));
            return nullptr;
    }
}

Color getColorByWildGrade(WildGrade grade) {
    // Wild land borrows the colours of qualities 2 to 4; a grade that is neither rare nor precious
    // takes 2.
    return kOnBoard.ofQuality(grade == WildGrade::Rare ? 3 : grade == WildGrade::Precious ? 4 : 2);
}

namespace {

/// Of a quality from 1 to the highest one; any other is common.
int getKnownQuality(int quality, int highest) {
    if (quality >= 1 && quality <= highest) return quality;
    LOG_DEBUG("error hero quality");
    return 0;
}

}  // namespace

void changeHeroColorWithGrade(Node* label, int quality, const ValueLook& ground) {
    if (label != nullptr) label->setColor(ground.ofQuality(getKnownQuality(quality, 5)));
}
void changeSkillColorWithGrade(Node* label, int grade, const ValueLook& ground) {
    // The first grade of a skill is as rare as the second quality of a hero.
    const int known = getKnownQuality(grade, 3);
    // Grades 1 to 3 become qualities 2 to 4. An unknown grade has to stay 0: adding one would give
    // it the colour of quality 1.
    if (label != nullptr) label->setColor(ground.ofQuality(known > 0 ? known + 1 : 0));
}
std::string getHeroColorHexStr(int quality) {
    const Color color = kOnBoard.ofQuality(getKnownQuality(quality, 5));
    // Each channel needs its two digits, or the colours after a small value would shift: 165, 236
    // and 133 give "0xa5ec85".
    return formatStr("0x%02x%02x%02x", int{color.red}, int{color.green}, int{color.blue});
}
