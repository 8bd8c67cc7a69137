#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "training/WarGround.h"

class EditBox;
class FireForm;

/// A burning city, as a lesson has it: as many fire pots or extinguishers as it takes are laid out.
class FakeBurnLayer final : public Layer {
public:
    static Ref<FakeBurnLayer> create(WgStage stage, const Callback<>& done) { return make<FakeBurnLayer>(stage, done); }
    bool init(WgStage stage, const Callback<>& done);

private:
    /// The fire, and what the lesson asks for.
    struct Fire {
        WgStage stage;
        /// The second box is for extinguishers.
        bool isPutOut;
        int perSecond;
        int left;
        int most;
        int wanted;
        int limit;
    };

    void burn();
    void showLeft();
    void callChanged(EditBox* box);
    void callEnded(EditBox* box);
    void callConfirm();
    EditBox* getBox() const;
    bool areEnough() const;

    Fire m_oFire{};
    Callback<> m_oDone;
    FireForm* m_pFire = nullptr;
    MenuItem* m_pConfirm = nullptr;
    /// Pots or buckets.
    bool m_bIsThrown = false;
};
