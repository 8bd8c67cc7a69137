#pragma once

#include <string>

#include "guide/GuideSteps.h"
#include "guide/Since.h"

class Node;

/// What the guide shows now.
struct GuideSight {
    Node* node = nullptr;
    Text line = Text::None;
    Thing thing = Thing::None;
    bool isStrict = false;
    /// He speaks, and waits for a tap.
    bool isSpeech = false;
    bool isChoice = false;
    Thing orElse = Thing::None;
    bool isClear = false;
    /// In place of the line: why he goes elsewhere first.
    std::string reason = {};

    /// Whether it needs no thought, and he has opened the page himself: it happens once after each thing that he does.
    bool isPressedForHim() const;
};

/// How far the player is on his way through the mission, and what he does next there. It outlasts a lost connection,
/// and each change of the scene; what he tries in vain is forgotten with the scene.
class MissionWay {
public:
    explicit MissionWay(const double& now) : m_oUntouched(now), m_oPause(now) {}

    GuideSight findNext();
    /// The player has touched something, wherever it is.
    void noteTouch();
    /// What he was shown: he is left alone for a while with what he can't do yet.
    void notePress(Thing thing);
    void forgetRefusals() { m_iRefusals = 0; }
    /// He has read what there was to say.
    static void goOn();

    /// Whether he goes the way that he is shown.
    static bool isFollowed();
    static void setFollowed(bool isFollowed);
    /// Whether he has looked at something else since he was last told what to do.
    static bool hasStrayed();
    static void setStrayed(bool hasStrayed);
    /// Whether he has had time to read what she explains of the mission: nobody hears it twice.
    static bool isTold();
    static void setTold();
    /// Whether he has gone on after this advice: the mission's banner tells the rest.
    static bool isHeard(Text line);
    static void setHeard(Text line);
    /// What has been pressed for him since he last did something.
    static bool isPressed(Thing thing);
    static void setPressed(Thing thing);

private:
    /// From now on he leads through this mission, or to its reward.
    void takeUp(const GuidedMission& mission, bool isFulfilled);
    GuideSight findOnWay(const GuidedMission& mission, const std::vector<GuideStep>& steps, size_t first);

    /// Shows nothing for a while.
    void pause(double seconds);
    bool isPaused() const { return m_oPause.seconds() < m_dPause; }

    /// Since when he has touched nothing.
    Since m_oUntouched;
    /// What was brought into view last: the player may look elsewhere.
    Thing m_eBrought = Thing::None;
    int m_iVainLooks = 0;
    /// How often the player has pressed what he was shown, without coming further.
    int m_iPresses = 0;
    Thing m_eTried = Thing::None;
    int m_iRefusals = 0;
    Since m_oPause;
    /// How many seconds it lasts.
    double m_dPause = 0;
};
