#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "base/GameConfigs.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "localdb/DBConnector.h"
#include "localdb/TextConfig.h"
#include "localdb/VarMgr.h"
#include "robot/Robot.h"
#include "tests/Places.h"
#include "tests/engine/StageTest.h"
#include "uikit/BMLayout.h"

/// A screen of the widest device with the tables, texts and pictures of the demo.
class PackageTest : public StageTest {
protected:
    static void SetUpTestSuite();
    static void TearDownTestSuite();
    void SetUp() override;
    void TearDown() override;

    /// What paints the pictures.
    static StandInPainter& getPainter();

    static inline std::filesystem::path sm_oFolder;
    Robot m_oRobot;
};
