/*
 * Registers the seminary's screen under the name "SeminaryMainLayer".
 */
#include "research/ResearchScreens.h"

#include "research/SeminaryMainLayer.h"
#include "uikit/Screens.h"

void registerResearchScreens() {
    registerScreen<SeminaryMainLayer>("SeminaryMainLayer");
}
