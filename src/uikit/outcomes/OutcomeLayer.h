#pragma once

#include <string>

#include "localdb/TextConfig.h"
#include "uikit/boxes/PassingLayer.h"
#include "uikit/outcomes/Outcome.h"
#include "uikit/widgets/Buttons.h"

class HomecomingScene;
class Spoils;

/// What a battle came to fills the window: who has fought it, what they gained, and where to go from here.
class OutcomeLayer final : public PassingLayer {
public:
    static Ref<OutcomeLayer> create(const Outcome& outcome) { return make<OutcomeLayer>(outcome); }
    bool init(const Outcome& outcome);
    /// What takes longest to read of it, while something else is seen.
    static void readAhead(const Outcome& outcome);
    bool touchBegan(const Touch& touch) override;

private:
    Point getPlace(float y) const { return {0, (y - 0.5f) * getHeight()}; }
    void addField(const Outcome& outcome);
    /// Who celebrates, or mourns.
    void addScene(const Outcome& outcome);
    void addWord(const Outcome& outcome);
    /// Who has won, and what he has earned by it.
    void addNames(const Outcome& outcome);
    /// On its upper edge, at this part of the width.
    void addOnRibbon(const std::string& words, float x, float width, const std::string& sign = {});
    /// For what was won, above its foot.
    float getLootRoom() const;
    /// What he has taken needs all the room; those whom he has saved are counted below it, too.
    bool tellsOfSaved() const {
        return m_oOutcome.men.saved > 0 && !m_oOutcome.soldiers.empty() && !m_oOutcome.conquest;
    }
    /// What the battle has brought, or what helps after a defeat.
    void addGains();
    void addConquest(const Outcome& outcome);
    /// On one side of the great prize. It is so high, of the window.
    void addTrophy(const Ref<Sprite>& picture, float height, const Ref<Node>& words, Point side);
    /// Words of a trophy that lies on the great prize's cloth.
    Ref<Label> writeOnCloth(const std::string& words) const;
    /// Whoever is impatient sees it at once, before he goes on. False if he has seen it.
    bool showLoot();
    void addMen();
    /// What has come of his order.
    void tellOfSaved();
    void throwConfetti();
    /// What a lord does who wants to win the next time.
    void addHelp();
    void addLines(const Outcome& outcome);
    /// A button that leads away from here.
    void addWay(Text text, Point place, const Callback<>& open, ButtonSize size, ButtonRank rank);
    void addButton(Text text, Point place, const MenuItem::Call& act, ButtonSize size, ButtonRank rank);
    void addFoot(const Callback<>& report);
    void fade() override;
    /// First of all home, if people wait for them there.
    void leave() override;
    void passBy() override;
    /// Some tap once more for what was there before.
    void hearSoon();
    void noteSeen();

    bool m_bHears = false;
    Callback<> m_oSeen;
    /// Shown in the end; null until then.
    HomecomingScene* m_pHomecoming = nullptr;
    Outcome m_oOutcome;
    std::vector<Node*> m_vecButtons;
    /// What was won; null where that is nothing.
    Spoils* m_pSpoils = nullptr;
};
