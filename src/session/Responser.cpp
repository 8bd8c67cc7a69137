/*
 * Hooks the session's subjects up when the object is constructed, and gives up wild land on
 * request.
 */
#include "session/Responser.h"

#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/world/WildLand.h"
#include "session/pushes/Subjects.h"
#include "session/results/Subjects.h"
#include "uikit/boxes/Toast.h"

Responser::Responser() {
    observeDiplomacy(this);
    observeBurning(this);
    observeCityMoves(this);
    observeMarches(this);
    observeMapResources(this);
    observeSoldiers(this);
    observeAlliance(this);
    observeAllianceHelp(this);
    observeFriends(this);
    observeMails(this);
    observeGifts(this);
    observePayments(this);
    observeMissions(this);
    observeEvents(this);
}

void Responser::reqAbandonWild(int wildId) {
    // Captures nothing, so a late answer finds no dangling reference. Any status but iSUCCESS goes
    // to alertRespInfo.
    const auto tell = [](int status) {
        status == iSUCCESS ? showToast(TranslateUI(Text::WildLandGivenUp)) : alertRespInfo(status);
    };
    abandonWild(wildId, {this, tell});
}
