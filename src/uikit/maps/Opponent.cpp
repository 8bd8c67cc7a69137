#include "uikit/maps/Opponent.h"

#include "localdb/Texts.h"
#include "uikit/maps/WildLook.h"

Opponent::Opponent(const WildNode& wild) : m_pWild(&wild) {}

Opponent::Opponent(const BaseTrial& trial) : m_pTrial(&trial) {}

Forecast Opponent::foresee(const Troop& troop, const std::vector<int>& props) const {
    return m_pTrial != nullptr ? ::foresee(troop, *m_pTrial, props) : ::foresee(troop, *m_pWild, props);
}

bool Opponent::mayHideMore() const {
    return m_pWild != nullptr && ::mayHideMore(*m_pWild);
}

std::string Opponent::getName() const {
    if (m_pWild == nullptr) return {};
    return TranslateUI(isVarnsCamp(*m_pWild) ? Text::LordVarn : Text::Rebels);
}
