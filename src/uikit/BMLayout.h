#pragma once

#include <string>
#include <vector>

#include "engine/core/Geometry.h"

/// A number to multiply with. Nothing is divided by it: pictures and fonts do that themselves.
struct LayoutFactor {
    float value;
};

/// Which of three fixed screens the interface is laid out for, chosen once at launch. Screens place their nodes by
/// fractions of its size, and give font sizes as they are on the widest one.
class BMLayout {
public:
    /// Chooses by the shape of the frame, and appends the folder of the pictures that the chosen screen has of its own.
    static void initialize(std::vector<std::string>& searchPaths);

    /// In units; 0 x 0 before the choice.
    static const Size& size() { return sm_oSize; }
    /// Pixels of a picture for each unit.
    static LayoutFactor factor() { return {sm_fFactor}; }
    /// The units of a length that goes with the pictures: how far a list is pulled, what lies between two icons.
    static float toUnits(float pixels) { return pixels / sm_fFactor; }

    /// What differs between the screens, in the order 640 x 960, 640 x 1136 and 768 x 1024.
    template <class T>
    static const T& choose(const T& iphone4, const T& iphone5, const T& ipad) {
        return BMLayout::ipad() ? ipad : BMLayout::iphone5() ? iphone5 : iphone4;
    }

    /// 768 x 1024.
    static bool ipad() { return sm_eDeviceType == Ipad; }
    /// 640 x 960.
    static bool iphone4() { return sm_eDeviceType == Iphone4; }
    /// 640 x 1136.
    static bool iphone5() { return sm_eDeviceType == Iphone5; }

private:
    enum DeviceType { Iphone4 = 0, Iphone5 = 1, Ipad = 2, None = 3 };
    struct Profile;
    static const Profile& choose(float ratio);

    static DeviceType sm_eDeviceType;
    static Size sm_oSize;
    static float sm_fFactor;
};
