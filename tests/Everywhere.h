#pragma once

#include <gtest/gtest.h>

#include <optional>
#include <string>
#include <vector>

#include "base/Format.h"
#include "engine/scene/Stage.h"
#include "localdb/TranslateTables.h"
#include "robot/Robot.h"
#include "uikit/Screens.h"

// The devices and languages in which each screen has to look right.

void useDevice(Size pixels);
/// The texts of the interface and of the tables, as far as there are phrases for them.
void speak(Language language);

/// Who looks at a screen: on which device, in which language.
struct Reader {
    Size device;
    Language language;
    /// Names its pictures.
    std::string name;
};
/// English on each device, and the other languages on the narrowest one. With the environment variable LAYOUTS=all each
/// language on each device.
std::vector<Reader> getReaders();

/// Calls a function that opens the screen, looks at it and gives it back, as each of these readers sees it. The robot
/// looks for faults in its layout, but for those that are meant. The environment variable PICTURES names a folder for
/// what can be seen there.
template <class Look>
void everywhere(const Robot& robot, const std::string& screen, const Look& look, const LayoutOptions& meant = {}) {
    constexpr float kDarkened = 0.25f;
    const char* folder = std::getenv("PICTURES");
    std::optional<Language> spoken;
    for (const Reader& reader : getReaders()) {
        const std::string name = screen + "-" + reader.name;
        SCOPED_TRACE(name);
        if (spoken != reader.language) speak(reader.language);
        spoken = reader.language;
        useDevice(reader.device);
        // It may close by itself meanwhile.
        const Ref<Node> shown(look());
        if (folder != nullptr) {
            // What lies below a window darkens meanwhile.
            stage().step(kDarkened);
            robot.save(std::string(folder) + "/" + name + ".png");
        }
        EXPECT_EQ(robot.findFaults(meant), "");
        closeScreen(shown.get());
    }
}
