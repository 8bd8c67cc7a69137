#include "uikit/GameTerms.h"

#include <algorithm>
#include <array>
#include <iterator>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

namespace {

constexpr const char* kUnknown = "???";

struct Term {
    int code;
    int text;
};
constexpr Term kActionTypes[] = {{0, 156}, {1, 157}, {2, 112}, {3, 113}, {4, 163208}, {6, 70001}};
constexpr Term kBattleTypes[] = {{0, 152004}, {1, 152003}, {3, 112},    {4, 113},    {5, 114},
                                 {6, 70019},  {7, 156},    {11, 70020}, {12, 70021}, {13, 70022},
                                 {14, 70023}, {15, 70024}, {16, 70025}, {17, 114},   {18, 114}};
constexpr int kOtherBattle = 70026;
// Entries of the string pool.
constexpr Term kLands[] = {{1, 1}, {2, 2}, {3, 3}, {5, 1}, {6, 1}, {7, 1}};
constexpr Term kNodeNames[] = {{100, 36}, {100, 37}, {101, 38}, {101, 39}, {101, 40}, {101, 41}, {1, 43},
                               {4, 45},   {3, 44},   {9, 48},   {9, 49},   {9, 50},   {2, 42}};
constexpr int kOtherNode = 13;

template <size_t N>
const Term* find(const Term (&terms)[N], int code) {
    const auto* found =
        std::find_if(std::begin(terms), std::end(terms), [=](const Term& term) { return term.code == code; });
    return found != std::end(terms) ? found : nullptr;
}

template <size_t N, class Code>
std::string getTerm(const Term (&terms)[N], Code code) {
    const Term* term = find(terms, static_cast<int>(code));
    return term != nullptr ? TranslateUI(term->text) : kUnknown;
}

std::string fromPool(int entry) {
    return TextConfig::getText(TextFile::StrPool, entry);
}

constexpr std::array<float, 3> kRaceScales = {1.0f, 1.01f, 1.02f};

}  // namespace

std::string getActionTypeName(ActionType type) {
    return getTerm(kActionTypes, type);
}

std::string getLandNameById(int land) {
    const Term* term = find(kLands, land);
    return term != nullptr ? fromPool(term->text) : kUnknown;
}

std::string getRaceNameByType(RaceType race) {
    const int house = static_cast<int>(race);
    return fromPool(house >= 0 && house <= 2 ? 4 + house : 7);
}

std::string getDescByBattleType(int battleType) {
    const Term* term = find(kBattleTypes, battleType);
    return TranslateUI(term != nullptr ? term->text : kOtherBattle);
}

int getNodeTypeByName(std::string_view name) {
    for (const Term& term : kNodeNames) {
        if (fromPool(term.text) == name) return term.code;
    }
    return kOtherNode;
}

const char* getPngCastleByRaceType(RaceType race) {
    if (race == RaceType::Corvane) return "battle_city_corvane.png";
    return race == RaceType::Sidrath ? "battle_city_sidrath.png" : "battle_city_ambrel.png";
}

float getScaleByRaceType(RaceType race) {
    const auto index = static_cast<size_t>(race);
    if (index < kRaceScales.size()) return kRaceScales[index];
    LOG_ERROR("Undef RaceType: %d", race);
    return kRaceScales[0];
}

RaceType getRaceTypeByScale(float scale) {
    const auto found = std::find(kRaceScales.begin(), kRaceScales.end(), scale);
    if (found != kRaceScales.end()) return static_cast<RaceType>(found - kRaceScales.begin());
    LOG_ERROR("Unexpected scale: %f", scale);
    return RaceType::Ambrel;
}

const char* getVillagePicture(int land) {
    return land == 1 ? "battle_village_1.png" : land == 3 ? "battle_village_3.png" : "battle_village.png";
}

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
    return kOnBoard.ofQuality(grade == WildGrade::Rare ? 3 : grade == WildGrade::Precious ? 4 : 2);
}

Color getColorByFlagType(int flagType) {
    static constexpr Color kFlags[] = {{255, 0, 0}, {32, 147, 254}, {0, 255, 0}, {255, 255, 0}};
    return flagType >= 0 && flagType < 4 ? kFlags[flagType] : kFlags[1];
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
    if (label != nullptr) label->setColor(ground.ofQuality(known > 0 ? known + 1 : 0));
}
std::string getHeroColorHexStr(int quality) {
    const Color color = kOnPanel.ofQuality(getKnownQuality(quality, 5));
    return formatStr("0x%02x%02x%02x", int{color.red}, int{color.green}, int{color.blue});
}
