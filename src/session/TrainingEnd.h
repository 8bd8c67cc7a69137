#pragma once

class produceEnd;

/// What the server says of a training whose time has passed: its soldiers join the ungrouped ones, it takes longer, or
/// it is gone.
void endTraining(const produceEnd& result);
