#pragma once

class Node;

/// One of the first missions about heroes is done: shows the player the button that leads back to its reward.
void pointBackAfterLesson(Node& back);
