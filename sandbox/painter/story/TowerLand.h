#pragma once

class Brush;

namespace scenery {

/// The land between the Dawn Tower and the long wall, at dusk: light falls only where the fight is.
void towerLand(Brush& brush);

}  // namespace scenery
