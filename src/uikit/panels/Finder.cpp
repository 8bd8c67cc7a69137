#include "uikit/panels/Finder.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/controls/EditBox.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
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
/// Side by side.
constexpr size_t kInLine = 3;
// In the pixels of pictures.
constexpr float kCardHeight = 288;
constexpr float kBetweenCards = 6;
// Of a card.
constexpr float kArms = 0.53f;
constexpr float kAskY = 0.115f;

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
    m_pList = RowList::addTo(below, {.hasBar = false,
                                     .fill = {this, &Finder::fillRow},
                                     .height = [](int) { return BMLayout::toUnits(kCardHeight); },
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
    reload();
    m_pList->scrollToTop();
}

void Finder::reload() {
    m_pList->reload(static_cast<int>((m_vecCandidates.size() + kInLine - 1) / kInLine));
}

void Finder::markAsked(int64_t id) {
    for (Candidate& candidate : m_vecCandidates) {
        if (candidate.id == id) candidate.state = Candidate::WasAsked;
    }
    reload();
}

void Finder::fillRow(TableCell* row, int index) {
    const auto first = static_cast<size_t>(index) * kInLine;
    for (size_t i = first; i < std::min(first + kInLine, m_vecCandidates.size()); ++i) {
        const Size size{row->getWidth() / kInLine, row->getHeight()};
        const float gap = BMLayout::toUnits(kBetweenCards);
        const Ref<NineSlice> card =
            NineSlice::create("SecondUIIcon/danchukuangliebiao.png", {size.width - gap, size.height - gap});
        row->add(card, {.at = {(static_cast<float>(i - first) + 0.5f) * size.width, size.height / 2}});
        fillCard(card.get(), m_vecCandidates[i]);
    }
}

void Finder::fillCard(Node* card, const Candidate& candidate) {
    const std::string picture = m_oOptions.hasCrests ? getCrest(candidate.name) : getArms(candidate.name);
    if (const Ref<Sprite> arms = Sprite::create(picture))
        card->add(arms, {.at = card->at(0.5f, 0.72f), .scale = kArms * card->getHeight() / arms->getHeight()});
    const float width = 0.92f * card->getWidth();
    card->add(Label::create(asWritten(candidate.name),
                            {.font = "Title", .size = 31, .color = kOnPanel.value, .maxWidth = width}),
              {.at = card->at(0.5f, 0.4f)});
    card->add(Label::create(formatStr("%s %s", m_oOptions.note, candidate.note),
                            {.size = 25, .color = kOnPanel.caption, .maxWidth = width}),
              {.at = card->at(0.5f, 0.29f)});
    if (candidate.state == Candidate::WasAsked) {
        card->add(
            Label::create(m_oOptions.asked, {.font = "Title", .size = 26, .color = kOnPanel.good, .maxWidth = width}),
            {.at = card->at(0.5f, kAskY)});
    }
    if (candidate.state != Candidate::CanBeAsked) return;
    const auto ask = [this, id = candidate.id] { m_oOptions.act(id); };
    nameThing(*uiAddButton(card, m_oOptions.ask, 0.5f, kAskY, {this, ask}, ButtonSize::L), m_oOptions.named);
}
