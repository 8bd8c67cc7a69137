#pragma once

#include <cstdint>

class Node;

/// How a letter comes to the player.
enum class Arrival : uint8_t {
    /// A dagger nails it to the picture.
    Nailed,
    /// Under a silver lid.
    Served,
    /// Somebody throws it while he rides by.
    Thrown,
    /// Along a table, like a mug.
    Slid,
    OnPillow,
    OnBoulder
};

/// After so many seconds it lies there and can be read.
constexpr float kLetterLies = 1;
/// The sheet lies in its place already, in a group that has just begun to show.
void letArrive(Node& group, Node& sheet, Arrival arrival);
