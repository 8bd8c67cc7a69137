#pragma once

#include <optional>
#include <string_view>

#include "sandbox/painter/Brush.h"

/// What a name tells of how its picture is shown. What is shown, its row of the table tells.
struct PictureName {
    explicit PictureName(std::string_view name);

    /// Without its folders and what tells the kind of file.
    std::string_view stem;
    /// The last number in that, 0 without one.
    int number;
    /// "works/2/inner_hall_3.png" is "inner_hall_3.png" before it is finished.
    Brush::Works works;
    /// "level/inner_hall_3.png" is "inner_hall_3.png" as one sees it who stands before it. So are castles and villages
    /// of the maps where such a picture has a folder.
    bool isSeenFromGround;
    /// "vista/outer_farm_3.png" leaves what turns to whoever shows the picture.
    bool leavesSails;
    /// "ground/road~2.png" shows the player's own people in the colours of the third house.
    std::optional<int> house;
    /// "inner_hall_3~winter.png" is "inner_hall_3.png" in the snow.
    bool isWinter;
};

/// The last number in a text, 0 without one.
int lastNumber(std::string_view text);
