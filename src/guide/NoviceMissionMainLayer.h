#pragma once

#include "base/Lifetime.h"
#include "engine/scene/Layer.h"
#include "guide/Lull.h"
#include "guide/MissionTalk.h"
#include "guide/MissionWay.h"
#include "guide/Patience.h"

class GuidePointer;
class GuideVeil;
class NoviceMissionDialogLayer;

/// Leads the player through the main line's missions, on every city and map: points at what he needs next, and tells
/// him why. Through the first ones he takes him by the hand: then all else lies in the dark. What can be pressed there
/// answers all the same, and where nothing is, the hand calls him.
///
/// Several times in a second he looks around. `MissionWay` knows what comes next, `MissionTalk` what there is to tell
/// first, `Lull` whether the player can listen, and `Patience` how much help he needs; the other parts show it.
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
    void listenToNews();
    /// A new mission is explained also when it is fulfilled already. Who has been told with a letter is led there at
    /// once.
    void openMission(bool isTold);
    void explain();
    /// She goes on later.
    void hush();
    void endExplanation();
    /// Where she has told him to go nobody has to look for the way.
    void leadOn();
    /// While the news lie over him he waits, and then says what nobody has seen.
    void rest();
    void goOn();

    /// Looks how far the player is, and shows the next thing.
    void look();
    /// What waited for a lull.
    void useLull();
    void show(const GuideSight& sight);
    /// All that he shows stays where its thing goes.
    void follow();
    /// Whether she can tell now what she has to tell of the mission.
    bool mayExplain() const;
    /// Whatever he points at has to wait.
    bool isExplainedFirst() const;
    /// Riders of his new allies may come first.
    bool awaitsAllies() const;
    /// What she says on a map of where he could go: it binds nobody.
    bool isAdvising() const;
    /// In the window, where no words may lie.
    std::vector<Rect> findShownAreas() const;

    /// Whether a touch there presses what he points at.
    bool isShown(Point place) const;
    /// Whether nothing else hears the touch.
    bool pressShown(Point place);
    /// Answers a tap where nothing is.
    void remind();
    /// The player presses something else.
    void letGo(const Node* tapped, Point place);

    /// The seconds that have passed on this map.
    double m_dNow = 0;
    MissionWay m_oWay{m_dNow};
    MissionTalk m_oTalk{m_dNow};
    Lull m_oLull{m_dNow};
    Patience m_oPatience{m_dNow};
    GuideVeil* m_pVeil = nullptr;
    GuidePointer* m_pPointer = nullptr;
    NoviceMissionDialogLayer* m_pDialog = nullptr;

    // What he shows now.
    Weak<Node> m_pShown;
    Thing m_eThing = Thing::None;
    bool m_bIsStrict = false;
    /// She says something on the way that has to be read.
    bool m_bSpeaks = false;

    /// She speaks of something that he sees on his land: he goes there first.
    bool m_bShowsFirst = false;
    bool m_bRests = false;
    /// His new allies have sent him theirs, if they had any.
    bool m_bHasHelp = false;
};
