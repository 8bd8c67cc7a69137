#pragma once

#include <cstdint>

#include "engine/core/Callback.h"

/// The player's request still waits for its answer.
inline constexpr int kAskedAlready = 14004;
/// Whoever wanted to be his friend doesn't any more.
inline constexpr int kRequestIsGone = 14004;

/// The player wants somebody as a friend.
void askForFriendship(int64_t roleId, const Callback<int>& answered);
/// Somebody wants to be the player's friend, who accepts or refuses. The request is settled also when it is gone.
void answerFriendRequest(int64_t roleId, bool accepts, const Callback<int>& answered);
