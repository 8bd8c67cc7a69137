#pragma once

#include "engine/scene/Layer.h"
#include "model/role/Role.h"

class EditBox;
class Label;

/// Lets the player choose another name for his lord.
class ChangeNameLayer final : public Layer {
public:
    static Ref<ChangeNameLayer> create(const Ref<Role>& lord) { return make<ChangeNameLayer>(lord); }
    bool init(const Ref<Role>& lord);

private:
    void addPrice(Node* panel);
    void addNameBox(Node* panel);

    void callCommit();
    void respChangeName(int status);

    Ref<Role> m_pLord;
    Label* m_pTaken = nullptr;
    EditBox* m_pName = nullptr;
};
