#include "tests/Everywhere.h"

#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>
#include <unordered_map>

#include "base/GameConfigs.h"
#include "base/NumberText.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "localdb/DBConnector.h"
#include "localdb/Texts.h"
#include "localdb/TranslateTables.h"
#include "tests/Places.h"
#include "uikit/BMLayout.h"

void useDevice(Size pixels) {
    const float before = stage().getContentScaleFactor();
    stage().setFrameSize(pixels);
    std::vector<std::string> paths;
    BMLayout::initialize(paths);
    // Pictures have the size that they had when they were loaded.
    if (stage().getContentScaleFactor() != before) pictures().dropAll();
}

namespace {

using Phrases = std::unordered_map<std::string, std::string>;

/// The translations by their English texts.
Phrases readPhrases(Language language) {
    Phrases phrases;
    if (language == Language::English) return phrases;
    // English comes first in the tables, and Chinese in its place.
    const size_t column = language == Language::Chinese ? 1 : static_cast<size_t>(language) - 1;
    for (const auto& file : std::filesystem::directory_iterator(sourceFile("sandbox/database/tables"))) {
        if (!file.path().filename().string().starts_with("phrase_")) continue;
        std::ifstream table(file.path());
        for (std::string line; std::getline(table, line);) {
            const std::vector<std::string> cells = splitStr(line, "\t");
            if (column < cells.size()) phrases[cells.front()] = cells[column];
        }
    }
    return phrases;
}

/// The packaged file, which stays English, in another language. A line may begin with its number.
std::string translate(const std::string& path, const Phrases& phrases, char lineEnd) {
    std::istringstream english(files().read(packagedFile(path)).value_or(""));
    std::string texts;
    for (std::string line; std::getline(english, line, lineEnd);) {
        const size_t text = line.find('=') + 1;
        const auto phrase = phrases.find(line.substr(text));
        texts += phrase != phrases.end() ? line.substr(0, text) + phrase->second : line;
        texts += lineEnd;
    }
    return texts;
}

/// The files of texts by their paths.
std::map<std::string, std::string> translateFiles(Language language) {
    const Phrases phrases = readPhrases(language);
    std::map<std::string, std::string> translated;
    for (const auto& file : std::filesystem::directory_iterator(packagedFile("text_config"))) {
        const std::string path = "text_config/" + file.path().filename().string();
        translated[path] = translate(path, phrases, '\n');
    }
    translated["data/treaty.txt"] = translate("data/treaty.txt", phrases, '\r');
    return translated;
}

}  // namespace

void speak(Language language) {
    // Once for all tests of a program.
    static std::map<Language, std::map<std::string, std::string>> translated;
    if (!translated.contains(language)) translated[language] = translateFiles(language);
    for (const auto& [path, texts] : translated[language]) files().write(path, texts);
    files().setSearchPaths({files().getWritablePath(), ""});
    TextConfig::releaseAll();
    // They tell in which direction the next texts are read.
    TranslateUI(Text::Back);
    translateTables(language);
    database().beginEdition();
    // That of the build, whatever it speaks.
    GameConfigs::shareConfigs().setToArea(1);
}

std::vector<Reader> getReaders() {
    struct Tongue {
        const char* name;
        Language language;
    };
    constexpr Size kNarrowest{640, 960};
    const char* layouts = std::getenv("LAYOUTS");
    const bool all = layouts != nullptr && std::string_view(layouts) == "all";
    // Enough to see how a change looks.
    const bool tablet = layouts != nullptr && std::string_view(layouts) == "tablet";
    const bool phone = layouts != nullptr && std::string_view(layouts) == "phone";
    std::vector<Reader> readers;
    // English comes last: it is what the next screen finds.
    for (const Tongue& tongue : {Tongue{"zh", Language::Chinese},
                                 {"tw", Language::TraditionalChinese},
                                 {"ar", Language::Arabic},
                                 {"vi", Language::Vietnamese},
                                 {"en", Language::English}}) {
        for (const Size device : {kNarrowest, Size{640, 1136}, Size{768, 1024}}) {
            if ((tablet || phone) && tongue.language != Language::English) continue;
            if ((tablet && device.height != 1024) || (phone && device != kNarrowest)) continue;
            if (!all && device != kNarrowest && tongue.language != Language::English) continue;
            readers.push_back(
                {device, tongue.language, formatStr("%d-%s", static_cast<int>(device.height), tongue.name)});
        }
    }
    return readers;
}
