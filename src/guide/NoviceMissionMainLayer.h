#pragma once

#include "base/Lifetime.h"
#include "engine/scene/Layer.h"
#include "guide/MissionWay.h"
#include "localdb/Texts.h"

class GuideVeil;
class NoviceMissionDialogLayer;
class RookieGuide;

/// Leads the player through the main line's missions, on every city and map: points at what he needs next, and tells
/// him why. Through the first ones he takes him by the hand: then all else lies in the dark. What can be pressed there
/// answers all the same, and where nothing is, the hand calls him.
class NoviceMissionMainLayer final : public Layer {
public:
    static Ref<NoviceMissionMainLayer> create() { return make<NoviceMissionMainLayer>(); }
    bool init() override;
    void onEnter() override;

    /// The last mission that was explained.
    inline static int& sm_iNoviceGuideMissionID = ofSession(0);

    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;

private:
    /// A new mission is explained also when it is fulfilled already. Who has been told with a letter is led there at
    /// once.
    void openMission(bool isTold);
    void explain();
    /// Whoever comes back from elsewhere hears it once more, unless he goes on at once.
    void recall(const GuideSight& sight);
    /// Where she has told him to go nobody has to look for the way.
    void leadOn();
    /// What a mission brings that he has just seen, or that the captain's riders have brought along.
    void takeUnasked();
    /// Presses for the player what needs no thought, once after each thing that he does.
    void pressFor(const GuideSight& sight);
    static bool isPressedFor(const GuideSight& sight);

    void endExplanation();
    /// She goes on later.
    void hush();
    /// While the news lie over him he waits, and then says what nobody has seen.
    void rest();
    void goOn();
    /// Looks how far the player is, and shows the next thing.
    void look();
    void show(const GuideSight& sight);
    /// Whatever he points at has to wait.
    bool isExplainedFirst() const;
    /// Riders of his new allies may come first.
    bool awaitsHelp() const;
    enum class Help : uint8_t { None, Glow, Hand };
    /// Who has done such a thing before finds it by its glow, and so does who is busy with something of his own, unless
    /// they hesitate.
    Help getHelp(const GuideSight& sight) const;
    void offer(const std::vector<Node*>& things);
    /// What she says on a map of where he could go: it binds nobody.
    bool isAdvising() const;
    void say(Text line, const std::string& reason = {});
    void follow(float seconds);
    /// She speaks at the foot, unless that would hide what is shown meanwhile. The lord's portrait stays free, too.
    void placeWords();
    /// In the window, where no words may lie.
    std::vector<Rect> findShownAreas() const;
    /// Whether a touch there presses what he points at.
    bool isShown(Point place) const;
    /// Whether nothing else hears the touch.
    bool pressShown(Point place);
    void forgetPress();
    /// Answers a tap where nothing is.
    void remind();

    MissionWay m_oWay;
    GuideVeil* m_pVeil = nullptr;
    RookieGuide* m_pPointer = nullptr;
    /// Around each thing that he lets the player choose from.
    std::vector<RookieGuide*> m_vecOffers;
    NoviceMissionDialogLayer* m_pDialog = nullptr;
    Weak<Node> m_pShown;
    /// What the player has pressed just now.
    Weak<const Node> m_pPressed;
    Thing m_eThing = Thing::None;
    /// What came into view for the hand.
    Thing m_eBrought = Thing::None;
    /// Since when it is the next thing to press, in seconds.
    float m_fHesitates = 0;
    /// Since when he has touched nothing, though there was nothing to read.
    float m_fIdle = 0;
    bool m_bIsStrict = false;
    bool m_bSpeaks = false;
    /// What there is to explain, None for nothing, and whether he does it now.
    Text m_eExplanation = Text::None;
    bool m_bExplains = false;
    /// She has just called him back: the hand helps her.
    bool m_bCalls = false;
    /// Since when she is silent, and since when neither a page nor the menu is open, in seconds.
    float m_fSilent = 0;
    float m_fBack = 0;
    /// How long her words have stood there, in seconds.
    float m_fExplains = 0;
    /// She speaks of something that he sees on his land: he goes there first.
    bool m_bShowsFirst = false;
    /// How long nobody else has told anything, in seconds.
    float m_fQuiet = 1;
    /// So long the veil stays away from what the player has pressed instead.
    float m_fOwnWay = 0;
    bool m_bRests = false;
    /// His new allies have sent him theirs, if they had any.
    bool m_bHasHelp = false;
    Text m_eLine = Text::None;
};
