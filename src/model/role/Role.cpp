#include "model/role/Role.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/TextConfig.h"

namespace {

constexpr int kNoAllianceText = 11;

}  // namespace

Role::Role() {
    setAllianceName(TextConfig::getText(TextFile::StrPool, kNoAllianceText));
}

void Role::addTitle(int title) {
    if (std::find(m_vecTitles.begin(), m_vecTitles.end(), title) != m_vecTitles.end()) return;
    LOG_DEBUG("Add Title %d", title);
    m_vecTitles.push_back(title);
}

void Role::removeTitle(int title) {
    if (std::erase(m_vecTitles, title) > 0) LOG_DEBUG("remove Title %d", title);
}

bool Role::isTitle(int title) const {
    return std::find(m_vecTitles.begin(), m_vecTitles.end(), title) != m_vecTitles.end();
}
