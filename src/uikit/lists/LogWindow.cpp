/*
 * Moves a window of at most m_iMostRows rows over the loaded entries in steps of kStep, so that
 * m_iFirst stays a multiple of it.
 */
#include "uikit/lists/LogWindow.h"

#include <algorithm>

int LogWindow::getRows() const {
    return std::min(m_iEntries - m_iFirst, m_iMostRows);
}

void LogWindow::setEntries(int entries) {
    m_iEntries = entries;
    while (m_iFirst > 0 && m_iFirst >= m_iEntries) m_iFirst -= kStep;
}

bool LogWindow::take(int entries) {
    // Judged before the entries are added: a full window moves on if it ended at the last one.
    const bool moves = isFull() && m_iFirst + m_iMostRows == m_iEntries && entries > 0;
    m_iEntries += entries;
    m_bIsWhole = entries < kStep;
    if (moves) m_iFirst += kStep;
    return moves;
}

LogWindow::Pull LogWindow::goBack() {
    if (m_iFirst == 0) return Pull::Nothing;
    m_iFirst -= kStep;
    return Pull::Moved;
}

LogWindow::Pull LogWindow::goOn() {
    if (m_iFirst + getRows() == m_iEntries) return m_bIsWhole ? Pull::Nothing : Pull::Ask;
    m_iFirst += kStep;
    return Pull::Moved;
}
