#pragma once

#include <jni.h>

#include <initializer_list>
#include <span>

#include "base/Host.h"

/// The Java program that hosts the client. Each call looks its method up by name; one that the program lacks is logged
/// and passed over.
class JavaHost final : public Host {
public:
    explicit JavaHost(JavaVM* machine) : m_pMachine(machine) {}

    std::string getDeviceToken() override { return ask(kApp, "getDeviceToken"); }
    std::string getSharedPath() override { return ask(kApp, "getSharedPath"); }
    std::string getAppExternalStorageDir() override { return ask(kSystemHelper, "getAppExternalStorageDir"); }

    void showUserLoginView() override { tell("showUserLoginView", {}); }
    void showLoginByFB() override { tell("showLoginByFB", {}); }
    void userCallLogout(const RoleTexts& role) override { tell("userCallLogout", role); }
    void openUrl(const std::string& url) override { tell("openGameBBS", {}, {url}); }

    void paySuccess(const std::string& orderId, const std::string& price) override {
        tell("VantrelPaySuccess", {}, {orderId, price});
    }
    void submitPayment(const RoleTexts& role, const std::string& price, const std::string& orderId,
                       const std::string& goodsId) override {
        tell("userSubmitPayment", role, {price, orderId, goodsId});
    }

    void reportRoleInGame(const RoleTexts& role, const std::string& house) override {
        tell("getRoleInfo", role, {house});
    }
    void reportRoleCreated(const RoleTexts& role, const std::string& house) override {
        tell("getRoleCreateInfo", role, {house});
    }
    void reportRoleUpdate(const RoleTexts& role) override { tell("getRoleUpdata", role); }

private:
    static constexpr const char* kApp = "com/bm/tarvik/pk/velmara";
    static constexpr const char* kSystemHelper = "com/bm/tools/BMSystemHelper";

    /// What a method without parameters answers; empty when it is missing or fails.
    std::string ask(const char* className, const char* name);
    /// Calls a method of the app that takes these texts.
    void tell(const char* name, std::span<const std::string> texts, std::initializer_list<std::string> more = {});

    JavaVM* m_pMachine;
};

/// Texts of the two sides: ours are UTF-8, characters beyond the basic plane too.
std::string toText(JNIEnv* env, jstring text);
jstring toJava(JNIEnv* env, std::string_view text);
