/*
 * Makes the lessons' page known to the screens by name.
 */
#include "training/TrainingScreens.h"

#include "training/GridFiveLayer.h"
#include "uikit/Screens.h"

void registerWarTrainingScreens() {
    registerScreen<GridFiveLayer>("GridFiveLayer");
}
