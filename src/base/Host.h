#pragma once

#include <array>
#include <memory>
#include <string>

class Node;

/// The program that hosts the client: it owns the window, the platform's accounts and payments, and a few services of
/// the device. Without one every text is empty and every wish is passed over. Called on the main thread only.
class Host {
public:
    /// Role id, name and level, server id and name, and the constant "1": what the platform is told of a role.
    using RoleTexts = std::array<std::string, 6>;

    virtual ~Host() = default;

    virtual std::string getDeviceToken() { return {}; }
    virtual std::string getSharedPath() { return {}; }
    virtual std::string getAppExternalStorageDir() { return {}; }

    virtual void showUserLoginView() {}
    virtual void showLoginByFB() {}
    virtual void userCallLogout(const RoleTexts& /*role*/) {}
    virtual void openUrl(const std::string& /*url*/) {}

    virtual void paySuccess(const std::string& /*orderId*/, const std::string& /*price*/) {}
    virtual void submitPayment(const RoleTexts& /*role*/, const std::string& /*price*/, const std::string& /*orderId*/,
                               const std::string& /*goodsId*/) {}

    virtual void reportRoleInGame(const RoleTexts& /*role*/, const std::string& /*house*/) {}
    virtual void reportRoleCreated(const RoleTexts& /*role*/, const std::string& /*house*/) {}
    virtual void reportRoleUpdate(const RoleTexts& /*role*/) {}
};

/// The host that was set at launch; one that answers nothing before that.
Host& host();
void setHost(std::unique_ptr<Host> host);

class BMSystemHelper {
public:
    /// Without a "/" at its end; empty when there is none.
    static std::string getExternalStorageDir();
};

/// Tells devices apart. Stays out of the log.
std::string jntGetUuid();
std::string jntGetSharedPath();
/// Where downloaded resources lie, and nothing else: they can't take the place of the player's own files. Ends in "/".
std::string jntGetExtResPath();

/// Asks for the platform's login view; the host answers with a login.
void jntClickEnterGame(int sender = 0);
void jntLoginByFB();
/// Shows a page in the platform's browser. Anything but http and https is refused.
void jntOpenURL(const std::string& url);
void jntPaymentSuccess(const std::string& orderId, float price);

/// The channel's name. The host may tell it at any time and from any thread.
std::string jntGetSPName();
void setSpName(std::string name);

/// Whether the inner city is shown. The host may ask at any time and from any thread.
bool isInnerCityReady();
void setInnerCityReady(bool ready);

// What this build answers without asking its host.

/// 24 lower-case hexadecimal characters, a setting of the build.
std::string jntGetAnalyticsAppKey();
/// Whether the maker's logo comes first.
inline bool jntNeedShowOwnSecLog() {
    return true;
}
inline bool jntSetLastButtonVisible() {
    return true;
}

// Where builds for other platforms do more.

void jntShowUserLoginUI();
void jntCheckUpdate();
void jntLoadingPicLayerInitKy(Node* menu);
void jntSetUserInfo(const std::string& user);
void jntLoginByGP();
void jntLogout();
void jntSubmitRolePowerRankings(int64_t power);
/// Named events for two services that this build doesn't use.
inline void jntFBLogEvent(const std::string& /*event*/) {}
inline void jntAFLogEvent(const std::string& /*event*/) {}
