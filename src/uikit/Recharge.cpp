#include "uikit/Recharge.h"

#include "uikit/Screens.h"

Node* openRecharge(const Callback<>& returned) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return nullptr;
    return openScreen("RechargeLayer", {.in = popup, .slide = ExitDirection::Down, .closed = returned});
}
