#pragma once

#include <optional>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

class RegistrationForm;
struct Passport;
class getSystemAwardInfo;

/// Gives the guest who plays a name and a password of his own, without leaving the game.
class RegisterLayer final : public Layer {
public:
    static Ref<RegisterLayer> create() { return make<RegisterLayer>(); }
    bool init() override;

private:
    /// Its sheet, the clerk who holds it, and what it is good for.
    void addCharter();
    void showGifts(const getSystemAwardInfo& reply);
    void callOpenProtocol();
    void callRegister();
    void respHttpBindUserToSp(const std::optional<Passport>& passport);

    RegistrationForm* m_pForm = nullptr;
    MenuItem* m_pButton = nullptr;
};
