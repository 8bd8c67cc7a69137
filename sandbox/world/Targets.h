#pragma once

class World;
struct Lord;

/// Whether one of the activity's targets is reached, and waits to be claimed.
bool isTargetReady(const World& world, const Lord& lord, int activityId);
