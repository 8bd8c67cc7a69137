/*
 * Builds the help book: a bar of tabs above a parchment, and on it a pager with the chapters side
 * by side. Chapters are made only when they are near: both ways of turning, by tab and by finger,
 * go through load first and then mark the tab.
 */
#include "missions/NewPlayerHelpLayer.h"

#include <algorithm>

#include "localdb/Texts.h"
#include "missions/HelpChapters.h"
#include "missions/HelpPager.h"
#include "uikit/BMLayout.h"
#include "uikit/lists/TabBar.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"

namespace {

/// Of the board.
constexpr float kSheetWidth = 0.98f;
constexpr float kSheetBottom = 0.008f;
/// In pixels: around what is written on it.
constexpr float kEdge = 16;

}  // namespace

bool NewPlayerHelpLayer::init() {
    if (!Layer::init()) return false;
    Node* board = uiAddPage(this, {.title = TranslateUI(Text::HelpBook)}).board;
    std::vector<std::string> chapters;
    for (int chapter = 0; chapter < kHelpChapters; ++chapter) chapters.push_back(getChapterName(chapter));
    m_pTabs = TabBar::addTo(board, chapters);
    m_pTabs->setChosen({this, &NewPlayerHelpLayer::callMenuBack});
    const float bottom = kSheetBottom * board->getHeight();
    // The sheet takes the height that the tabs leave free, less the strip below it, so the tab bar
    // has to be built first.
    const Size sheet{kSheetWidth * board->getWidth(), m_pTabs->getRoom() - bottom};
    board->add(createParchment(sheet), {.at = {board->getWidth() / 2, bottom}, .anchor = {0.5f, 0}});
    const float edge = BMLayout::toUnits(kEdge);
    const Size page{sheet.width - 2 * edge, sheet.height - 2 * edge};
    m_pPager = board->add(HelpPager::create(page, kHelpChapters, {this, &NewPlayerHelpLayer::moveScrollViewOffset}),
                          {.at = {(board->getWidth() - page.width) / 2, bottom + edge}});
    load(0);
    return true;
}

int NewPlayerHelpLayer::getCurPage() const {
    return m_pPager->getPage();
}

// Makes the chapter and its neighbours on both sides, cut off at the ends of the book: page 0
// makes 0 and 1, page 5 makes 4, 5 and 6.
void NewPlayerHelpLayer::load(int page) {
    Node* pages = m_pPager->getContainer();
    const int last = std::min(page + 1, kHelpChapters - 1);
    for (int chapter = std::max(page - 1, 0); chapter <= last; ++chapter) {
        // The tag is the chapter's number, which keeps one that was made earlier from being added
        // twice.
        if (pages->getChildByTag(chapter) != nullptr) continue;
        const float left = static_cast<float>(chapter) * m_pPager->getWidth();
        pages->add(makeChapter(chapter, m_pPager->getContentSize()), {.at = {left, 0}, .tag = chapter});
    }
}

void NewPlayerHelpLayer::callMenuBack(int page) {
    load(page);
    m_pTabs->choose(page);
    m_pPager->turnTo(page);
}

// The pager calls this with its page, so unlike callMenuBack it does not tell the pager to turn.
void NewPlayerHelpLayer::moveScrollViewOffset(int page) {
    load(page);
    m_pTabs->choose(page);
}
