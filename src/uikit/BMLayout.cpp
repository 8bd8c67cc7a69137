/*
 * Picks one of three fixed layouts by the window's height divided by its width, and sets up the
 * stage for it. initialize() has to run before the sizes and factors are used: until then the
 * factor is 0, and toUnits() divides by it.
 */
#include "uikit/BMLayout.h"

#include "base/BMLog.h"
#include "engine/scene/Stage.h"

BMLayout::DeviceType BMLayout::sm_eDeviceType = BMLayout::None;
Size BMLayout::sm_oSize;
float BMLayout::sm_fFactor = 0;

struct BMLayout::Profile {
    /// Frames that are higher than so many times their width.
    float above;
    DeviceType type;
    Size size;
    const char* folder;
    const char* name;
};

const BMLayout::Profile& BMLayout::choose(float ratio) {
    static constexpr Profile kProfiles[] = {{1.635f, Iphone5, {640, 1136}, "iphone5", "iPhone5"},
                                            {1.415f, Iphone4, {640, 960}, "iphone4", "iPhone4"}};
    static constexpr Profile kWidest{0, Ipad, {768, 1024}, "", "iPad"};
    // The highest bound must come first, as the first match wins. 1136 / 640 = 1.775 takes the
    // first profile, 960 / 640 = 1.5 the second, and 1024 / 768 = 1.33 neither, which leaves the
    // widest.
    for (const Profile& profile : kProfiles) {
        if (ratio > profile.above) return profile;
    }
    return kWidest;
}

void BMLayout::initialize(std::vector<std::string>& searchPaths) {
    const Size frame = stage().frameSize();
    LOG_DEBUG("The window is %.0f high and %.0f wide", frame.height, frame.width);
    if (frame.height < 800 || frame.width < 480) LOG_ERROR("The window is too small");
    const float ratio = frame.height / frame.width;
    LOG_DEBUG("height = %.2f, width = %.2f, ratio = %.2f", frame.height, frame.width, ratio);

    const Profile& profile = choose(ratio);
    LOG_DEBUG("Target: %s", profile.name);
    if (*profile.folder != '\0') searchPaths.emplace_back(profile.folder);
    stage().setDesignSize(profile.size);
    // Pictures are measured for a width of 768, so a screen 640 wide gets 768 / 640 = 1.2 pixels
    // for each unit.
    stage().setContentScaleFactor(768 / profile.size.width);

    sm_eDeviceType = profile.type;
    sm_oSize = stage().size();
    sm_fFactor = stage().getContentScaleFactor();
}
