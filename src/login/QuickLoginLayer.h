#pragma once

#include <optional>

#include "engine/scene/Layer.h"
#include "login/LoadingBackground.h"
#include "login/PassportServer.h"

class BMMessageBox;
class MenuItem;
class ServerChoice;

/// The player chooses a game server and enters it. The account server tells where they are, and is asked until it does.
class QuickLoginLayer final : public Layer {
public:
    static Ref<QuickLoginLayer> create() { return make<QuickLoginLayer>(); }
    bool init() override;
    void onEnter() override;
    void onExit() override;
    void touchEnded(const Touch& touch) override;

private:
    /// The player may enter servers that are closed to most.
    inline static int& sm_iWhiteUser = ofSession(0);

    void loadModel();
    void addButtons();
    void addWaitHint();

    /// As long as there is no server to choose.
    void reqServerInfo();
    void respServerInfo(const std::optional<ServerNews>& news);
    /// Once. The account panel waits behind the board.
    void showNotices(const std::vector<ServerNotice>& notices);
    /// Once. The player may go on waiting: servers come back after a maintenance.
    void tellThatNoneIsListed();
    void loadServers();

    void callShowList();
    void hideList();
    void choose(int index);

    void callEnterGame();
    void showAccountPanel();
    static void goToNextStep(const ServerInfo& server);
    /// Offers a newer version of the client.
    BMMessageBox* showUpdate(bool mustAnswer);

    LogoTitle m_oLogoTitle;
    ServerList m_oServers;
    int m_iChosen = -1;
    MenuItem* m_pBar = nullptr;
    MenuItem* m_pEnter = nullptr;
    Node* m_pWaitHint = nullptr;
    ServerChoice* m_pChoice = nullptr;
    bool m_bHasShownNotices = false;
    bool m_bHasToldThatNoneIsListed = false;
    Weak<BMMessageBox> m_pNoneIsListed;
};
