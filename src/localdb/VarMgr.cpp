/*
 * Fills the game's tunable numbers from the key and value texts of base_var. kConstants ties each
 * key to the address of a static member, and the type of that address decides how the text is
 * parsed. cache() reads the whole table into a map first, then walks kConstants and writes through
 * the addresses. It has to run before the members are used, and getDelayByCounter depends on it
 * too.
 */
#include "localdb/VarMgr.h"

#include <cmath>
#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "base/BMLog.h"
#include "base/NumberText.h"
#include "localdb/DBConnector.h"

// From here on the members get their storage, whose addresses kConstants holds. The numbers start
// at 0 and keep it until cache() runs.
float VarMgr::sm_fFactorVelocity = 0;
float VarMgr::sm_fFactorAccelerate = 0;
float VarMgr::sm_fFactorMinScale = 0;
float VarMgr::sm_fFactorMaxScale = 0;
float VarMgr::sm_fFactorMaxInitSpeed = 0;
float VarMgr::sm_fMarchingRatio = 0;
float VarMgr::sm_fMarchingRatioStd = 0;
int VarMgr::sm_iMarchingMaxMillis = 0;
float VarMgr::sm_fAnimationTimeInterval = 0;
int VarMgr::sm_iGapWidth = 0;
int VarMgr::sm_iVisibleAreaHeight = 0;
int VarMgr::sm_iMaxLevelOfBuilding = 0;
int VarMgr::sm_iMaxLevelOfHero = 0;
int VarMgr::sm_iMaxAmountOfGrainOrIron = 0;
int VarMgr::sm_iTouchSpriteOpacityFull = 0;
int VarMgr::sm_iTouchSpriteOpacityClicked = 0;
int VarMgr::sm_iTouchSpriteOpacityHalf = 0;
int VarMgr::sm_iMillisNeedToChangeColor = 0;
float VarMgr::sm_fHeroAdditionRate = 0;
float VarMgr::sm_fRaceAdditionAtkSoldier = 0;
float VarMgr::sm_fRaceAdditionDfdWall = 0;
float VarMgr::sm_fRaceAdditionResTax = 0;
float VarMgr::sm_fDelaySecondOfMusicBg = 0;
int VarMgr::sm_iGetNotRoleId = 0;
float VarMgr::sm_fDelayGetWildMapInfo = 0;
int VarMgr::sm_iMaxHoursOfOneOffWild = 0;
int VarMgr::sm_iMaxMillisOfOccupiedWild = 0;
float VarMgr::sm_fDelayIncreaseFactor = 0;
int VarMgr::sm_iMillisOfChaosPeriod = 0;
int VarMgr::sm_iUpgradeCountPerAction = 0;
int VarMgr::sm_iDefaultTrainingCount = 0;
int VarMgr::sm_iMillisDelay = 0;
int VarMgr::sm_iMaxRegisterTimes = 0;
float VarMgr::sm_fScaleOfAnimBattling = 0;
Point VarMgr::sm_oPtAnchorOfAnimBattling;

