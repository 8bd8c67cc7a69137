#pragma once

#include <optional>

#include "base/Lifetime.h"
#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "net/Request.h"

class Sprite;

/// The settings: sounds, what others see of the player's VIP level, the help book, and the way to another server. The
/// page of the account opens over it.
class SystemSettingLayer final : public Layer {
public:
    static Ref<SystemSettingLayer> create() { return make<SystemSettingLayer>(); }
    bool init() override;
    void onEnter() override;

    void callManageAccount();

    /// What others see of the player's VIP level, in bits; nothing until the server has told.
    inline static std::optional<int>& sm_oVipVisibility = ofSession<std::optional<int>>();

private:
    struct Switch {
        const char* emblem;
        Text caption;
        Text hint{};
    };
    void addSwitches();
    /// What covers it while it is on. Rows count from the top.
    Sprite* addSwitch(const Switch& what, int row, const MenuItem::Call& act);
    void addButtons();

    void callMusic();
    void callEffects();
    /// The mark changes when the server has answered.
    void callVip(int option, const Sprite* mark);
    void callHelpBook();
    void callChangeServer(MenuItem* button);

    void reqVipStatus(MessageName message, const Operands& operands);
    void respVipStatus(int status);
    void showVipStatus();
    void eventAccountRegistered();

    Node* m_pDesk = nullptr;
    Sprite* m_pMusic = nullptr;
    Sprite* m_pEffects = nullptr;
    Sprite* m_pVipMark = nullptr;
    Sprite* m_pVipLogin = nullptr;
};
