#include "tests/PackageTest.h"

#include <string>
#include <vector>

#include "base/GameConfigs.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "localdb/DBConnector.h"
#include "localdb/NodeMgr.h"
#include "localdb/VarMgr.h"
#include "tests/KeepingPainter.h"
#include "uikit/BMLayout.h"

namespace {

/// The database of the package without its cipher, whose key takes long to make: once for all tests of a program.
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

}  // namespace

StandInPainter& PackageTest::getPainter() {
    static KeepingPainter painter;
    return painter;
}

void PackageTest::SetUpTestSuite() {
    sm_oFolder = std::filesystem::temp_directory_path() / ("panels" + std::to_string(::getpid()));
    files().setPackageRoot(packagedFile());
    files().setSearchPaths({""});
    files().setWritablePath(sm_oFolder.string());
    GameConfigs::shareConfigs().load("ipad");
    static const std::string plain = decipherDatabase();
    ASSERT_TRUE(files().write(DBConnector::getPath(), plain));
    database().setPassphrase("");
    ASSERT_TRUE(database().openDB());
    EXPECT_EQ(database().execute("PRAGMA synchronous=OFF;"), 0) << "nobody reads it after a power cut";
    VarMgr::cache();
    NodeMgr::sharedInstance().load();
    database().beginEdition();
}

void PackageTest::TearDownTestSuite() {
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
    StageTest::TearDown();
    pictures().setStandIn(nullptr);
    pictures().dropAll();
}
