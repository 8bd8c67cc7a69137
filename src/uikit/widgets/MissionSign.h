#pragma once

#include "uikit/widgets/GuideSigns.h"

/// Whether the main line's mission is this one, and still to be fulfilled.
bool isMissionOpen(int mission);

/// Points at a control while that is so. A control has one such sign.
void pointForMission(Node& control, int mission, FingerSide side = FingerSide::UpperRight);
/// The same once it is fulfilled, and until the next one begins: at the way out of a screen, for example.
void pointAfterMission(Node& control, int mission, FingerSide side = FingerSide::LowerLeft);
void stopPointing(Node& control);
