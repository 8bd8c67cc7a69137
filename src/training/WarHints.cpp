#include "training/WarHints.h"

#include "training/WarGround.h"
#include "uikit/boxes/Toast.h"

void showWarHint() {
    showToast(getWarText(901));
}
