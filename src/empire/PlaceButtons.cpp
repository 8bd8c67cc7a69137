/*
 * Puts the two buttons for a held place at the foot of its row. Giving up runs in a chain: the
 * question comes first, then the request, then a toast or the server's error.
 */
#include "empire/PlaceButtons.h"

#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/world/Neighbours.h"
#include "net/Request.h"
#include "uikit/Roots.h"
#include "uikit/boxes/Toast.h"
#include "uikit/maps/Leaving.h"
#include "uikit/widgets/Buttons.h"

void addPlaceButtons(Node* page, Node* foot, int nodeId, Text question) {
    const auto tell = [](int status) {
        status == iSUCCESS ? showToast(TranslateUI(Text::PlaceGivenUp)) : alertRespInfo(status);
    };
    // Callbacks are bound to the page, not the foot, because the page lives longer.
    const auto giveUp = [=] { abandonPlace(nodeId, {page, tell}); };
    const auto askFirst = [=] { askToGiveUp(nodeId, {page, giveUp}, TranslateUI(question)); };
    const auto locate = [=] {
        // Where the map was there already it lies behind the page.
        if (showNode(nodeId)) uncoverRoot(page);
    };
    uiAddButton(foot, TranslateUI(Text::LocateHeld), 0.14f, 0.5f, {page, locate});
    uiAddButton(foot, TranslateUI(Text::GiveUpHeld), 0.35f, 0.5f, {page, askFirst}, ButtonSize::S, ButtonRank::Grave);
}
