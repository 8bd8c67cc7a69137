#pragma once

#include "base/Lifetime.h"
#include "model/Field.h"

namespace Json {
class Value;
}

/// Servers that are shown only in some builds.
enum class FlagEx : int { Show = 0, Hide = 1 };

/// A game server that the player can choose.
class ServerInfo final : public Object {
public:
    static Ref<ServerInfo> create();
    /// An entry of the account server's list; null when it is none.
    static Ref<ServerInfo> create(const Json::Value& entry);

    /// The number that the list shows.
    FIELD(int, ServerIndex)
    FIELD(int, RechargeNumber)
    FIELD(std::string, ServerName)
    FIELD(std::string, Ip)
    FIELD(int, Port)
    FIELD(int, Status)
    FIELD(int, Isnew)
    /// The lowest and the highest version of the client that may enter.
    FIELD(std::string, VerMin)
    FIELD(std::string, VerMax)
    FIELD(::FlagEx, FlagEx)
    FIELD(std::string, ServerId)
    /// Takes no more players.
    FIELD(bool, ServerIsFull)

    std::string toString() const;

    // Of the one that the player has chosen.

    inline static std::string& sm_serverName = ofSession<std::string>();
    inline static int& sm_iIsnew = ofSession(-1);
    inline static int64_t& sm_lServiceOpenDate = ofSession<int64_t>(0);
};
