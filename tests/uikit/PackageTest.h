#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "base/GameConfigs.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "localdb/DBConnector.h"
#include "localdb/VarMgr.h"
#include "model/config/CfgObjCache.h"
#include "robot/Robot.h"
#include "sandbox/painter/Painter.h"
#include "tests/Places.h"
#include "tests/engine/StageTest.h"
#include "uikit/BMLayout.h"

/// A screen of the widest device with the tables, texts and pictures of the demo.
class PackageTest : public StageTest {
protected:
    static void SetUpTestSuite() {
        // The process number keeps test runs that go on at the same time out of each other's
        // folder.
        sm_oFolder = std::filesystem::temp_directory_path() / ("panels" + std::to_string(::getpid()));
        files().setPackageRoot(packagedFile());
        files().setSearchPaths({""});
        files().setWritablePath(sm_oFolder.string());
        GameConfigs::shareConfigs().load("ipad");
        ASSERT_EQ(database().initAndOpenDB(), 1);
        VarMgr::cache();
        CfgObjCache::sharedInstance().RefreshCache();
    }
    static void TearDownTestSuite() {
        // The database closes before its folder is removed.
        database().close();
        std::filesystem::remove_all(sm_oFolder);
        GameConfigs::shareConfigs().setToArea(0);
    }

    void SetUp() override {
        StageTest::SetUp();
        pictures().setStandIn(&m_oPainter);
        std::vector<std::string> paths;
        BMLayout::initialize(paths);
    }
    void TearDown() override {
        StageTest::TearDown();
        pictures().setStandIn(nullptr);
        pictures().dropAll();
    }

    static inline std::filesystem::path sm_oFolder;
    Painter m_oPainter;
    Robot m_oRobot;
};
