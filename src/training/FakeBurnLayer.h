#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "training/WarGround.h"

class EditBox;
class Label;
class ProgressBar;

/// A burning city, as a lesson has it: so many fire pots or extinguishers have to be typed.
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

    void addFire();
    EditBox* addCount(Text heading, Text caption, float height, bool isLive);
    void burn();
    void showLeft();
    void callChanged(EditBox* box);
    void callEnded(EditBox* box);
    void callConfirm();

    Fire m_oFire{};
    Callback<> m_oDone;
    Node* m_pPanel = nullptr;
    Label* m_pTimeLeft = nullptr;
    Label* m_pDurability = nullptr;
    ProgressBar* m_pBar = nullptr;
    MenuItem* m_pConfirm = nullptr;
    bool m_bTyped = false;
};
