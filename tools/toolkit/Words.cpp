#include "tools/toolkit/Words.h"

#include "base/GameConfigs.h"
#include "model/DataModel.h"
#include "model/config/CfgObjCache.h"

void setLanguage(Language language) {
    translateTables(language);
    CfgObjCache::sharedInstance().RefreshCache();
    GameConfigs::shareConfigs().setToArea(language == Language::Chinese ? 0 : 1);
    DataModel::createInstance()->setTranslateUIInfo(static_cast<int>(language));
}

std::string getWord(int number) {
    const auto& words = DataModel::sharedInstance()->getTranslateUIInfo();
    const auto found = words.find(number);
    return found != words.end() ? found->second : "???";
}

std::string nameOf(int buildingType) {
    return CfgObjCache::sharedInstance().getBaseBuildingById(buildingType)->getBuildingName();
}
std::string describe(int buildingType) {
    return CfgObjCache::sharedInstance().getBaseBuildingById(buildingType)->getBuildingDesc();
}
