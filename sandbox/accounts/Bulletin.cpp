/*
 * Turns a bulletin into the JSON that the account server sends, and makes one for demonstrations.
 * The public write() starts from a Done answer, adds an entry for each server and packs the
 * notices into a single string. Flags travel as 1 and 0, not as JSON booleans.
 */
#include "sandbox/accounts/Bulletin.h"

#include <json/writer.h>

#include "sandbox/accounts/Status.h"

namespace {

constexpr const char* kHost = "127.0.0.1";

Json::Value write(const GameServer& server) {
    Json::Value entry;
    // The zeros are put in front whatever the length: 3 gives "003", and 12 gives "0012".
    entry["displayerId"] = "00" + std::to_string(server.index);
    entry["serverId"] = server.index;
    entry["serverName"] = server.name;
    entry["ip"] = kHost;
    entry["port"] = server.port;
    entry["status"] = server.status;
    entry["isNew"] = server.isNew ? 1 : 0;
    entry["isFull"] = server.isFull ? 1 : 0;
    entry["verMin"] = server.oldest;
    entry["verMax"] = server.newest;
    return entry;
}

/// Notices travel as a text that holds JSON of its own.
std::string write(const std::vector<BoardNotice>& notices) {
    Json::Value content;
    for (const BoardNotice& notice : notices) {
        Json::Value entry;
        entry["title"] = notice.title;
        entry["content"] = notice.content;
        // The first append turns the empty value into a list. Without notices there would be no
        // "messages" at all, but the caller leaves the notice out then.
        content["messages"].append(entry);
    }
    return Json::writeString(Json::StreamWriterBuilder(), content);
}

}  // namespace

Bulletin makeDemoBulletin(int gamePort) {
    // All three share one port, so they differ only in what the list shows of them.
    return {.servers = {{.index = 1, .name = "Old Harbour", .port = gamePort, .isFull = true},
                        {.index = 2, .name = "Grey Pass", .port = gamePort, .status = 3},
                        {.index = 3, .name = "Thornvale", .port = gamePort, .isNew = true}},
            .notices = {{"Welcome", "The gates of Thornvale are open to new lords."},
                        {"Maintenance", "Grey Pass is being repaired and opens again soon."}},
            .addresses = {{"UpdateUrl", "http://127.0.0.1:8601/version"}}};
}

Json::Value write(const Bulletin& bulletin) {
    Json::Value answer = answerWith(Status::Done);
    // Set beforehand, so that a bulletin without servers still sends an empty list.
    answer["servers"] = Json::arrayValue;
    for (const GameServer& server : bulletin.servers) answer["servers"].append(write(server));
    if (!bulletin.notices.empty()) answer["eventNotice"] = write(bulletin.notices);
    answer["isWhiteUser"] = bulletin.isWhiteUser ? 1 : 0;
    for (const auto& [name, address] : bulletin.addresses) answer["systemParams"][name] = address;
    return answer;
}
