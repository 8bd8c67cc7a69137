/*
 * Paints the sample pages to PNG files, one for each chosen page, language and device. main opens
 * the package once, sets a language, then calls paint for the pages in it. Every paint opens the
 * stage afresh, builds one page, lets it live for a while, saves it and clears up, so pictures
 * don't depend on the page before. The exit code is 2 for missing arguments, 1 if a picture wasn't
 * saved and 0 otherwise.
 */
#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <string>
#include <vector>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "engine/core/Log.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/render/Snapshot.h"
#include "engine/scene/Stage.h"
#include "engine/visuals/AnimationCache.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"
#include "sandbox/painter/Painter.h"
#include "tools/toolkit/BoxPages.h"
#include "tools/toolkit/Pages.h"
#include "tools/toolkit/Words.h"
#include "uikit/BMLayout.h"

namespace {

struct PaintedPage {
    const char* name;
    void (*build)(FieldSheet& sheet);
    /// How long it lives before it is painted.
    float seconds = 1.2f;
};
// The name is both the command line argument and the start of the file name, so it must be unique.
constexpr PaintedPage kPages[] = {{"page", addPage},
                                  {"window", addWindow},
                                  {"list", addList},
                                  {"cards", addCards},
                                  {"tags", addTags},
                                  {"texts", addTexts},
                                  {"messages", addMessages},
                                  {"question", addQuestion},
                                  {"long", addLongText},
                                  {"price", addPrice},
                                  {"alert", addAlert},
                                  {"spending", addSpending},
                                  {"toasts", addToasts, 0.6f},
                                  {"help", addHelp},
                                  {"tip", addTip},
                                  {"banner", addBanner, 0.8f},
                                  {"town", addTown},
                                  {"region", addRegion},
                                  {"pointers", addPointers, 0.6f}};

struct Tongue {
    const char* name;
    Language language;
};
constexpr Tongue kTongues[] = {{"en", Language::English}, {"zh", Language::Chinese}, {"ar", Language::Arabic}};
// Only the height goes into the file name, as in texts-en-960.png, so two devices of equal height
// would overwrite each other's pictures.
constexpr Size kDevices[] = {{640, 960}, {640, 1136}, {768, 1024}};

void openPackage(const std::filesystem::path& data) {
    BMLog::setLogLevel(iBMLogW | iBMLogE);
    // Both file roots are set before the configuration and the database are opened.
    files().setPackageRoot(PACKAGE);
    files().setWritablePath(data.string());
    GameConfigs::shareConfigs().load("ipad");
    database().initAndOpenDB();
    VarMgr::cache();
}

bool paint(const PaintedPage& page, Size device, const std::string& file) {
    stage().open({.frame = device, .offscreen = true});
    std::vector<std::string> paths = {"./"};
    BMLayout::initialize(paths);
    files().setSearchPaths(paths);
    const auto scene = Scene::create();
    stage().replaceScene(scene);
    // A step of no time comes between replacing the scene and filling it, so the page's own time
    // starts with pass.
    stage().step(0);
    page.build(*scene->add(FieldSheet::create()));
    stage().pass(page.seconds);
    // The picture is taken while the stage is open, and the result is kept so that clearing up
    // also happens after a failed save.
    const bool saved = savePicture(file);
    stage().close();
    // The next device measures them in other units.
    pictures().dropAll();
    animations().clear();
    return saved;
}

}  // namespace

int main(int count, char** arguments) {
    if (count < 2) {
        std::fputs(
            "Usage: toolkit FOLDER [page...]\n"
            "Paints what screens are built with: each page on each device, in English, Chinese and Arabic.\n",
            stderr);
        return 2;
    }
    const std::filesystem::path folder = arguments[1];
    // With only the folder given, both ends of the range meet and the list is empty, which selects
    // every page.
    const std::vector<std::string> wanted(arguments + 2, arguments + count);
    std::filesystem::create_directories(folder);
    Painter painter;
    // The pictures keep using this painter through its address, so it must outlive all the
    // painting below.
    pictures().setStandIn(&painter);
    openPackage(std::filesystem::absolute(folder) / "data");
    bool saved = true;
    for (const Tongue& tongue : kTongues) {
        setLanguage(tongue.language);
        for (const PaintedPage& page : kPages) {
            if (!wanted.empty() && std::find(wanted.begin(), wanted.end(), page.name) == wanted.end()) continue;
            for (const Size& device : kDevices) {
                const std::string name = std::string(page.name) + "-" + tongue.name + "-" +
                                         std::to_string(static_cast<int>(device.height)) + ".png";
                // paint stands before && so that it still runs after an earlier failure; one false
                // result then stays to the end.
                saved = paint(page, device, (folder / name).string()) && saved;
            }
        }
    }
    return saved ? 0 : 1;
}
