#pragma once

#include <string>

#include "base/SdkMgr.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "login/PassportServer.h"

class EditBox;
class MenuItem;

/// The account panel: the player logs in with the account that he has, comes as a guest, registers, or comes through
/// another platform. It closes when he has got a token for the game servers.
class TestLayer final : public Layer {
public:
    static Ref<TestLayer> create() { return make<TestLayer>(); }
    bool init() override;

private:
    void addBoxes(Node* panel);
    void addButtons(Node* panel);
    void addPlatforms(Node* panel);

    /// The kept password belongs to the kept name only.
    void userIdEnded();

    void callLoginN(MenuItem* button);
    void callLoginQ(MenuItem* button);
    void callLoginQx(MenuItem* button);
    void callRegister();
    /// Proposes to bind the guest's account first.
    void callUgpUidAlert(Text text);
    /// The button rests until the answer comes.
    PassportServer::Answer<Passport> awaitPassport(MenuItem* button, bool isRegistered);

    void callLoginBy(PassPortType platform, void (*ask)());
    void checkPlatform();

    EditBox* m_pUserId = nullptr;
    EditBox* m_pPassword = nullptr;
    std::string m_oStrUserId;
};
