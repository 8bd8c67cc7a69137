#pragma once

/// How long ago something was. All that the guide waits for goes by one clock: the seconds that have passed since he
/// came to this map.
class Since {
public:
    explicit Since(const double& now, double ago = 0) : m_rNow(now), m_dBegan(now - ago) {}
    void restart() { m_dBegan = m_rNow; }
    double seconds() const { return m_rNow - m_dBegan; }

private:
    const double& m_rNow;
    double m_dBegan;
};
