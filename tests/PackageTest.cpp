#include "tests/PackageTest.h"

#include <algorithm>
#include <iterator>
#include <string>
#include <string_view>
#include <vector>

#include "base/GameConfigs.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "localdb/DBConnector.h"
#include "localdb/NodeMgr.h"
#include "localdb/VarMgr.h"
#include "sandbox/painter/KeepingPainter.h"
#include "sandbox/painter/PictureTable.h"
#include "tests/Places.h"
#include "uikit/BMLayout.h"

namespace {

std::string decipherDatabase() {
    const std::string plain = files().getWritablePath() + "plain.db";
    EXPECT_EQ(database().initAndOpenDB(), 1);
    // Only files that exist are opened.
    EXPECT_TRUE(files().write(plain, ""));
    EXPECT_EQ(database().execute("ATTACH ? AS plain KEY '';", {plain}), 0);
    EXPECT_EQ(database().execute("PRAGMA plain.synchronous=OFF;"), 0);
    EXPECT_EQ(database().execute("SELECT sqlcipher_export('plain');"), 0);
    EXPECT_EQ(database().execute("DETACH plain;"), 0);
    database().close();
    return files().read(plain).value_or("");
}

/// Whether it was made after the package, and by a program as new as this one.
bool isUpToDate(const std::string& file) {
    std::error_code error;
    const auto made = std::filesystem::last_write_time(file, error);
    return !error && made > std::filesystem::last_write_time("/proc/self/exe") &&
           made > std::filesystem::last_write_time(packagedFile("data/VLConfig.db"));
}

/// The database of the package without its cipher, whose key takes long to make: what one program has deciphered, the
/// others read.
std::string readPlainDatabase() {
    const std::string kept = paintedFile("plain.db");
    if (isUpToDate(kept)) return files().read(kept).value_or("");
    const std::string plain = decipherDatabase();
    const std::string fresh = kept + std::to_string(::getpid());
    std::error_code error;
    if (!plain.empty() && files().write(fresh, plain)) std::filesystem::rename(fresh, kept, error);
    return plain;
}

/// Pictures that tests ask for because there are none.
constexpr std::string_view kMadeUp[] = {"", "no_such.png"};

}  // namespace

StandInPainter& PackageTest::getPainter() {
    static KeepingPainter painter(keptPictures());
    return painter;
}

void PackageTest::SetUpTestSuite() {
    sm_oFolder = std::filesystem::temp_directory_path() / ("panels" + std::to_string(::getpid()));
    files().setPackageRoot(packagedFile());
    files().setSearchPaths({""});
    files().setWritablePath(sm_oFolder.string());
    GameConfigs::shareConfigs().load("ipad");
    static const std::string plain = readPlainDatabase();
    ASSERT_TRUE(files().write(DBConnector::getPath(), plain));
    database().setPassphrase("");
    ASSERT_TRUE(database().openDB());
    EXPECT_EQ(database().execute("PRAGMA synchronous=OFF;"), 0) << "nobody reads it after a power cut";
    VarMgr::cache();
    NodeMgr::sharedInstance().load();
    database().beginEdition();
}

void PackageTest::TearDownTestSuite() {
    pictures().dropAll();
    database().close();
    std::filesystem::remove_all(sm_oFolder);
    GameConfigs::shareConfigs().setToArea(0);
}

void PackageTest::SetUp() {
    StageTest::SetUp();
    pictures().setStandIn(&getPainter());
    std::vector<std::string> paths;
    BMLayout::initialize(paths);
}

void PackageTest::TearDown() {
    for (const std::string& name : listGuessed())
        EXPECT_NE(std::ranges::find(kMadeUp, name), std::end(kMadeUp)) << "the painter has no row for " << name;
    // Its pictures would have another size on the device that the next test begins with.
    if (stage().getContentScaleFactor() != 1) pictures().dropAll();
    StageTest::TearDown();
    pictures().setStandIn(nullptr);
}
