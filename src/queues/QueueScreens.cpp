/*
 * Registers three layer classes under fixed names; code that opens a screen by name must use the
 * same spelling.
 */
#include "queues/QueueScreens.h"

#include "queues/AllianceHelpLayer.h"
#include "queues/EventCoolingLayer.h"
#include "queues/EventHintLayer.h"
#include "uikit/Screens.h"

void registerQueueScreens() {
    registerScreen<EventCoolingLayer>("EventCoolingLayer");
    registerScreen<EventHintLayer>("EventHintLayer");
    registerScreen<AllianceHelpLayer>("AllianceHelpLayer");
}
