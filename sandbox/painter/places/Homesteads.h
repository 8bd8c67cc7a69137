#pragma once

#include <functional>
#include <string_view>

class Brush;

/// Where the player's buildings stand: each kind in a land, a weather and an hour of its own. Scenes as `backdrop` has
/// them.
namespace homestead {

/// By the name of the kind, which may go on with its stage.
void land(Brush& brush, std::string_view kind);
/// With something that stands there.
void settle(Brush& brush, std::string_view kind, const std::function<void(Brush&)>& building);
/// With the building, and those who work there or serve a house.
void paint(Brush& brush, std::string_view kind, const std::function<void(Brush&)>& building, int house);

}  // namespace homestead
