#include "training/WarHints.h"

#include "training/WarGround.h"
#include "uikit/boxes/Toast.h"
#include "uikit/widgets/AnimCircleLayer.h"

void showWarHint() {
    showToast(getWarText(901));
}

Node* pointAt(Node& control) {
    return control.add(AnimCircleLayer::create(true, control.getContentSize()), {.at = control.at(0.5f, 0.5f)});
}