namespace {

// One tunable number: its key in base_var and where its value goes.
struct Constant {
    std::string_view key;
    // The pointer's type chooses the parser in cache(); the first letter of the key plays no part
    // in it.
    std::variant<int*, float*> value;
};

// A new constant needs a declaration in the class, a definition above and an entry here. Without
// the entry cache() never writes it and it stays 0. The two anchor entries fill the halves of one
// Point.
const Constant kConstants[] = {
    {"fFACTOR_VELOCITY", &VarMgr::sm_fFactorVelocity},
    {"fFACTOR_ACCELERATE", &VarMgr::sm_fFactorAccelerate},
    {"fFACTOR_MIN_SCALE", &VarMgr::sm_fFactorMinScale},
    {"fFACTOR_MAX_SCALE", &VarMgr::sm_fFactorMaxScale},
    {"fFACTOR_MAX_INIT_SPEED", &VarMgr::sm_fFactorMaxInitSpeed},
    {"fMARCHING_RATIO", &VarMgr::sm_fMarchingRatio},
    {"fMARCHING_RATIO_STD", &VarMgr::sm_fMarchingRatioStd},
    {"iMARCHING_MAX_MILLIS", &VarMgr::sm_iMarchingMaxMillis},
    {"fANIMATION_TIME_INTERVAL", &VarMgr::sm_fAnimationTimeInterval},
    {"iGAP_WIDTH", &VarMgr::sm_iGapWidth},
    {"iVISIBLE_AREA_HEIGHT", &VarMgr::sm_iVisibleAreaHeight},
    {"iMAX_LEVEL_OF_BUILDING", &VarMgr::sm_iMaxLevelOfBuilding},
    {"iMAX_LEVEL_OF_HERO", &VarMgr::sm_iMaxLevelOfHero},
    {"iMAX_AMOUNT_OF_GRAIN_OR_IRON", &VarMgr::sm_iMaxAmountOfGrainOrIron},
    {"iTOUCH_SPRITE_OPACITY_FULL", &VarMgr::sm_iTouchSpriteOpacityFull},
    {"iTOUCH_SPRITE_OPACITY_CLICKED", &VarMgr::sm_iTouchSpriteOpacityClicked},
    {"iTOUCH_SPRITE_OPACITY_HALF", &VarMgr::sm_iTouchSpriteOpacityHalf},
    {"iMILLIS_NEED_TO_CHANGE_COLOR", &VarMgr::sm_iMillisNeedToChangeColor},
    {"fHERO_ADDITION_RATE", &VarMgr::sm_fHeroAdditionRate},
    {"fRACE_ADDITION_ATK_SOLDIER", &VarMgr::sm_fRaceAdditionAtkSoldier},
    {"fRACE_ADDITION_DFD_WALL", &VarMgr::sm_fRaceAdditionDfdWall},
    {"fRACE_ADDITION_RES_TAX", &VarMgr::sm_fRaceAdditionResTax},
    {"fDELAY_SECOND_OF_MUSIC_BG", &VarMgr::sm_fDelaySecondOfMusicBg},
    {"iGET_NOT_ROLE_ID", &VarMgr::sm_iGetNotRoleId},
    {"fDELAY_GET_WILD_MAP_INFO", &VarMgr::sm_fDelayGetWildMapInfo},
    {"iMAX_HOURS_OF_ONE_OFF_WILD", &VarMgr::sm_iMaxHoursOfOneOffWild},
    {"iMAX_MILLIS_OF_OCCUPIED_WILD", &VarMgr::sm_iMaxMillisOfOccupiedWild},
    {"fDELAY_INCREASE_FACTOR", &VarMgr::sm_fDelayIncreaseFactor},
    {"iMILLIS_OF_CHAOS_PERIOD", &VarMgr::sm_iMillisOfChaosPeriod},
    {"iUPGRADE_COUNT_PER_ACTION", &VarMgr::sm_iUpgradeCountPerAction},
    {"iDEFAULT_TRAINING_COUNT", &VarMgr::sm_iDefaultTrainingCount},
    {"iMILLIS_DELAY", &VarMgr::sm_iMillisDelay},
    {"iMAX_REGISTER_TIMES", &VarMgr::sm_iMaxRegisterTimes},
    {"fSCALE_OF_ANIM_BATTLING", &VarMgr::sm_fScaleOfAnimBattling},
    {"fANCHOR_X_OF_ANIM_BATTLING", &VarMgr::sm_oPtAnchorOfAnimBattling.x},
    {"fANCHOR_Y_OF_ANIM_BATTLING", &VarMgr::sm_oPtAnchorOfAnimBattling.y},
};

// Copies the table into a map, so that one query serves all constants. std::less<> lets cache()
// search it by string_view without building a string for each key.
std::map<std::string, std::string, std::less<>> readTable() {
    std::map<std::string, std::string, std::less<>> values;
    // The columns are named in the order in which the loop reads them, key as 0 and value as 1.
    Statement rows = database().query("SELECT key, value FROM base_var;");
    // Of two rows with one key the first counts.
    while (rows.next()) values.emplace(rows.getText(0), rows.getText(1));
    return values;
}

}  // namespace

void VarMgr::cache() {
    const auto values = readTable();
    // Goes by the constants and not by the rows, so a key in the table that no constant has is
    // ignored without a log line.
    for (const Constant& constant : kConstants) {
        const auto found = values.find(constant.key);
        if (found == values.end()) LOG_WARN("Value of %s not found!", constant.key);
        // A missing key goes on as an empty text instead of being skipped, so a repeated cache()
        // also overwrites the value from before. The view points into values, which lives until
        // the end of the method.
        const std::string_view text = found != values.end() ? std::string_view(found->second) : std::string_view();
        // get_if gives null when the entry holds a float*, which leaves that as the only other
        // case. With a third type in the variant, std::get in the else branch would throw for it.
        if (int* const* integer = std::get_if<int*>(&constant.value)) {
            **integer = string2int(text);
        } else {
            *std::get<float*>(constant.value) = string2float(text);
        }
    }
}

// Computes factor * 3^(attempt - 1). With a factor of 0.5 the attempts 1, 2, 3 and 4 give 0.5,
// 1.5, 4.5 and 13.5. There is no upper limit, so callers must bound the attempts, and before
// cache() every delay is 0.
float getDelayByCounter(int attempt) {
    return VarMgr::sm_fDelayIncreaseFactor * static_cast<float>(std::pow(3.0, attempt - 1));
}
