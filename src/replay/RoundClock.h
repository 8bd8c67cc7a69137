#pragma once

/// Tells when it is time for the next round of a replay.
class RoundClock {
public:
    /// Of a round that both teams survive.
    static constexpr float kRound = 3.2f;

    void start(float seconds) {
        m_fLength = seconds;
        m_fPassed = 0;
        m_bRuns = true;
    }
    bool isPaused() const { return m_bIsPaused; }
    /// Whoever stops in the middle of a round has seen it when he goes on.
    void togglePause() {
        m_bIsPaused = !m_bIsPaused;
        m_fPassed = kRound;
    }
    /// Whether the round ends now.
    bool pass(float seconds) {
        if (m_bIsPaused || !m_bRuns) return false;
        m_fPassed += seconds;
        m_bRuns = m_fPassed < m_fLength;
        return !m_bRuns;
    }

private:
    float m_fLength = 0;
    float m_fPassed = 0;
    bool m_bRuns = false;
    bool m_bIsPaused = false;
};
