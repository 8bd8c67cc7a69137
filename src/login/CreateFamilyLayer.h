#pragma once

#include <string>
#include <vector>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/Texts.h"
#include "model/ModelTypes.h"

class Label;
class Sprite;

/// Lets a new player choose one of the three houses, once. Its people crown him; then it stays until the game begins.
class CreateFamilyLayer final : public Layer {
public:
    struct Options {
        /// What his lord is called already; empty as long as the player may choose it.
        std::string name = {};
        Callback<> chosen;
        /// He has seen it, or has tapped.
        Callback<> crowned;
    };
    static Ref<CreateFamilyLayer> create(const Options& options) { return make<CreateFamilyLayer>(options); }
    bool init(const Options& options);
    ~CreateFamilyLayer() override;
    void touchEnded(const Touch& touch) override;

private:
    void addHome();
    void addHouses();
    void addTexts();
    void choose(size_t index);
    /// Who he is, whichever house he leads.
    void showPlayer(SexType sex);
    void callConfirm();
    /// All but the land leaves the screen.
    void clearScene();
    void askName();
    void respName(const std::string& name);
    void joinHouse();
    void respChooseRace(int status);
    void beCrowned();
    void endCeremony();

    std::vector<MenuItem*> m_vecHouses;
    std::vector<Label*> m_vecNames;
    size_t m_iHouse = 0;
    Label* m_pDescription = nullptr;
    Label* m_pMotto = nullptr;
    Label* m_pStrength = nullptr;
    /// The land of the chosen one.
    Sprite* m_pHome = nullptr;
    Options m_oOptions;
    SexType m_eSex = SexType::Female;
    bool m_bIsCrowned = false;
};
