#pragma once

#include <cstdint>
#include <string>

#include "engine/core/Callback.h"

// What members of an alliance do for one another.

// The player's building queues, numbered from 1.

/// Whether the alliance can do something for a queue, and wasn't asked yet.
bool isHelpable(int queue);
/// Whether the player may ask for it as well: he has an alliance, and hasn't asked too often today.
bool mayAskForHelp(int queue);
void askForHelp(int queue, const Callback<int>& answered = {});

/// A member's building queue that the others may shorten.
struct CoolingHelpRequest {
    /// 0 for one that the player has just made.
    int64_t queueId = 0;
    int64_t requesterId = 0;
    std::string requesterName;
    /// When the queue ends, in server milliseconds.
    int64_t coolingOverTime = 0;
    /// He has just been helped, and says thanks.
    bool isThanking = false;
};
void helpMember(const CoolingHelpRequest& request, const Callback<int>& answered);
void helpAllMembers(const Callback<int>& answered);
/// How many queues of others wait for help.
void setHelpCount(int count);

/// A member who needs resources.
struct ResourceHelpRequest {
    int64_t requestId = 0;
    int64_t requesterId = 0;
    std::string requesterName;
    int grainSum = 0;
    int ironSum = 0;
    /// Server milliseconds.
    int64_t requestTime = 0;
};
void askForResources(int grain, int iron, const Callback<int>& answered);
/// Sends all that was asked for.
void sendResources(const ResourceHelpRequest& request, const Callback<int>& answered);
void cancelRequest(const ResourceHelpRequest& request, const Callback<int>& answered);
