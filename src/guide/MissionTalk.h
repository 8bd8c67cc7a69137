#pragma once

#include "guide/Since.h"
#include "localdb/Texts.h"

struct GuideSight;

/// When the adviser tells why a mission matters: as soon as the player can listen, and once more when he comes back
/// from elsewhere before he has read it.
class MissionTalk {
public:
    explicit MissionTalk(const double& now) : m_oBegan(now), m_oSilent(now), m_oBack(now) {}

    /// None for nothing.
    void prepare(Text words);
    Text getWords() const { return m_eWords; }
    bool isWaiting() const { return m_eWords != Text::None && !m_bTells; }
    bool isTelling() const { return m_bTells; }
    void begin();
    /// She goes on later.
    void breakOff() { m_bTells = false; }
    /// He has gone on.
    void end();

    /// Looks whether he is elsewhere, or comes back and does nothing: then she calls him to what he is shown.
    void followHim(const GuideSight& shown, double idleSeconds);
    /// The hand helps her.
    bool isCalling() const { return m_bCalls; }
    void stopCalling() { m_bCalls = false; }

private:
    Text m_eWords = Text::None;
    bool m_bTells = false;
    bool m_bCalls = false;
    Since m_oBegan;
    /// Since her last words.
    Since m_oSilent;
    /// Since neither a page nor the menu was open.
    Since m_oBack;
};
