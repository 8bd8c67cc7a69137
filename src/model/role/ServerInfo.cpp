/*
 * Builds server records in two ways: one that takes just its flag from the game's configuration,
 * and one read field by field from a JSON entry. toString puts a record into one line of text.
 */
#include "model/role/ServerInfo.h"

#include <json/value.h>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "base/JsonValues.h"
#include "base/NumberText.h"

Ref<ServerInfo> ServerInfo::create() {
    auto server = Ref<ServerInfo>::adopt(new ServerInfo);
    // The configured number is not the enum's own: 1 becomes Show, which is 0, and other numbers
    // become Hide, which is 1.
    server->m_FlagEx = GameConfigs::shareConfigs().getServerShowFlag() == 1 ? ::FlagEx::Show : ::FlagEx::Hide;
    return server;
}

Ref<ServerInfo> ServerInfo::create(const Json::Value& entry) {
    // Callers must test for null. RechargeNumber and FlagEx are not read from an entry and keep
    // their initial values.
    if (!entry.isObject()) return nullptr;
    auto server = Ref<ServerInfo>::adopt(new ServerInfo);
    server->m_ServerIndex = string2int(rmZeros(readText(entry, "displayerId")));
    server->m_ServerName = readText(entry, "serverName");
    server->m_Ip = readText(entry, "ip");
    server->m_Port = readInt(entry, "port");
    server->m_Status = readInt(entry, "status");
    server->m_Isnew = readInt(entry, "isNew");
    server->m_VerMin = readText(entry, "verMin");
    server->m_VerMax = readText(entry, "verMax");
    server->m_ServerId = readText(entry, "serverId");
    server->m_ServerIsFull = readInt(entry, "isFull") != 0;
    return server;
}

std::string ServerInfo::toString() const {
    return formatStr(
        "dispalayId:%d, RechargeNumber:%d, ServerName:%s, ip:%s, port:%d, status:%d, isNew:%d, verMin:%s, verMax:%s, "
        "flag:%d, IsFull%d, ServerId%s",
        m_ServerIndex, m_RechargeNumber, m_ServerName, m_Ip, m_Port, m_Status, m_Isnew, m_VerMin, m_VerMax, m_FlagEx,
        m_ServerIsFull, m_ServerId);
}
