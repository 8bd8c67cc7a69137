#pragma once

#include <filesystem>
#include <fstream>
#include <sstream>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "localdb/TextConfig.h"
#include "localdb/TranslateTables.h"
#include "model/config/CfgObjCache.h"
#include "robot/Robot.h"
#include "tests/Places.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"

// The devices and languages in which each screen has to look right.

inline void useDevice(Size pixels) {
    stage().setFrameSize(pixels);
    std::vector<std::string> paths;
    BMLayout::initialize(paths);
    pictures().dropAll();
}

/// The texts of the interface and of the tables, as far as there are phrases for them.
inline void speak(Language language) {
    std::map<std::string, std::string> phrases;
    std::ifstream table(sourceFile("sandbox/database/tables/phrase.tsv"));
    for (std::string line; std::getline(table, line);) {
        const std::vector<std::string> cells = splitStr(line, "\t");
        // English comes first there, and Chinese in its place.
        const size_t column = language == Language::Chinese ? 1 : static_cast<size_t>(language) - 1;
        if (language != Language::English && column < cells.size()) phrases[cells.front()] = cells[column];
    }
    for (const auto& file : std::filesystem::directory_iterator(packagedFile("text_config"))) {
        const std::string path = "text_config/" + file.path().filename().string();
        std::istringstream english(files().read(packagedFile(path)).value_or(""));
        std::string texts;
        for (std::string line; std::getline(english, line);) {
            const size_t text = line.find('=') + 1;
            const auto phrase = phrases.find(line.substr(text));
            texts += phrase != phrases.end() ? line.substr(0, text) + phrase->second : line;
            texts += '\n';
        }
        files().write(path, texts);
    }
    files().setSearchPaths({files().getWritablePath(), ""});
    TextConfig::releaseAll();
    translateTables(language);
    CfgObjCache::sharedInstance().RefreshCache();
    GameConfigs::shareConfigs().setToArea(language == Language::English ? 1 : 0);
}

/// Calls a function that opens the screen, looks at it and gives it back, on each device and in each language. The
/// robot looks for faults in its layout, but for those that are meant. The environment variable PICTURES names a folder
/// for what can be seen there.
template <class Look>
void everywhere(const Robot& robot, const std::string& screen, const Look& look, const LayoutOptions& meant = {}) {
    struct Tongue {
        const char* name;
        Language language;
    };
    const char* folder = std::getenv("PICTURES");
    for (const Tongue& tongue :
         {Tongue{"zh", Language::Chinese}, {"ar", Language::Arabic}, {"en", Language::English}}) {
        speak(tongue.language);
        for (const Size device : {Size{640, 960}, Size{640, 1136}, Size{768, 1024}}) {
            const std::string name = formatStr("%s-%d-%s", screen, static_cast<int>(device.height), tongue.name);
            SCOPED_TRACE(name);
            useDevice(device);
            Node* shown = look();
            if (folder != nullptr) robot.save(std::string(folder) + "/" + name + ".png");
            EXPECT_EQ(robot.findFaults(meant), "");
            closeScreen(shown);
        }
    }
}
