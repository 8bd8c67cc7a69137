#include "model/activities/CopyRun.h"

#include "base/Format.h"

std::string CopyRun::profileToString() const {
    return formatStr("id=%lld,level=%d,heroid=%lld,gate=%d,troopSize=%d", m_oCopyData.id, m_oCopyData.level,
                     m_oCopyData.heroid, m_oCopyData.gate, m_oCopyData.troopSize);
}
