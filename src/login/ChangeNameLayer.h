#pragma once

#include "engine/scene/Layer.h"
#include "model/role/Role.h"

class HeldTag;
class Label;
class TextForm;

/// Lets the player choose another name for his lord.
class ChangeNameLayer final : public Layer {
public:
    static Ref<ChangeNameLayer> create(const Ref<Role>& lord) { return make<ChangeNameLayer>(lord); }
    bool init(const Ref<Role>& lord);

private:
    /// He may have bought diamonds meanwhile.
    void showPrice();
    bool canTake(const std::string& name);
    void callCommit(const std::string& name);
    void respChangeName(int status);

    TextForm* m_pForm = nullptr;
    /// Where he has too few.
    HeldTag* m_pHeld = nullptr;
    Label* m_pTaken = nullptr;
};
