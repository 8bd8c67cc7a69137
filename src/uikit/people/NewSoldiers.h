#pragma once

/// They have come home, and hold the gate until somebody leads them. The player says who: once, as soon as no page is
/// open and all his troops are back.
void welcomeSoldiers(int soldierType, int count);
