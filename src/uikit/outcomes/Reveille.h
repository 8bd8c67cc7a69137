#pragma once

#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"

class Sprite;

/// The player's drum gets his injured out of their beds, where their battle was: one after the other with each beat.
class Reveille final : public Node {
public:
    struct Options {
        /// The picture of what gets them up.
        const char* caller;
        /// For their beds.
        Size room;
        /// Of the soldiers' pictures.
        std::vector<int> soldiers;
        int men;
        /// All have got up.
        Callback<> risen;
        /// They have been seen, or nobody has healed them.
        Callback<> ended;
    };
    static Ref<Reveille> create(const Options& options) { return make<Reveille>(options); }
    bool init(const Options& options);
    /// They are healed.
    void getUp();

private:
    struct Bed {
        Sprite* picture;
        int soldier;
    };
    void layBeds();
    /// As soon as they are seen, and healed.
    void rise();
    void leaveBed(const Bed& bed);
    void tellHowMany();
    void end() { m_oOptions.ended(); }

    Options m_oOptions;
    std::vector<Bed> m_vecBeds;
    Sprite* m_pDrum = nullptr;
    bool m_bAreSeen = false;
    bool m_bAreHealed = false;
};
