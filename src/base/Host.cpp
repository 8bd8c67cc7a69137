/*
 * Connects the game's code with the program that hosts it. Most calls are passed on to the current
 * Host, which is a plain one with empty answers until setHost replaces it. The channel's name and
 * the state of the inner city are kept here instead, behind a lock and in an atomic, as other
 * threads may use them. Several functions at the end do no more than write a log line.
 */
#include "base/Host.h"

#include <fmt/format.h>
#include <strings.h>

#include <atomic>
#include <mutex>

#include "base/BMLog.h"
#include "engine/io/Files.h"

namespace {

std::unique_ptr<Host>& current() {
    // The pointer is never destroyed, so a host can still be reached while static objects are torn
    // down at exit.
    static auto* host = new std::unique_ptr<Host>(std::make_unique<Host>());
    return *host;
}

// Guards s_oStrSpName.
std::mutex s_oHostLock;
std::string s_oStrSpName;
std::atomic<bool> s_bInnerCityReady = false;

bool beginsWith(const std::string& text, std::string_view beginning) {
    return strncasecmp(text.c_str(), beginning.data(), beginning.size()) == 0;
}

}  // namespace

Host& host() {
    return *current();
}

void setHost(std::unique_ptr<Host> host) {
    // The former host is destroyed here, so a reference from host() must not be kept across this
    // call. Null brings the plain one back, which is why host() needs no check.
    current() = host != nullptr ? std::move(host) : std::make_unique<Host>();
}

std::string BMSystemHelper::getExternalStorageDir() {
    std::string folder = host().getAppExternalStorageDir();
    LOG_DEBUG("BMSystemHelper::getExternalStorageDir path:%s", folder);
    return folder;
}

std::string jntGetUuid() {
    return host().getDeviceToken();
}

std::string jntGetSharedPath() {
    std::string path = host().getSharedPath();
    LOG_DEBUG("%s", path);
    return path;
}

std::string jntGetExtResPath() {
    const std::string folder = BMSystemHelper::getExternalStorageDir();
    // Only the host's folder gets a "/" added; the writable path has to end in one already.
    std::string path = (folder.empty() ? files().getWritablePath() : folder + "/") + "resources/";
    LOG_DEBUG("writable = %s", path);
    return path;
}

void jntClickEnterGame(int /*sender*/) {
    // Even an empty message records the call, since the macro adds source, function and line.
    LOG_DEBUG("");
    host().showUserLoginView();
}

void jntLoginByFB() {
    LOG_DEBUG("");
    host().showLoginByFB();
}

void jntOpenURL(const std::string& url) {
    LOG_DEBUG("URL = %s", url);
    if (!beginsWith(url, "http://") && !beginsWith(url, "https://")) {
        LOG_WARN("This address is not one of a page");
        return;
    }
    host().openUrl(url);
}

void jntPaymentSuccess(const std::string& orderId, float price) {
    LOG_DEBUG("");
    // The shortest text that reads back as the same float: 4.99f gives "4.99".
    host().paySuccess(orderId, fmt::format("{}", price));
}

std::string jntGetSPName() {
    std::string name;
    {
        const std::lock_guard lock(s_oHostLock);
        name = s_oStrSpName;
    }
    LOG_DEBUG("jntGetSPName :%s", name);
    return name;
}

void setSpName(std::string name) {
    LOG_DEBUG("Java_com_bm_tarvik_pk_velmara_setSpName:%s", name);
    const std::lock_guard lock(s_oHostLock);
    s_oStrSpName = std::move(name);
}

std::string jntGetAnalyticsAppKey() {
    return ANALYTICS_APP_KEY;
}

bool isInnerCityReady() {
    return s_bInnerCityReady;
}

void setInnerCityReady(bool ready) {
    s_bInnerCityReady = ready;
}

void jntShowUserLoginUI() {
    LOG_DEBUG("");
}

void jntCheckUpdate() {
    LOG_DEBUG("jntCheckUpdate");
}

void jntLoadingPicLayerInitKy(Node* /*menu*/) {
    LOG_DEBUG("");
}

void jntSetUserInfo(const std::string& user) {
    LOG_DEBUG("user = %s", user);
}

void jntLoginByGP() {
    LOG_DEBUG("");
}

void jntLogout() {
    LOG_DEBUG("");
}

void jntSubmitRolePowerRankings(int64_t /*power*/) {
    LOG_DEBUG("");
}
