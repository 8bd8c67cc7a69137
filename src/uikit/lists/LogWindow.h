#pragma once

#include <limits>

/// Which rows of a long log a list shows: no more than it can carry at a time. Pulls move the window over what has been
/// loaded, and beyond it more is to be asked for.
class LogWindow {
public:
    /// The server tells of so many entries at a time, and so many rows a pull brings.
    static constexpr int kStep = 20;

    explicit LogWindow(int mostRows = std::numeric_limits<int>::max()) : m_iMostRows(mostRows) {}

    /// All rows that are loaded.
    int getEntries() const { return m_iEntries; }
    int getFirst() const { return m_iFirst; }
    int getRows() const;

    /// The log is loaded anew, or has changed.
    void setEntries(int entries);
    /// The answer to a pull: so many more entries. Less than a step ends the log. True when the window has moved on.
    bool take(int entries);

    enum class Pull { Nothing, Moved, Ask };
    Pull goBack();
    Pull goOn();

private:
    bool isFull() const { return getRows() == m_iMostRows; }

    int m_iMostRows;
    int m_iEntries = 0;
    int m_iFirst = 0;
    bool m_bIsWhole = false;
};
