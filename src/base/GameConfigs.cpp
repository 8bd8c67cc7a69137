/*
 * Holds the settings that are read from config.ini. The file is decoded by GetInitConfig, its
 * BaseConfig element is taken out, and each key is then looked up inside that element. The first
 * call of shareConfigs makes the one instance and loads it. The static addresses belong to no
 * instance, so loading leaves them alone.
 */
#include "base/GameConfigs.h"

#include <initializer_list>
#include <utility>

#include "base/BMLog.h"
#include "base/GetInitConfig.h"
#include "base/Host.h"
#include "base/NumberText.h"
#include "engine/io/Files.h"

std::string GameConfigs::sm_ScoreUrl;
std::string GameConfigs::sm_UpdateUrl;
std::string GameConfigs::sm_ComunityUrl;
std::string GameConfigs::sm_FansUrl;

namespace {

/// The channel whose builds have an account server of their own.
constexpr std::string_view kChannelWithOwnAddress = "halvorn";

int choose(std::string_view value, std::initializer_list<std::pair<std::string_view, int>> choices, int fallback) {
    for (const auto& [name, number] : choices) {
        if (value == name) return number;
    }
    return fallback;
}

}  // namespace

GameConfigs& GameConfigs::shareConfigs() {
    // Never freed, so that it can still be read while static objects are destroyed at exit.
    static GameConfigs* configs = [] {
        auto* made = new GameConfigs;
        made->load(made->m_oStrResRootPath);
        return made;
    }();
    return *configs;
}

void GameConfigs::load(const std::string& resourceRoot) {
    *this = GameConfigs();
    m_oStrResRootPath = resourceRoot;
    LOG_DEBUG("GameConfigs write path:%s", files().getWritablePath());
    LOG_DEBUG("GameConfigs root path:%s", m_oStrResRootPath);

    const GetInitConfig file(m_oStrResRootPath + "/config.ini");
    const std::string base = GetInitConfig::getValueByKey(file.getConfigText(), "BaseConfig");
    const auto value = [&base](std::string_view key) { return GetInitConfig::getValueByKey(base, key); };

    m_oStrGameVersion = value("version");
    m_oStrAddrOutNet = value("addrOutNet");
    const std::string ownAddress = value("addrOrvix");
    if (const std::string flag = value("serverShow"); !flag.empty()) m_iServerShowFlag = string2int(flag);
    m_oStrDownResDataUrl = value("dResDataPath");
    m_oStrDownResVerUrl = value("dResVerPath");
    // Logging is on unless the value is exactly "false"; encryption and downloading below are off
    // unless it is exactly "true".
    m_bOpenLog = value("showLog") != "false";
    BMLog::setWriteToFile(m_bOpenLog);
    m_bSqliteEncrypt = value("sqliteEncrypt") == "true";
    m_bNeedDownRes = value("downRes") == "true";
    // A missing or unknown name leaves the number as it is.
    m_iToArea = choose(value("language"), {{"CN", 0}, {"EN", 1}, {"TW", 2}}, m_iToArea);
    m_iPlatform = choose(value("platform"), {{"win32", 0}, {"ios", 1}, {"android", 2}}, m_iPlatform);

    // The channel's name is asked for only here, so one that is set after loading doesn't change
    // the address.
    if (!ownAddress.empty() && jntGetSPName() == kChannelWithOwnAddress) {
        LOG_DEBUG("GameConfigs orvix addr:%s", ownAddress);
        m_oStrAddrOutNet = ownAddress;
    }
}
