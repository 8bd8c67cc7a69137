#pragma once

#include "engine/scene/Layer.h"
#include "session/Prolusion.h"

/// The first steps of a new player: he creates his lord, chooses a house, and is logged in again, now into the game.
/// One who has a lord already begins with the house.
class NoviceProlusionLayer final : public Layer, public Prolusion {
public:
    static Ref<NoviceProlusionLayer> create() { return make<NoviceProlusionLayer>(); }
    bool init() override;
    void onEnter() override;
    bool isAt(int guideStep) const override;

private:
    void sceneCreateRole();
    void callRoleCreated();
    void sceneSelectFamily();
    void callFamilySelected();

    /// Tells the server how far the player has come.
    void setUserGuideStep(int step);
    void logIn();

    bool m_bHasRole = false;
};
