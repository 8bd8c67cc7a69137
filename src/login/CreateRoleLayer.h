#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "model/ModelTypes.h"

class createRole;
class EditBox;

/// Lets a new player choose his lord's sex and name. It closes when the server has created him.
class CreateRoleLayer final : public Layer {
public:
    static Ref<CreateRoleLayer> create(const Callback<>& created) { return make<CreateRoleLayer>(created); }
    bool init(const Callback<>& created);
    ~CreateRoleLayer() override;

private:
    void addCodeBox();
    void addLords();
    MenuItem* addLord(SexType sex, float x);
    void addNameBox();
    EditBox* addBox(Point place);

    void chooseSex(SexType sex);
    void callRandomName();
    /// As long as the player has typed none himself, the name goes with the sex.
    void drawName();
    void nameBegan() { m_bDrawsNames = false; }
    void nameEnded();

    void callCreate();
    /// Tells the player what is wrong.
    bool check(const std::string& name, const std::string& code) const;
    void respCreateRole(const createRole& result, const std::string& name, SexType sex);

    MenuItem* m_pMan = nullptr;
    MenuItem* m_pWoman = nullptr;
    /// How much higher all stands when the code has its place below.
    float m_fLift = 0;
    EditBox* m_pCode = nullptr;
    EditBox* m_pName = nullptr;
    SexType m_eSex = SexType::Female;
    bool m_bDrawsNames = true;
    Callback<> m_oCreated;
};
