#pragma once

class Node;

/// A mission of the main line that leads to a button.
struct GuidedButton {
    int mission;
    int button;
};

/// Points at a control while this is the current mission, until it is fulfilled. Of several calls the last one counts.
void pointForMission(Node& control, int mission);
