#pragma once

/// Makes the panels of the queues, and the screen where allies help, known by their names.
void registerQueueScreens();
