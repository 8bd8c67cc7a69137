#pragma once

#include <span>

class Brush;

/// What stands at the gates of a chapter, as their names tell: in 100 by 100 units, on the lower edge.
namespace stops {

using Thing = void (*)(Brush&);

/// In the order of the gates; the last one is the home of their master.
std::span<const Thing> list(int chapter);

std::span<const Thing> listForest();
std::span<const Thing> listMarsh();
std::span<const Thing> listPass();
std::span<const Thing> listBurntFields();
std::span<const Thing> listAbbey();
std::span<const Thing> listCoast();
std::span<const Thing> listDesert();
std::span<const Thing> listTunnels();
std::span<const Thing> listStair();
std::span<const Thing> listCapital();

}  // namespace stops
