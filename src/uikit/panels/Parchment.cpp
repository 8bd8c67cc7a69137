#include "uikit/panels/Parchment.h"

Ref<NineSlice> createParchment(Size size) {
    constexpr float kEdge = 20;
    return NineSlice::create("SecondUIBG/youjianwenzishurudi.png", size, Insets::all(kEdge));
}
