#pragma once

#include <optional>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"

class RegistrationForm;
struct Passport;

/// A new player registers before his first game, or one who has played as a guest keeps his lord under a name. It lies
/// over the account panel, and closes it when he is registered.
class RegLayer final : public Layer {
public:
    static Ref<RegLayer> create() { return make<RegLayer>(); }
    bool init() override;

private:
    void callOpenProtocol();
    void callBindOrRegister();
    void respRegister(const std::optional<Passport>& passport);

    RegistrationForm* m_pForm = nullptr;
    MenuItem* m_pButton = nullptr;
};
