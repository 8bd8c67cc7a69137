/*
 * Switches the tables and interface words to a language and looks up texts for the sample pages,
 * which must be built after the switch.
 */
#include "tools/toolkit/Words.h"

#include "base/GameConfigs.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseBuilding.h"
#include "model/DataModel.h"

void setLanguage(Language language) {
    translateTables(language);
    database().beginEdition();
    // Chinese gets area 0; English and Arabic share 1.
    GameConfigs::shareConfigs().setToArea(language == Language::Chinese ? 0 : 1);
    DataModel::createInstance()->setTranslateUIInfo(static_cast<int>(language));
}

std::string getWord(int number) {
    const auto& words = DataModel::sharedInstance()->getTranslateUIInfo();
    const auto found = words.find(number);
    return found != words.end() ? found->second : "???";
}

std::string nameOf(int buildingType) {
    // The type needs a row in the table.
    return rowsOf<BaseBuilding>().find(buildingType)->getBuildingName();
}
std::string describe(int buildingType) {
    return rowsOf<BaseBuilding>().find(buildingType)->getBuildingDesc();
}
