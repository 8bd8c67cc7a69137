#include "login/PassportServer.h"

#include <json/json.h>

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "base/JsonValues.h"
#include "base/SdkMgr.h"
#include "engine/io/Form.h"
#include "engine/io/HttpClient.h"
#include "engine/io/Json.h"
#include "uikit/alerts/HttpReply.h"

namespace {

/// The function makes the answer's value of what an accepted reply says.
template <class Reply, class Read>
void post(const std::string& operation, const std::string& form, const PassportServer::Answer<Reply>& answer,
          const Read& read) {
    LOG_DEBUG("%s", operation);
    const auto respond = [answer, read](const HttpResponse& response) {
        Json::Value reply;
        std::optional<Reply> value;
        if (parseRespHttp(reply, response)) value = read(reply);
        answer(value);
    };
    const std::string address = "http://" + GameConfigs::shareConfigs().getAddrOutNet() + "/VLManager/" + operation;
    http().post({.address = address, .body = form, .tag = operation}, {answer.owner(), respond});
}

/// Reads the token for an account whose name and password are known.
auto passportOf(const std::string& userId, const std::string& password, const std::string& guestId = {}) {
    return [=](const Json::Value& reply) { return Passport{userId, password, readText(reply, "tokenKey"), guestId}; };
}

/// They come as a text that holds JSON of its own.
std::vector<ServerNotice> readNotices(const std::string& text) {
    std::vector<ServerNotice> notices;
    if (text.empty()) return notices;
    const Json::Value content = parseJson(text);
    const Json::Value& messages = readValue(content, "messages");
    if (!messages.isArray()) {
        LOG_WARN("The notices can't be read");
        return notices;
    }
    for (const Json::Value& message : messages) {
        if (message.isObject()) notices.push_back({readText(message, "title"), readText(message, "content")});
    }
    return notices;
}

ServerNews readNews(const Json::Value& reply) {
    ServerNews news;
    news.servers.read(readValue(reply, "servers"));
    news.notices = readNotices(readText(reply, "eventNotice"));
    if (readValue(reply, "isWhiteUser").isInt()) news.isWhiteUser = readInt(reply, "isWhiteUser");
    const Json::Value& addresses = readValue(reply, "systemParams");
    if (!addresses.isObject()) return news;
    for (const std::string& name : addresses.getMemberNames()) {
        if (addresses[name].isString()) news.addresses[name] = addresses[name].asString();
    }
    return news;
}

}  // namespace

void PassportServer::getServerInfo(const Answer<ServerNews>& answer) {
    post("getServerInfo",
         encodeForm({{"appId", GameConfigs::shareConfigs().getAppId()},
                     {"spId", SdkMgr::sharedInstance().getSpId()},
                     {"uuid", jntGetUuid()}}),
         answer, readNews);
}

void PassportServer::loginToSp(const std::string& userId, const std::string& password, const Answer<Passport>& answer) {
    post("loginToSp", encodeForm({{"uid", userId}, {"password", password}}), answer, passportOf(userId, password));
}

void PassportServer::registGuestToSp(const Answer<Passport>& answer) {
    post("registUserToSp", encodeForm({{"uuid", jntGetUuid()}}), answer, [](const Json::Value& reply) {
        return passportOf(readText(reply, "uid"), readText(reply, "password"))(reply);
    });
}

void PassportServer::registUserToSp(const std::string& userId, const std::string& password,
                                    const Answer<Passport>& answer) {
    post("registUserToSp", encodeForm({{"uuid", jntGetUuid()}, {"uid", userId}, {"password", password}}), answer,
         passportOf(userId, password));
}

void PassportServer::bindUserToSp(const std::string& guestId, const std::string& guestPassword,
                                  const std::string& userId, const std::string& password,
                                  const Answer<Passport>& answer) {
    post("bindUserToSp",
         encodeForm({{"uid", guestId}, {"newUid", userId}, {"password", guestPassword}, {"newPassword", password}}),
         answer, passportOf(userId, password, guestId));
}
