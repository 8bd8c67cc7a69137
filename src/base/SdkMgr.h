#pragma once

#include <string>

/// The channel that a build is distributed through.
struct SpInfo {
    int paymentType = 0;
    std::string platformName;
    std::string spId;
    std::string spName;
    /// The game's own passport accounts are used.
    bool usePlatformBm = false;
};

enum class PassPortType { Bm = 0, GameCenter = 1, Fb = 2, Gp = 3 };
enum class GameAreaType { Cn = 0, Tw = 1, En = 2 };

/// Tells which accounts and payments the running build uses.
class SdkMgr {
public:
    /// Begins with the area's row for the game's own accounts.
    static SdkMgr& sharedInstance();
    static GameAreaType getGameArea();

    /// Takes the channel of an area's accounts; the others have none and change nothing.
    void updateSpInfo(PassPortType passport, GameAreaType area);
    void setSpInfo(const SpInfo& info) { m_oInfo = info; }

    bool getUsePlatformBm() const { return m_oInfo.usePlatformBm; }
    void setUsePlatformBm(bool use) { m_oInfo.usePlatformBm = use; }
    int getPaymentType() const { return m_oInfo.paymentType; }
    const std::string& getPlatformName() const { return m_oInfo.platformName; }
    const std::string& getSpId() const { return m_oInfo.spId; }
    const std::string& getSpName() const { return m_oInfo.spName; }

private:
    SpInfo m_oInfo;
};

/// Writes this build's channel over whatever the table gave.
void jntSetupSdkMgr();
