#pragma once

#include "model/Change.h"
#include "model/alliance/Alliance.h"
#include "model/alliance/Offices.h"
#include "net/Notices.h"
#include "net/Request.h"

class Role;
class getAllianceInfo;

// The alliance that the player is in. The role has its id, its name and the player's office; the rest is its record.
// All of it changes only with what the server says of this alliance, never of another one, and each change posts
// "event_alliance_changed".

/// Null as long as it isn't loaded, and for a player without alliance. It stays the same object while he is a member.
Alliance* getMyAlliance();
/// See Office; unknown until the alliance is loaded.
int getMyOffice();
/// Whether the player's office lets him do something.
bool hasMyOffice(AllianceRight right);

/// Loads it anew. One that no longer exists ends the player's membership. The function hears how it went.
void loadMyAlliance(const Callback<int>& answered = {});
/// Asks for another one, that the player only looks at.
void loadVisitedAlliance(Object* screen, int64_t id, const Callback<const getAllianceInfo&>& answered,
                         const RequestOptions& options = {});

/// The same as requestChange, for what changes the alliance too: its funds, what the player may spend there, its level,
/// its members. Whatever apply does to the model, the open alliance screen loads the record anew, and so its numbers
/// are the server's after late answers, too.
template <class... Value, class Apply>
bool requestAllianceChange(MessageNameFor<Apply> message, const Operands& operands,
                           const Callback<int, Value...>& answered, Apply apply) {
    return requestChange(message, operands, answered, [run = readingEnvelope(std::move(apply))](const args& reply) {
        // What it brings comes after all this.
        post("event_refresh_alliance");
        return run(reply);
    });
}

/// The land that an alliance is lord of brings its members more of everything.
void followLandLords(Role& role);

/// How the player last came into an alliance, or out of one.
enum class AllianceTurn : uint8_t { None, Founded, Joined, Quit, Expelled, Disbanded, Dissolved };
AllianceTurn getAllianceTurn();
/// The one way into an alliance: the player has what it gives from now on.
void enterAlliance(int64_t id, const std::string& name, AllianceTurn how = AllianceTurn::Joined);
/// The one way out: nothing of what it gave is left.
void leaveAlliance(AllianceTurn how);
