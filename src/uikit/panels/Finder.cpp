#include "uikit/panels/Finder.h"

#include "engine/controls/EditBox.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Crest.h"
#include "uikit/panels/LordParts.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Of the board; the list has the rest.
constexpr float kSearchHeight = 0.1f;
constexpr float kSearchY = 1 - 0.055f;
constexpr float kNoteX = 0.5f;
constexpr float kAskX = 0.82f;

}  // namespace

Finder* Finder::addTo(Node* board, const FinderOptions& options) {
    return board->add(make<Finder>(options, board->getContentSize()));
}

bool Finder::init(const FinderOptions& options, Size size) {
    setContentSize(size);
    m_oOptions = options;
    m_pName = add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                   .size = {0.42f * size.width, BMLayout::toUnits(54)},
                                   .placeholder = options.placeholder,
                                   .placeholderColor = kOnBoard.caption}),
                  {.at = at(0.255f, kSearchY)});
    uiAddButton(this, TranslateUI(Text::Search), 0.61f, kSearchY, {this, &Finder::callSearch}, ButtonSize::M,
                ButtonRank::Quiet);
    uiAddButton(this, TranslateUI(Text::RefreshList), 0.845f, kSearchY, {this, [this] { ask(""); }}, ButtonSize::M,
                ButtonRank::Quiet);
    Node* below = add(Node::create());
    below->setContentSize({size.width, (1 - kSearchHeight) * size.height});
    m_pList = RowList::addTo(
        below, {.columns = {{options.who, kNameX, true},
                            {options.note, kNoteX},
                            {options.action.empty() ? TranslateUI(Text::ActionColumn) : options.action, kAskX}},
                .fill = {this, &Finder::fillRow},
                .nothing = options.nothing});
    keepLoaded(this, &Finder::load);
    return m_pList != nullptr;
}

void Finder::ask(const std::string& name) {
    m_oStrAsked = name;
    name.empty() ? m_oOptions.refresh() : m_oOptions.search(name);
}

void Finder::callSearch() {
    const std::string& name = m_pName->getText();
    if (m_oOptions.isSearchable(name)) ask(name);
}

void Finder::show(const std::vector<Candidate>& candidates) {
    m_vecCandidates = candidates;
    m_oStrShown = m_oStrAsked;
    m_pList->reload(static_cast<int>(candidates.size()));
    m_pList->scrollToTop();
}

void Finder::markAsked(int64_t id) {
    for (Candidate& candidate : m_vecCandidates) {
        if (candidate.id == id) candidate.state = Candidate::WasAsked;
    }
    m_pList->reload(static_cast<int>(m_vecCandidates.size()));
}

void Finder::fillRow(TableCell* row, int index) {
    const Candidate& candidate = m_vecCandidates[static_cast<size_t>(index)];
    const bool wasAsked = candidate.state == Candidate::WasAsked;
    m_oOptions.hasCrests ? uiAddCrest(row, candidate.name, kArmsX) : uiAddArms(row, candidate.name);
    m_pList->write(row, {candidate.name, candidate.note, wasAsked ? m_oOptions.asked : std::string()});
    if (candidate.state != Candidate::CanBeAsked) return;
    MenuItem* button =
        uiAddButton(row, m_oOptions.ask, kAskX, 0.5f, {this, [this, id = candidate.id] { m_oOptions.act(id); }},
                    ButtonSize::M, ButtonRank::Act);
    nameThing(*button, m_oOptions.named);
}
