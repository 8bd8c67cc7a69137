#pragma once

#include <optional>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "localdb/Texts.h"
#include "model/troops/Troop.h"
#include "uikit/maps/Opponent.h"
#include "uikit/people/MenRow.h"
#include "uikit/widgets/Buttons.h"

class NamePlate;
class ProgressBar;
class VerdictSign;

/// How a troop's fight would go: the verdict, a bar that says the same, and what becomes of the player's soldiers.
class OddsBar final : public Node {
public:
    struct Verdict {
        /// What the fight takes is less than this: a part of the troop, or of one that loses how many times as strong
        /// it would have to be.
        float price;
        Text word;
        /// On a dark board, and on parchment.
        Color color;
        Color onPanel;
        /// For a name on a map, in the colour of the risk.
        const char* plate;
        /// Shows its place between a sure defeat and an easy win.
        const char* dial;
        /// Whether nobody should go.
        bool isWarning = false;

        /// Of a button that leads into this fight: it is as red as the word.
        ButtonRank getRank() const { return price > 1 ? ButtonRank::Grave : ButtonRank::Main; }
        /// A plate that tells of the fight gets the colour of the risk, and the dial.
        void mark(NamePlate& sign) const;
    };
    static const Verdict& judge(const Forecast& forecast);
    /// Also by who may hide there.
    static Verdict judge(const Troop& troop, const Opponent& foe, const std::vector<int>& props = {});

    /// Who comes home, who is hurt and who falls. Empty for who expects to lose: he can't count them.
    static std::vector<MenShare> getCasualties(const Troop& troop, const Forecast& forecast,
                                               Text winners = Text::ComeHome, const ValueLook& look = kOnBoard);

    /// How much of a bar is the troop's, in percent, when it is so many times as strong as its foe.
    static float getShare(float strength);

    /// So many pixels wide.
    static constexpr float kWidth = 640;
    static Ref<OddsBar> create(const Ref<Troop>& troop, const Opponent& foe, bool isOnParchment = false,
                               float width = kWidth) {
        return make<OddsBar>(troop, foe, isOnParchment, width);
    }
    bool init(const Ref<Troop>& troop, const Opponent& foe, bool isOnParchment, float width);

    /// With the props that the troop would take along. What they add shines on the bar.
    void show(const std::vector<int>& props);
    /// The same, with how many more come home than so many.
    void showGain(const std::vector<int>& props, int before);
    /// What has helped the troop since then shines in the same way.
    void riseFrom(const Forecast& before);

private:
    const ValueLook& getLook() const;
    /// The own strength on its way to what it is now.
    void climb(float seconds);
    void showStrength();

    Ref<Troop> m_pTroop;
    std::optional<Opponent> m_oFoe;
    VerdictSign* m_pVerdict = nullptr;
    Node* m_pCasualties = nullptr;
    ProgressBar* m_pOwn = nullptr;
    ProgressBar* m_pWithProps = nullptr;
    bool m_bIsOnParchment = false;
    // Of the troop alone, with its props, and as it is shown.
    float m_fAlone = 0;
    float m_fStrength = 0;
    float m_fShown = 0;
    /// Who would have come home before.
    int m_iBefore = 0;
};
