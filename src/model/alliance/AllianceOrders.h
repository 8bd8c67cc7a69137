#pragma once

#include "model/alliance/MyAlliance.h"

// What the player decides about alliances, and for his own. The functions hear how it went.

// Without an alliance.

/// Founding costs coins, or diamonds in their place.
inline constexpr int kFoundingCoins = 1000;
int getFoundingDiamonds();
void foundAlliance(const std::string& name, bool inDiamonds, const Callback<int>& answered);
/// Asks for membership. The function also hears whether he is a member now; otherwise the alliance answers later.
void applyToAlliance(int64_t allianceId, const Callback<int, bool>& answered);
/// Status of an answer that comes too late: the invitation or the request is gone.
inline constexpr int kRequestGone = 17005;
void answerInvitation(int64_t allianceId, const std::string& name, bool accepts, const Callback<int>& answered);

// As a member.

void quitMyAlliance(const Callback<int>& answered);
void answerMembershipRequest(int64_t roleId, bool accepts, const Callback<int>& answered);
void switchAutoAccept(bool on, const Callback<int>& answered);
/// One of the first level does, and can't be saved any more.
bool endsAtOnce(const Alliance& alliance);
/// Starts the end of the alliance, or stops it.
void disbandMyAlliance(bool starts, const Callback<int>& answered);
void writeBulletin(const std::string& text, const Callback<int>& answered);
/// Its funds pay for it.
void upgradeMyAlliance(const Callback<int>& answered);

void changeOfficeOf(int64_t roleId, bool isPromotion, const Callback<int>& answered);
void expelMember(int64_t roleId, const Callback<int>& answered);
void handOverTo(int64_t roleId, const Callback<int>& answered);
