#pragma once

#include "sandbox/painter/buildings/DioramaParts.h"

/// Where country people live and work, far from any castle: pictures of 100 by 100 units, or twice as wide.
namespace land::farmstead {

/// What the land gives them to build with, and what grows around it.
struct Style {
    uint32_t snow = 0;
    diorama::Matter roofs[2];
    diorama::Matter leaves;
    diorama::Matter crop;
};

/// A house with its barn, whose fire is lit.
void farm(Brush& brush, const Style& style);
void cattle(Brush& brush, const Style& style);
void flock(Brush& brush, const Style& style);
void orchard(Brush& brush, const Style& style);
/// A barn among its neighbours, with their corn around it. Twice as wide.
void hamlet(Brush& brush, const Style& style);

}  // namespace land::farmstead
