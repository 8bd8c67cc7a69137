#pragma once

class Brush;

namespace siege {

/// Snow on the evening after the battle, 768 by 1024: from the burning tower on the horizon to a village with lit
/// windows. Those who got away walk between them. The lower fifth is for words.
void wayHome(Brush& brush);

}  // namespace siege
