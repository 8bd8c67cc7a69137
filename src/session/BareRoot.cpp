/*
 * Poses under the inner city's tag and registers for popups.
 */
#include "session/BareRoot.h"

#include "uikit/ScreenSlides.h"

bool BareRoot::init() {
    if (!Layer::init()) return false;
    setTag(iTAG_LAYER_INNER_CITY);
    addPopupLayer(this);
    return true;
}
