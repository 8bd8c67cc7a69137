#pragma once

#include <cstdint>

#include "engine/scene/Node.h"
#include "guide/Since.h"

struct GuideSight;
enum class Thing : uint8_t;

/// How the player finds what he shall press: a light around it, or the hand as well.
enum class Help : uint8_t { None, Glow, Hand };

/// How long the guide lets the player look for himself. Who has done such a thing before finds it by its glow, and so
/// does who is busy with something of his own, unless they hesitate.
class Patience {
public:
    explicit Patience(const double& now);

    /// Something else is the next thing to press.
    void noteNew() { m_oShown.restart(); }
    void noteTouch() { m_oTouched.restart(); }
    /// He has something else to read, or waits for an answer.
    void noteWaiting() { m_oFree.restart(); }
    /// He has pressed himself what he was shown: he knows it from now on.
    void notePress(const Node* shown, Thing thing);

    /// He has pressed something else: what that brings him shall shine.
    void noteOwnWay() { m_oOwnWay.restart(); }
    bool isOnOwnWay() const;

    /// Since when he has touched nothing, though he could.
    double getIdleSeconds() const;
    /// Whether he has pressed it just now: the answer may change what it does.
    bool isAnswering(const Node* shown) const;
    Help getHelp(const GuideSight& sight, bool isCalled) const;

private:
    /// Whether it may not be pressed yet, or no longer has to.
    bool isTooEarly(const GuideSight& sight) const;

    Since m_oShown;
    Since m_oTouched;
    Since m_oFree;
    Since m_oOwnWay;
    Since m_oPressed;
    Weak<const Node> m_pPressed;
};
