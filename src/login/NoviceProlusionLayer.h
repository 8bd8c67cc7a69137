#pragma once

#include "engine/scene/Layer.h"
#include "session/Prolusion.h"

class CloudCurtain;
class ProlusionTalk;

/// The beginning of the game: a short story, scene by scene, at whose end the player chooses a house and is logged in
/// again, now into the city. Whoever has no lord yet creates him instead of hearing the story.
class NoviceProlusionLayer final : public Layer, public Prolusion {
public:
    static Ref<NoviceProlusionLayer> create() { return make<NoviceProlusionLayer>(); }
    bool init() override;
    void onEnter() override;
    bool isAt(int scene) const override;
    void touchEnded(const Touch& touch) override;

private:
    /// On a dark strip, so that it can be read in front of whoever speaks.
    void addTapHint();
    /// Plays the next scene.
    void enterProlusion();
    /// White light takes the old scene away.
    void callNextStep();

    void sceneCreateRole();
    void sceneAnswerRole1();
    void sceneWorld();
    void sceneBattle();
    void sceneWithdraw();
    void sceneAskMerisse2();
    void sceneSelectFamily();

    void callRoleCreated();
    void callFamilySelected();

    /// Tells the server how far the player has come.
    void setUserGuideStep(int step);
    void logIn();

    /// All that a scene shows.
    Node* m_pContainer = nullptr;
    Node* m_pTapHint = nullptr;
    /// Who speaks now.
    Weak<ProlusionTalk> m_pTalk;
    /// Between the map and the gate.
    Weak<CloudCurtain> m_pClouds;
    int m_iScene = 0;
    bool m_bHasRole = false;
    /// He has chosen his lord's name already.
    bool m_bIsNamed = false;
    /// A tap anywhere leads on.
    bool m_bGoesOnWithTap = false;
};
