#pragma once

class Brush;

namespace scenery {

/// The land between the Dawn Tower and the long wall, in the early morning: the sun lies where the fight is.
void towerLand(Brush& brush);

}  // namespace scenery
