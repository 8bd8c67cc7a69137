#pragma once

#include <string>

#include "base/BMLog.h"
#include "base/Lifetime.h"
#include "engine/controls/Menu.h"
#include "engine/io/Files.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Layer.h"
#include "localdb/DBConnector.h"
#include "localdb/TextConfig.h"
#include "model/social/MessageCentre.h"
#include "robot/Robot.h"
#include "sandbox/painter/Painter.h"
#include "tests/Places.h"
#include "tests/engine/StageTest.h"
#include "uikit/BMLayout.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/Toast.h"

/// A screen with a place for boxes and toasts, the packaged texts, painted pictures and an empty database. It writes
/// down what was called.
class PopupTest : public StageTest {
protected:
    void SetUp() override {
        StageTest::SetUp();
        BMLog::setConsole([this](const std::string& line) { m_oStrLog += line + "\n"; });
        pictures().setStandIn(&m_oPainter);
        files().setPackageRoot(sourceFile("sandbox/texts/"));
        files().setSearchPaths({""});
        ASSERT_TRUE(database().open(":memory:", ""));
        start({768, 1024});
    }
    void TearDown() override {
        endSession();
        StageTest::TearDown();
        database().close();
        pictures().dropAll();
        pictures().setStandIn(nullptr);
        BMLog::setConsole(nullptr);
    }

    /// Begins anew on a device with this frame.
    void start(Size frame) {
        stage().setFrameSize(frame);
        std::vector<std::string> paths;
        BMLayout::initialize(paths);
        const auto scene = Scene::create();
        m_pRoot = scene->add(Layer::create());
        m_pPopup = addPopupLayer(m_pRoot);
        stage().replaceScene(scene);
        stage().step(0);
    }

    /// A handler that writes down its name.
    auto says(const std::string& name) {
        return [this, name] { m_oStrCalled += name + " "; };
    }
    std::string takeCalled() { return std::exchange(m_oStrCalled, {}); }

    /// A button of the screen beneath. It comes before all others when a touch is asked for, unless told otherwise.
    MenuItem* addButton(Point place, int priority = -20'000) {
        const auto look = Node::create();
        look->setContentSize({60, 60});
        return m_pRoot->add(Menu::create({.priority = priority}))
            ->add(MenuItem::create({.normal = look}, {m_pRoot, says("screen")}), {.at = place});
    }

    Node* m_pRoot = nullptr;
    Node* m_pPopup = nullptr;
    std::string m_oStrLog;
    std::string m_oStrCalled;
    Painter m_oPainter;
    Robot m_oRobot;
};
