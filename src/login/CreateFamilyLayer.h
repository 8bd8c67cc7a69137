#pragma once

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
    struct Listener {
        Callback<> chosen;
        /// He has seen it, or has tapped.
        Callback<> crowned;
    };
    static Ref<CreateFamilyLayer> create(const Listener& listener) { return make<CreateFamilyLayer>(listener); }
    bool init(const Listener& listener);
    ~CreateFamilyLayer() override;
    void touchEnded(const Touch& touch) override;

private:
    void addHome();
    void addHouses();
    void addTexts();
    void choose(size_t index);
    void callConfirm();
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
    Listener m_oListener;
    bool m_bIsCrowned = false;
};
