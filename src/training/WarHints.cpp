/*
 * Shows the player a short translated hint as a toast.
 */
#include "training/WarHints.h"

#include "localdb/Texts.h"
#include "uikit/boxes/Toast.h"

void showWarHint() {
    showToast(TranslateUI(Text::FollowTheHand));
}
