#pragma once

#include <functional>

// What belongs to a session, or to the player's account, ends with it by itself: nothing of one player is left for the
// next. See also SessionSingleton.

/// Runs once, at the end of the session. What asked last ends first.
void atSessionEnd(std::function<void()> end);

/// Ends the session: first its parts, then its values begin anew.
void endSession();
/// The player leaves the account: its values begin anew.
void endAccount();

enum class Lifetime { Session, Account };
void beginAnewAfter(Lifetime lifetime, std::function<void()> begin);

/// A value that is at its start again in each session:
///
///     inline static int& sm_iLandType = ofSession(-1);
template <class T>
T& ofSession(T start = {}) {
    T* value = new T(start);
    beginAnewAfter(Lifetime::Session, [value, start] { *value = start; });
    return *value;
}

/// The same for what stays while the player goes from server to server with one account.
template <class T>
T& ofAccount(T start = {}) {
    T* value = new T(start);
    beginAnewAfter(Lifetime::Account, [value, start] { *value = start; });
    return *value;
}
