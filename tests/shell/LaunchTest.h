/*
 * Builds a small installation in a temporary folder and launches the real AppLauncher on it,
 * without a window. SetUp lays out the package, the data folder and a basic configuration; a test
 * may change that with configure and then calls start, which first stops the launch before it. The
 * files outlast a restart and are removed in TearDown, while the stage, the pictures, the database
 * and the host are set up anew.
 */
#pragma once

#include <gtest/gtest.h>

#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "localdb/DBConnector.h"
#include "robot/Robot.h"
#include "sandbox/painter/KeepingPainter.h"
#include "shell/AppLauncher.h"
#include "tests/Places.h"

/// A device with the packaged client and a data folder of its own, started as often as a test likes.
class LaunchTest : public testing::Test {
protected:
    /// Remembers what it was asked.
    class Device : public Host {
    public:
        explicit Device(std::string storage) : m_oStrStorage(std::move(storage)) {}
        std::string getAppExternalStorageDir() override { return m_oStrStorage; }
        std::string getSharedPath() override { return "/shared"; }
        void showUserLoginView() override { ++sm_iLoginViews; }
        // Static, because each start installs another Device and the count has to go on across
        // them.
        static inline int sm_iLoginViews = 0;

    private:
        std::string m_oStrStorage;
    };

    void SetUp() override {
        m_oFolder = std::filesystem::temp_directory_path() / ("launch" + std::to_string(::getpid()));
        std::filesystem::remove_all(m_oFolder);
        std::filesystem::create_directories(m_oFolder / "package/ipad");
        std::filesystem::create_directories(m_oFolder / "data");
        for (const char* part : {"audio", "data", "text_config", "TimeStamp.txt"}) {
            // Links spare copying the packaged data, and removing the folder later deletes only
            // the links. The "ipad" folder is a real one, since configure writes into it.
            std::filesystem::create_symlink(packagedFile(part), m_oFolder / "package" / part);
        }
        configure("");
        BMLog::setConsole([this](const std::string& line) { m_oStrLog += line + "\n"; });
        pictures().setStandIn(&m_oPainter);
        Device::sm_iLoginViews = 0;
    }
    void TearDown() override {
        // Comes first, while everything the launcher may use still exists. The painter and the
        // console callback point into this fixture, so they are taken back before it goes.
        stop();
        pictures().setStandIn(nullptr);
        setHost(nullptr);
        BMLog::setWritePath("");
        BMLog::setConsole(nullptr);
        std::filesystem::remove_all(m_oFolder);
    }

    std::string path(const std::string& name) const { return (m_oFolder / name).string(); }
    // Writes the whole file anew, so settings from an earlier call are lost. They take effect with
    // the next start, which loads them.
    void configure(const std::string& more) const {
        const std::string text = "<language>EN</language><sqliteEncrypt>true</sqliteEncrypt>" + more;
        ASSERT_TRUE(
            files().write(path("package/ipad/config.ini"), "[no_encrypt]<BaseConfig>" + text + "</BaseConfig>"));
    }

    void start(Size frame = {768, 1024}) {
        stop();
        files().setPackageRoot(path("package"));
        // Drops the folders that a former launch added, so that each launch builds its list from
        // the same beginning.
        files().setSearchPaths({""});
        files().setWritablePath(path("data"));
        setHost(std::make_unique<Device>(path("data")));
        // Needs the package root and the search paths from above to find the configuration, and
        // has to be done before the launcher reads it.
        GameConfigs::shareConfigs().load("ipad");
        stage().open({.frame = frame, .offscreen = true});
        m_pLauncher = std::make_unique<AppLauncher>();
        m_pLauncher->applicationDidFinishLaunching();
        // Runs one frame without letting time pass, so that the first screen can be looked at
        // right after start.
        stage().step(0);
    }
    // Also runs before the very first start, when there is no launcher yet. The launcher goes
    // before the stage, the pictures and the database are closed under it.
    void stop() {
        stage().setPauseHandler(nullptr);
        m_pLauncher = nullptr;
        stage().close();
        pictures().dropAll();
        database().close();
    }

    std::filesystem::path m_oFolder;
    std::string m_oStrLog;
    KeepingPainter m_oPainter{keptPictures()};
    std::unique_ptr<AppLauncher> m_pLauncher;
    Robot m_oRobot;
};
