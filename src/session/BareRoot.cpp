#include "session/BareRoot.h"

#include "uikit/ScreenSlides.h"

bool BareRoot::init() {
    constexpr int iTAG_LAYER_INNER_CITY = 100'000'000;
    constexpr int kPopupZOrder = 99;
    if (!Layer::init()) return false;
    setTag(iTAG_LAYER_INNER_CITY);
    add(Layer::create(), {.z = kPopupZOrder, .tag = iTAG_POPUP_LAYER});
    return true;
}
