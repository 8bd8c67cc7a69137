#pragma once

/// Each piece runs only once, to see that it still works: how long it takes doesn't count.
inline bool isTrial = false;
