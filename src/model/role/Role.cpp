/*
 * Keeps a lord's titles as a list without duplicates, and gives a new lord the text for having no
 * alliance.
 */
#include "model/role/Role.h"

#include <algorithm>

#include "base/BMLog.h"
#include "localdb/Texts.h"

namespace {}  // namespace

Role::Role() {
    setAllianceName(TranslateUI(Text::NoAlliance));
}

void Role::addTitle(int title) {
    if (std::find(m_vecTitles.begin(), m_vecTitles.end(), title) != m_vecTitles.end()) return;
    LOG_DEBUG("Add Title %d", title);
    m_vecTitles.push_back(title);
}

void Role::removeTitle(int title) {
    // std::erase returns how many went, so a title he doesn't hold is passed over without a log
    // line.
    if (std::erase(m_vecTitles, title) > 0) LOG_DEBUG("remove Title %d", title);
}

bool Role::isTitle(int title) const {
    return std::find(m_vecTitles.begin(), m_vecTitles.end(), title) != m_vecTitles.end();
}
