#pragma once

#include <gtest/gtest.h>

#include "base/Format.h"
#include "localdb/TranslateTables.h"
#include "robot/Robot.h"
#include "uikit/Screens.h"

// The devices and languages in which each screen has to look right.

void useDevice(Size pixels);
/// The texts of the interface and of the tables, as far as there are phrases for them.
void speak(Language language);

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
