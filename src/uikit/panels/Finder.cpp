/*
 * Shows candidates as cards below a line for searching, either alliances or lords, depending on
 * hasCrests. Requests leave through ask, by the search or refresh function of the options, and the
 * owner hands the answer to show. That replaces m_vecCandidates and reloads the list, which has
 * fillRow build the cards of one row at a time. A card is drawn from its candidate alone, so any
 * change of state goes into the vector first and then through reload.
 */
#include "uikit/panels/Finder.h"

#include <algorithm>

#include "base/Format.h"
#include "base/NumberText.h"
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
// In the pixels of pictures.
constexpr float kCardHeight = 298;
constexpr float kBetweenCards = 6;
constexpr float kCardRim = 9;
constexpr float kAskHeight = 60;
constexpr float kAskSign = 34;
// Of a card.
constexpr float kLordFoot = 0.42f;
constexpr float kAskY = 0.105f;

/// How many places are taken, as "10/50" tells it: a helmet for each tenth.
void addSeats(Node* card, const std::string& members, Point left, float width) {
    constexpr int kSeats = 10;
    const size_t slash = members.find('/');
    // A note without a slash, or with nothing above 0 after it, gives no helmets at all.
    const int most = slash != std::string::npos ? string2int(members.substr(slash + 1)) : 0;
    if (most <= 0) return;
    // Rounds up, so a single member already fills a helmet: "10/50" gives (100 + 49) / 50 = 2,
    // "1/50" gives 1. All ten are filled from "46/50" on.
    const int taken = (kSeats * string2int(members.substr(0, slash)) + most - 1) / most;
    const float step = width / kSeats;
    for (int i = 0; i < kSeats; ++i) {
        const Ref<Sprite> seat = Sprite::create("emblem/helmet.png");
        if (seat == nullptr) return;
        if (i >= taken) {
            seat->setGrey(true);
            seat->setOpacity(90);
        }
        card->add(seat, {.at = {left.x + (static_cast<float>(i) + 0.5f) * step, left.y}, .width = 0.95f * step});
    }
}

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
    // An empty name stands for no search: ask then calls refresh.
    uiAddButton(this, TranslateUI(Text::RefreshList), 0.845f, kSearchY, {this, [this] { ask(""); }}, ButtonSize::M,
                ButtonRank::Quiet);
    Node* below = add(Node::create());
    // The list gets the lower nine tenths of the board; the search line is centred in the tenth
    // above.
    below->setContentSize({size.width, (1 - kSearchHeight) * size.height});
    m_pList =
        RowList::addTo(below, {.hasBar = false,
                               .fill = {this, &Finder::fillRow},
                               .height =
                                   [this](int) {
                                       // With crests three rows share the height: a list 750 high
                                       // has rows of 250 rather than 298. m_pList is set only when
                                       // addTo returns, so the height of such rows mustn't be
                                       // asked for before that.
                                       const float high = BMLayout::toUnits(kCardHeight);
                                       // All that the server proposes are seen at once.
                                       return m_oOptions.hasCrests ? std::min(high, m_pList->getHeight() / 3) : high;
                                   },
                               .nothing = options.nothing});
    keepLoaded(this, &Finder::load);
    return m_pList != nullptr;
}

void Finder::ask(const std::string& name) {
    // Set before the request goes out, because show copies it and an answer might come within the
    // call.
    m_oStrAsked = name;
    name.empty() ? m_oOptions.refresh() : m_oOptions.search(name);
}

void Finder::callSearch() {
    const std::string& name = m_pName->getText();
    // A name that isSearchable turns down sends nothing and leaves the list as it is.
    if (m_oOptions.isSearchable(name)) ask(name);
}

void Finder::show(const std::vector<Candidate>& candidates) {
    m_vecCandidates = candidates;
    m_oStrShown = m_oStrAsked;
    reload();
    // Belongs to a new list only. markAsked reloads without it, as there a card changes and not
    // the choice of candidates.
    m_pList->scrollToTop();
}

void Finder::reload() {
    // Rounds up for a last row that isn't full: 7 candidates at 3 in a line make (7 + 2) / 3 = 3
    // rows, and none make 0.
    m_pList->reload(static_cast<int>((m_vecCandidates.size() + countInLine() - 1) / countInLine()));
}

void Finder::markAsked(int64_t id) {
    for (Candidate& candidate : m_vecCandidates) {
        // Without a match the list is merely drawn again; if an id occurs twice, both cards are
        // marked.
        if (candidate.id == id) candidate.state = Candidate::WasAsked;
    }
    reload();
}

