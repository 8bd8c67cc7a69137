#pragma once

#include <array>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/scene/Node.h"
#include "model/shop/TreasureDraw.h"

/// Sixteen prizes in a ring, and a light that runs around them: it gathers speed, slows down and stops on what was won.
/// What it stops on flies into the middle. Whoever touches its page meanwhile sees it lie there at once, and a touch on
/// a button counts as soon as the prize is on its way.
class TreasureWheel final : public Node {
public:
    static Ref<TreasureWheel> create(Pool pool) { return make<TreasureWheel>(pool); }
    bool init(Pool pool);

    struct Show {
        /// The light has come to a prize.
        Callback<int> won;
        /// The last prize lies in the middle.
        Callback<> finished;
    };
    /// The light sets off, and runs until it is told what was won.
    void start();
    /// Nothing was won: the light goes out.
    void halt();
    /// Shows which cells have won: the first when the light stops, the others one after the other.
    void turn(const std::vector<int>& cells, const Show& show);
    bool isTurning() const { return m_eState != State::Still; }
    /// Where the light is.
    int getLitCell() const { return m_iLit; }
    /// The light goes back to the first prize.
    void reset();
    bool touchBegan(const Touch& touch) override;
    /// They may be worth more than before.
    void showPrizes();

private:
    enum class State : uint8_t { Still, Running, Stopping, Revealing };

    Point getPlace(int cell) const;
    /// In the middle, until something is won.
    void showBestPrize();
    void light(int cell);
    void addTrace();
    void pass(float seconds);
    void step();
    void revealNext();
    void addBurst();
    void flyToMiddle(int cell);
    void arrive();
    /// The wheel stands still for it.
    void celebrate(int cell);
    void goOn();
    void end();
    /// What was won last lies in the middle now.
    void finish();

    Pool m_ePool = Pool::Folk;
    State m_eState = State::Still;
    std::vector<int> m_vecWon;
    /// The last one of the finest prizes that nobody has cheered yet; -1 for none.
    int m_iGreat = -1;
    /// So many of them have left their places.
    size_t m_iRevealed = 0;
    Show m_oShow;
    float m_fTime = 0;
    float m_fNextStep = 0;
    int m_iLit = 0;
    /// Steps that are still to come once the light slows down.
    int m_iStepsToStop = 0;
    int m_iSlowSteps = 0;
    Node* m_pCircle = nullptr;
    Node* m_pLight = nullptr;
    /// What was won last, or can be won at best.
    Node* m_pPrize = nullptr;
    std::array<Node*, kPrizesOfPool> m_arrPrizes{};
};
