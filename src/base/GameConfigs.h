#pragma once

#include <string>

/// What the build is told by its config.ini: read once, served for the life of the process.
class GameConfigs {
public:
    /// Read on first use.
    static GameConfigs& shareConfigs();
    /// Reads the file again from this resource root.
    void load(const std::string& resourceRoot);

    const std::string& getGameVersion() const { return m_oStrGameVersion; }
    const std::string& getAppId() const { return m_oStrAppId; }
    int getPayID() const { return m_iPayId; }
    bool getIsSqliteEncrypt() const { return m_bSqliteEncrypt; }
    bool getIsOpenLog() const { return m_bOpenLog; }
    bool getIsNeedDownRes() const { return m_bNeedDownRes; }
    /// 0 Chinese, 1 English, 2 traditional Chinese.
    int getToArea() const { return m_iToArea; }
    /// Whose words are long and kept whole.
    bool isEnglish() const { return m_iToArea == 1; }
    void setToArea(int area) { m_iToArea = area; }
    int getPlatform() const { return m_iPlatform; }
    const std::string& getAddrOutNet() const { return m_oStrAddrOutNet; }
    const std::string& getDownResDataURL() const { return m_oStrDownResDataUrl; }
    const std::string& getDownResVerURL() const { return m_oStrDownResVerUrl; }
    int getServerShowFlag() const { return m_iServerShowFlag; }
    const std::string& getResRootPath() const { return m_oStrResRootPath; }

    // Addresses that the server list tells.
    static std::string sm_ScoreUrl;
    static std::string sm_UpdateUrl;
    static std::string sm_ComunityUrl;
    static std::string sm_FansUrl;

private:
    std::string m_oStrGameVersion = "1.2.7";
    std::string m_oStrAppId = "01";
    int m_iPayId = 510;
    bool m_bSqliteEncrypt = false;
    bool m_bOpenLog = true;
    bool m_bNeedDownRes = false;
    int m_iToArea = 0;
    int m_iPlatform = 1;
    std::string m_oStrAddrOutNet = "127.0.0.1:8600";
    std::string m_oStrDownResDataUrl;
    std::string m_oStrDownResVerUrl;
    int m_iServerShowFlag = 0;
    std::string m_oStrResRootPath = "ipad";
};
