#include "uikit/maps/Opponent.h"

#include "localdb/Texts.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/maps/WildLook.h"

Opponent::Opponent(const WildNode& wild) : m_pWild(&wild) {}

Opponent::Opponent(const BaseTrial& trial) : m_pTrial(&trial) {}

Opponent::Opponent(const Ref<Email>& seen, ActionType action) : m_pSeen(seen), m_eAction(action) {}

Forecast Opponent::foresee(const Troop& troop, const std::vector<int>& props) const {
    if (m_pSeen != nullptr) return ::foresee(troop, m_pSeen->getArgs().scoutend(), m_eAction, props);
    return m_pTrial != nullptr ? ::foresee(troop, *m_pTrial, props) : ::foresee(troop, *m_pWild, props);
}

bool Opponent::mayHideMore() const {
    return m_pWild != nullptr && ::mayHideMore(*m_pWild);
}

std::string Opponent::getName() const {
    if (m_pSeen != nullptr) return TranslateUI(Text::DefendersTab);
    if (m_pWild == nullptr) return {};
    return TranslateUI(isVarnsCamp(*m_pWild) ? Text::LordVarn : Text::Rebels);
}
