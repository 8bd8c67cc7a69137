#pragma once

#include <array>
#include <memory>
#include <string>

/// The program that hosts the client: it owns the window, the platform's accounts and payments, and a few services of
/// the device. Without one every text is empty and every wish is passed over.
class Host {
public:
    /// Role id, name and level, server id and name, and the constant "1": what the platform is told of a role.
    using RoleTexts = std::array<std::string, 6>;

    virtual ~Host() = default;

    virtual std::string getDeviceToken() { return {}; }
    virtual std::string getSharedPath() { return {}; }
    virtual std::string getExternalStorageDir() { return {}; }

    virtual void showUserLoginView() {}
    virtual void showLoginByFB() {}
    virtual void userCallLogout(const RoleTexts&) {}
    virtual void openUrl(const std::string& /*url*/) {}

    virtual void paySuccess(const std::string& /*orderId*/, const std::string& /*price*/) {}
    virtual void submitPayment(const RoleTexts&, const std::string& /*price*/, const std::string& /*orderId*/,
                               const std::string& /*goodsId*/) {}

    virtual void reportRoleInGame(const RoleTexts&, const std::string& /*house*/) {}
    virtual void reportRoleCreated(const RoleTexts&, const std::string& /*house*/) {}
    virtual void reportRoleUpdate(const RoleTexts&) {}
};

/// The host that was set at launch; one that answers nothing before that.
Host& host();
void setHost(std::unique_ptr<Host> host);

/// The channel's name. The host may tell it at any time and from any thread.
std::string jntGetSPName();
void setSpName(std::string name);
