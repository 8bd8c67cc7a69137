#pragma once

#include <json/value.h>

#include <map>
#include <string>
#include <vector>

struct GameServer {
    int index = 0;
    std::string name;
    int port = 0;
    /// 1 and 2: open; 0: open, but shown as closed; 3: down for maintenance; others are hidden.
    int status = 1;
    bool isNew = false;
    bool isFull = false;
    /// The versions of the client that it takes.
    std::string oldest = "1.0.0";
    std::string newest = "9.9.9";
};

struct BoardNotice {
    std::string title;
    std::string content;
};

/// What everybody may read before he logs in.
struct Bulletin {
    std::vector<GameServer> servers;
    std::vector<BoardNotice> notices;
    /// Whether the device may enter servers that are down for maintenance.
    bool isWhiteUser = false;
    /// Web pages, by their names: "UpdateUrl", "ScoreUrl", "ComunityUrl", "FansUrl".
    std::map<std::string, std::string> addresses;
};

/// One server to play on, one that is down for maintenance, and one that is full.
Bulletin makeDemoBulletin(int gamePort);
/// As the account server answers.
Json::Value write(const Bulletin& bulletin);
