#pragma once

#include "base/SessionSingleton.h"

class backGame;
class loginToCp;
class microSync;

/// Drives what happens because time has passed: it keeps the connection alive, lets records expire, and asks the server
/// for the result of each training, march and foreign action that has ended. After a lost connection it logs in again.
class AutoRequester final : public Object, public SessionSingleton<AutoRequester> {
public:
    /// The first check comes at once.
    AutoRequester();

    /// It rests from the loss of the connection until the next login.
    bool isChecking() const { return !m_bForbidChecking; }

    void reqBackGame();
    /// The grain and iron that the server reckons with.
    void reqBackMicroSync();

private:
    void check(float seconds);
    void keepAlive(float seconds);

    // Each asks for one result at most, of the first record that needs it.

    void checkTrainings(float seconds, int64_t now);
    void checkMarches(float seconds, int64_t now);
    void checkForeignActions(float seconds, int64_t now);

    void respBackGame(const backGame& result, int64_t asked);
    void respBackMicroSync(const microSync& result);

    void eventForbidChecking() { m_bForbidChecking = true; }
    void reqReLogin();
    void respReLogin(const loginToCp& login);

    /// Seconds that the program runs until the next sign of life.
    float m_fUntilBackGame = 0;
    bool m_bForbidChecking = false;
    /// The connection that the last re-login went out over.
    int m_iSeries = -1;
    /// The one that the player is logged in over. Nothing may be asked over the next one before he is.
    int m_iLoggedIn;
};
