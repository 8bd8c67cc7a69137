#pragma once

#include "engine/scene/Layer.h"
#include "model/role/Role.h"

class Label;

/// Lets the player choose another name for his lord.
class ChangeNameLayer final : public Layer {
public:
    static Ref<ChangeNameLayer> create(const Ref<Role>& lord) { return make<ChangeNameLayer>(lord); }
    bool init(const Ref<Role>& lord);

private:
    bool canTake(const std::string& name) const;
    void callCommit(const std::string& name);
    void respChangeName(int status);

    Label* m_pTaken = nullptr;
};
