#pragma once

class Node;

/// Shows the nearest boss on the region map, or tells how long it will be until one comes. The node asks the server.
void goToBoss(Node* asker);
