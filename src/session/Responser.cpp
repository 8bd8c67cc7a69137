#include "session/Responser.h"

#include "session/pushes/Subjects.h"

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