void Finder::fillRow(TableCell* row, int index) {
    const size_t inLine = countInLine();
    const auto first = static_cast<size_t>(index) * inLine;
    // Stops at the last candidate: of 7 at 3 in a line, row 2 starts at 6 and has one card. That
    // card keeps the width of a full row's, as the size comes from inLine.
    for (size_t i = first; i < std::min(first + inLine, m_vecCandidates.size()); ++i) {
        const Size size{row->getWidth() / static_cast<float>(inLine), row->getHeight()};
        const float gap = BMLayout::toUnits(kBetweenCards);
        // Smaller than its cell by the gap and centred in it, so half a gap lies on each side and
        // a whole one between neighbours.
        const Ref<NineSlice> card =
            NineSlice::create("SecondUIIcon/danchukuangliebiao.png", {size.width - gap, size.height - gap});
        row->add(card, {.at = {(static_cast<float>(i - first) + 0.5f) * size.width, size.height / 2}});
        m_oOptions.hasCrests ? fillAlliance(card.get(), m_vecCandidates[i]) : fillLord(card.get(), m_vecCandidates[i]);
    }
}

void Finder::fillLord(Node* card, const Candidate& candidate) {
    const float rim = BMLayout::toUnits(kCardRim);
    const float foot = kLordFoot * card->getHeight();
    uiAddLikeness(card, Sprite::create(getFigure(candidate.name)), candidate.name,
                  {rim, foot, card->getWidth() - 2 * rim, card->getHeight() - foot - rim});
    const float width = 0.9f * card->getWidth();
    card->add(Label::create(asWritten(candidate.name),
                            {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = width}),
              {.at = card->at(0.5f, 0.35f)});
    card->add(Label::create(formatStr("%s %s", m_oOptions.note, candidate.note),
                            {.size = 26, .color = kOnPanel.caption, .maxWidth = width}),
              {.at = card->at(0.5f, 0.235f)});
    // Stands where the button would be. A candidate in neither of the two states handled here gets
    // neither the text nor the button.
    if (candidate.state == Candidate::WasAsked) {
        card->add(Label::create(m_oOptions.asked,
                                {.font = "Title", .size = 26, .color = kOnPanel.caption, .maxWidth = width}),
                  {.at = card->at(0.5f, kAskY)});
    }
    if (candidate.state != Candidate::CanBeAsked) return;
    // Among so many people the words stay quiet.
    const Ref<Node> words = Node::create();
    words->setContentSize({card->getWidth() - 2 * rim, BMLayout::toUnits(kAskHeight)});
    const float sign = BMLayout::toUnits(kAskSign);
    const auto caption = Label::create(
        m_oOptions.ask, {.font = "Title", .size = 26, .color = kOnPanel.good, .maxWidth = width - 1.3f * sign});
    // Centres sign and caption as one, with a fifth of the sign between them. In 300 units a
    // caption of 100 and a sign of 34 leave (300 - 100 - 40.8) / 2 = 79.6 on either side.
    const float left = (words->getWidth() - caption->getWidth() - 1.2f * sign) / 2;
    words->add(Sprite::create("state/plus.png"), {.at = {left + sign / 2, words->getHeight() / 2}, .height = sign});
    words->add(caption, {.at = {left + 1.2f * sign, words->getHeight() / 2}, .anchor = {0, 0.5f}});
    // The id is copied into the function. A reference to the candidate would dangle as soon as
    // show replaces the vector.
    const auto ask = [this, id = candidate.id] { m_oOptions.act(id); };
    nameThing(*uiAddButton(card, makeButton({.normal = words}, {this, ask}), 0.5f, kAskY), m_oOptions.named);
}

void Finder::fillAlliance(Node* card, const Candidate& candidate) {
    const float rim = BMLayout::toUnits(kCardRim);
    const float side = card->getHeight() - 2 * rim;
    uiAddLikeness(card, Sprite::create(getCrest(candidate.name)), candidate.name, {rim, rim, side, side});
    // The square crest ends at side + rim, which leaves two rims before the texts, as many as
    // remain to the right of them.
    const float left = side + 3 * rim;
    const float width = card->getWidth() - left - 2 * rim;
    const auto place = [&](float up) { return Point{left, up * card->getHeight()}; };
    card->add(Label::create(asWritten(candidate.name),
                            {.font = "Title", .size = 42, .color = kOnPanel.value, .maxWidth = width}),
              {.at = place(0.83f), .anchor = {0, 0.5f}});
    card->add(Label::create(formatStr("%s %s", m_oOptions.note, candidate.note),
                            {.font = "Helvetica-Bold", .size = 30, .color = kOnPanel.caption, .maxWidth = width}),
              {.at = place(0.64f), .anchor = {0, 0.5f}});
    addSeats(card, candidate.note, {left, 0.47f * card->getHeight()}, width);
    // The middle of the text column rather than of the card, turned into a fraction of the card's
    // width, which at and uiAddButton take.
    const float middle = (left + width / 2) / card->getWidth();
    if (candidate.state == Candidate::WasAsked) {
        card->add(
            Label::create(m_oOptions.asked, {.font = "Title", .size = 32, .color = kOnPanel.good, .maxWidth = width}),
            {.at = card->at(middle, 0.2f)});
    }
    if (candidate.state != Candidate::CanBeAsked) return;
    const auto ask = [this, id = candidate.id] { m_oOptions.act(id); };
    nameThing(*uiAddButton(card, m_oOptions.ask, middle, 0.2f, {this, ask}, ButtonSize::LLL), m_oOptions.named);
}
