#include "empire/EmpireScreens.h"

#include "empire/OvMainLayer.h"
#include "uikit/Screens.h"

void registerEmpireScreens() {
    // Opens on its first page when none is named.
    registerScreen("OvMainLayer", [](const Ref<Object>& data) {
        const int* page = unbox<int>(data.get());
        return Ref<Layer>(OvMainLayer::create(page != nullptr ? *page : 1));
    });
}
