/*
 * Turns an answer of the account server into JSON and a yes or no. The connection, the shape of
 * the body and the status are tested in that order, and the first failure warns the player and
 * ends the reading. The reply is filled before its status is judged, so it can hold a refused
 * answer.
 */
#include "uikit/alerts/HttpReply.h"

#include <json/json.h>

#include "base/BMLog.h"
#include "engine/io/HttpClient.h"
#include "engine/io/Json.h"
#include "localdb/Texts.h"
#include "net/Request.h"
#include "uikit/boxes/Toast.h"

namespace {

bool refuse(const std::string& reason) {
    showWarning(reason);
    return false;
}

}  // namespace

bool parseRespHttp(Json::Value& reply, const HttpResponse& response) {
    if (!response.request.tag.empty()) LOG_DEBUG("%s completed", response.request.tag);
    if (!response.isSuccess) return refuse(TranslateUI(Text::NoConnection));
    reply = parseJson(response.body);
    // The status, where there is one, is a whole number.
    if (!reply.isObject() || !reply.get("opStatus", 0).isInt()) return refuse(TranslateUI(Text::AnswerUnreadable));
    // An answer without the field is judged as status 0.
    const int status = reply.get("opStatus", 0).asInt();
    if (status == iSUCCESS) return true;
    const std::string reason = getDescByCodeStatusHttp(status);
    if (!reason.empty()) return refuse(reason);
    LOG_WARN("The account server answers with the unknown status %d", status);
    return refuse(TranslateUI(Text::SomethingWentWrong));
}

std::string getDescByCodeStatusHttp(int status) {
    constexpr int kFirstRefusal = 27000;
    constexpr int kLastRefusal = 27009;
    // Each range relies on texts that follow one another in the order of the statuses: 27009 takes
    // the ninth text after AccountLoginExpired.
    if (status >= 0 && status <= 2) return TranslateUI(Text::RequestFailed + status);
    if (status >= kFirstRefusal && status <= kLastRefusal)
        return TranslateUI(Text::AccountLoginExpired + (status - kFirstRefusal));
    return {};
}
