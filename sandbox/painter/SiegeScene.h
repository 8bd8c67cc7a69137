#pragma once

class Brush;

/// Where troops meet before a castle, and the siege in the story before the game: how the Dawn Tower falls.
namespace siege {

/// The land before the tower at dusk, 768 by 1024: the besiegers' camp lies on the right.
void field(Brush& brush);
/// Who stands before it and looks on, as large.
void nearest(Brush& brush);
/// What stands of the tower when it has been hit, and what breaks off it. Both are as large, so that they fit together.
void towersFoot(Brush& brush);
void towersTop(Brush& brush);
/// Open country in the morning, as large: room for a castle, and for two troops before it.
void meadow(Brush& brush);

}  // namespace siege
