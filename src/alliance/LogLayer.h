#pragma once

#include <string>
#include <utility>
#include <vector>

#include "base/BMClock.h"
#include "engine/scene/Layer.h"
#include "model/Front.h"
#include "uikit/KeepLoaded.h"
#include "uikit/lists/RowList.h"
#include "uikit/panels/Frames.h"

/// A screen with one of the alliance's logs, from the newest entry back. The server tells of a page at a time, and the
/// player pulls the list to read on.
template <class Entry>
class LogLayer : public Layer {
protected:
    /// The list brings its looks; the log does the rest.
    bool initLog(const std::string& title, const char* ground, RowListOptions list) {
        if (!Layer::init()) return false;
        m_pBoard = uiAddPage(this, {.title = title, .ground = ground}).board;
        list.fill = {this,
                     [this](TableCell* row, int index) { fillEntry(row, m_vecEntries[static_cast<size_t>(index)]); }};
        list.pull = 100;
        list.mostRows = 60;
        list.askOlder = {this, [this] { reqOlder(m_lOldest != 0 ? m_lOldest : getMillisServer()); }};
        m_pRows = RowList::addTo(m_pBoard, list);
        if (m_pRows == nullptr) return false;
        keepLoaded(this, &LogLayer::begin);
        return true;
    }
    /// Asks for a page of what was before this time.
    virtual void reqOlder(int64_t time) = 0;
    virtual void fillEntry(TableCell* row, const Entry& entry) = 0;

    /// A page has come, or was refused.
    template <class Page, class GetTime>
    void take(int status, const Page& page, GetTime getTime) {
        if (status != iSUCCESS) return alertRespInfo(status);
        if (std::exchange(m_bBegins, false) && !m_vecEntries.empty()) {
            m_vecEntries.clear();
            m_pRows->reload(0);
            m_pRows->scrollToTop();
        }
        m_vecEntries.insert(m_vecEntries.end(), page.begin(), page.end());
        if (!page.empty()) m_lOldest = getTime(m_vecEntries.back());
        m_pRows->take(page.size());
    }
    /// Something that the player has done himself.
    void addFirst(const Entry& entry) {
        m_vecEntries.insert(m_vecEntries.begin(), entry);
        m_pRows->reload(static_cast<int>(m_vecEntries.size()));
    }

    const Entry& getEntry(int index) const { return m_vecEntries[static_cast<size_t>(index)]; }
    Node* getBoard() const { return m_pBoard; }
    RowList& getRows() const { return *m_pRows; }

private:
    void begin() {
        m_bBegins = true;
        reqOlder(getMillisServer());
    }

    std::vector<Entry> m_vecEntries;
    /// The next page takes the place of all others.
    bool m_bBegins = false;
    /// Of the last entry that is loaded.
    int64_t m_lOldest = 0;
    Node* m_pBoard = nullptr;
    RowList* m_pRows = nullptr;
};
