#pragma once

#include "replay/BattleField.h"
#include "replay/Ground.h"

/// Who and what stands behind those who fight: their banners, and all for whom there is no room in front. It counts in
/// the pixels of the widest screen, to the right, where the foe is.
class Followers final : public Node {
public:
    struct Options {
        Colours colours;
        const ItemPiece& team;
        Ground ground;
        Color light = kWhite;
    };
    /// Behind the first ranks of so many there are others, down to the horizon.
    static constexpr int kHostOf = 12;

    static Ref<Followers> create(const Options& options) { return make<Followers>(options); }
    bool init(const Options& options);

    /// From so far behind.
    void march(float way, float seconds);
    void pressForward(float seconds);
    void stepBack(float seconds);
    /// As many ranks of the host are seen as are left of them: the others run.
    void thinOut(int left, float seconds);
    /// Too few are left of them: the others run.
    void scatter();
    /// A band covers their tops meanwhile.
    void hideBanner(float wait, float seconds);
    /// They turn round, and run so far.
    void goHome(float way, float seconds);

private:
    /// Their side's, or the beast that they ride.
    void addBanner(const Options& options);
    void addHost(const Options& options);
    void moveBy(float way, float seconds);
    /// The fewer they are, the more of each rank lies beyond the edge, and first of the farthest one.
    Point getRanksPlace(size_t rank, int men) const;

    /// Null where a beast is there.
    Sprite* m_pBanner = nullptr;
    /// The nearest one first; none for a small army.
    std::vector<Sprite*> m_vecRanks;
    float m_fDepth = 1;
};
