/*
 * Shows lords or alliances as cards to search, visit and ask. A search or a refresh goes out
 * through the callbacks in the options; the answer comes back by show(), which stores the
 * candidates and reloads the list. fillRow() then draws cards from that store, as lords or as
 * alliances. Later news, such as a leader's name or that somebody was asked, changes the store
 * first and then redraws the rows, so the cards themselves keep no state.
 */
#include "uikit/people/Finder.h"

#include <algorithm>
#include <cstdlib>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/controls/EditBox.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/Crest.h"
#include "uikit/people/LordParts.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Of the board; the list has the rest.
constexpr float kSearchHeight = 0.1f;
// The middle of the search line, which lies within the uppermost tenth.
constexpr float kSearchY = 1 - 0.055f;
// In the pixels of pictures.
constexpr float kCardHeight = 298;
constexpr float kBetweenCards = 6;
constexpr float kCardRim = 9;
// Of a card.
constexpr ColorAlpha kPaper{250, 240, 212, 255};
// Where the paper ends and the picture of the lord begins, as a fraction of the height. The three
// values below it are places on the paper.
constexpr float kLordFoot = 0.5f;
constexpr float kNameY = 0.41f;
constexpr float kNoteY = 0.292f;
constexpr float kAskY = 0.145f;

// Of a card of an alliance: who belongs to it stands before its fire, beside its arms.
constexpr float kHallEnd = 0.4f;
// Of the hall's height: figures are larger than the hall, since they begin below its lower edge.
constexpr float kFollowerHeight = 1.32f;
// Places across the hall: first the leader in the middle, then a follower to his left and one to
// his right. addMembers() and addLetter() rely on this order.
constexpr float kFollowers[] = {0.19f, 0.085f, 0.28f};
constexpr float kLetterY = 0.3f;
constexpr float kLetterHeight = 0.22f;
constexpr float kCrestHeight = 0.4f;
constexpr float kHeadsY = 0.43f;
constexpr float kHeadHeight = 0.21f;
constexpr Point kAppeal{0.2f, 0.13f};

/// The leader before his followers, as in the alliance's hall.
void addMembers(Node* hall, const Candidate& alliance) {
    // Counts down to 0, so the leader is added last and stands in front of the others.
    for (size_t i = std::size(kFollowers); i-- > 0;) {
        // The leader may not be known yet; his place stays empty until showLeader() brings the
        // name.
        if (i == 0 && alliance.leader.empty()) continue;
        const Ref<Sprite> follower =
            Sprite::create(i == 0 ? getFigure(alliance.leader) : getListener(alliance.name, static_cast<int>(i)));
        if (follower == nullptr) continue;
        // Both others look at who stands in the middle.
        follower->setFlipX(kFollowers[i] > kFollowers[0]);
        // Followers are 0.85 as high as the leader, 1.122 of the hall instead of 1.32. A fifth of
        // each figure lies below the hall's lower edge.
        const float height = (i == 0 ? kFollowerHeight : 0.85f * kFollowerHeight) * hall->getHeight();
        hall->add(follower,
                  {.at = {kFollowers[i] * hall->getWidth(), -0.2f * height}, .anchor = {0.5f, 0}, .height = height});
    }
}

/// It goes from hand to hand.
void addLetter(Node* hall) {
    // Starts at the left follower; the way below leads to the right one, 0.28 - 0.085 = 0.195 of
    // the hall's width.
    Sprite* letter = hall->add(Sprite::create("emblem/letter.png"),
                               {.at = {kFollowers[1] * hall->getWidth(), kLetterY * hall->getHeight()},
                                .height = kLetterHeight * hall->getHeight()});
    if (letter == nullptr) return;
    const Point way{(kFollowers[2] - kFollowers[1]) * hall->getWidth(), 0};
    const auto pass = [](Point by, float tilt) { return together(sineInOut(moveBy(0.5f, by)), rotateTo(0.5f, tilt)); };
    // The way back is the exact opposite of the way there, so the letter doesn't drift however
    // long it runs.
    letter->run(forever(sequence(pass(way, 12), delay(0.3f), pass(-way, -12), delay(0.3f))));
}

int countMembers(const Candidate& alliance) {
    // Reads the number at the beginning of the note: "12/50" gives 12, and a note that doesn't
    // begin with a number gives 0.
    return std::atoi(alliance.note.c_str());
}

/// Small, all in a row.
void addHeads(Node* card, const Candidate& alliance, float left, float width) {
    constexpr int kMost = 12;
    constexpr float kApart = 0.82f;
    const float size = kHeadHeight * card->getHeight();
    const int count = std::min(countMembers(alliance), kMost);
    // Heads overlap more when there are many: with a size of 100 and a width of 500, 12 heads
    // stand 400 / 11 = 36.4 apart instead of 82. The max() avoids dividing by zero for a single
    // head.
    const float step = std::min(kApart * size, (width - size) / static_cast<float>(std::max(count - 1, 1)));
    // Without a known leader the first place stays free, so the followers don't move when he
    // appears.
    for (int i = alliance.leader.empty() ? 1 : 0; i < count; ++i)
        card->add(Sprite::create(i == 0 ? getHead(alliance.leader) : getFollowersHead(alliance.name, i)),
                  {.at = {left + static_cast<float>(i) * step, kHeadsY * card->getHeight()},
                   .anchor = {0, 0.5f},
                   .height = size});
}

}  // namespace

Finder* Finder::addTo(Node* board, const FinderOptions& options) {
    return board->add(make<Finder>(options, board->getContentSize()));
}

bool Finder::init(const FinderOptions& options, Size size) {
    setContentSize(size);
    // Has to come before the controls, whose callbacks read the options from here.
    m_oOptions = options;
    m_pName = add(EditBox::create({.background = "SecondUIBG/shurukuang03.png",
                                   .size = {0.42f * size.width, BMLayout::toUnits(54)},
                                   .placeholder = options.placeholder,
                                   .color = kOnPanel.value,
                                   .placeholderColor = kOnPanel.wanted}),
                  {.at = at(0.255f, kSearchY)});
    uiAddButton(this, TranslateUI(Text::Search), 0.61f, kSearchY, {this, &Finder::callSearch}, ButtonSize::M,
                ButtonRank::Quiet);
    // An empty name stands for a refresh, see ask().
    uiAddButton(this, TranslateUI(Text::RefreshList), 0.845f, kSearchY, {this, [this] { ask(""); }}, ButtonSize::M,
                ButtonRank::Quiet);
    Node* below = add(Node::create());
    below->setContentSize({size.width, (1 - kSearchHeight) * size.height});
    // A row is as high as a card but at most a third of the list, so three rows always fit.
    m_pList = RowList::addTo(
        below, {.hasBar = false,
                .fill = {this, &Finder::fillRow},
                // All that the server proposes are seen at once.
                .height = [this](int) { return std::min(BMLayout::toUnits(kCardHeight), m_pList->getHeight() / 3); },
                .nothing = options.nothing});
    keepLoaded(this, &Finder::load);
    return m_pList != nullptr;
}

void Finder::ask(const std::string& name) {
    // Noted before the request goes out, so that show() finds the right name even if the answer
    // comes at once.
    m_oStrAsked = name;
    name.empty() ? m_oOptions.refresh() : m_oOptions.search(name);
}

void Finder::callSearch() {
    const std::string& name = m_pName->getText();
    // A name that the options don't accept is dropped without a request.
    if (m_oOptions.isSearchable(name)) ask(name);
}

void Finder::show(const std::vector<Candidate>& candidates) {
    m_vecCandidates = candidates;
    // From now on the list shows the answer to this request.
    m_oStrShown = m_oStrAsked;
    reload();
    m_pList->scrollToTop();
}

void Finder::reload() {
    // Rounds up, so that a last line that isn't full has a row too: 7 candidates with 3 in a line
    // give 9 / 3 = 3 rows.
    m_pList->reload(static_cast<int>((m_vecCandidates.size() + countInLine() - 1) / countInLine()));
}

void Finder::showLeader(std::string_view alliance, const std::string& leader) {
    // Goes by the name, as the answer about a leader carries no id here. A name that is no longer
    // listed changes nothing.
    for (Candidate& candidate : m_vecCandidates) {
        if (candidate.name == alliance) candidate.leader = leader;
    }
    reload();
}

void Finder::markAsked(int64_t id) {
    // Changes the stored state, from which the redrawn card gets its note instead of the button.
    for (Candidate& candidate : m_vecCandidates) {
        if (candidate.id == id) candidate.state = Candidate::WasAsked;
    }
    reload();
}

void Finder::fillRow(TableCell* row, int index) {
    const size_t inLine = countInLine();
    const auto first = static_cast<size_t>(index) * inLine;
    // The last row may have fewer: of 7 candidates with 3 in a line, row 2 begins at 6 and holds
    // only that one.
    for (size_t i = first; i < std::min(first + inLine, m_vecCandidates.size()); ++i) {
        const Size size{row->getWidth() / static_cast<float>(inLine), row->getHeight()};
        const float gap = BMLayout::toUnits(kBetweenCards);
        // Each card is centred in its share of the row and smaller by the gap, so half a gap is
        // left on each side.
        Node* card = row->add(
            Node::create(),
            {.at = {(static_cast<float>(i - first) + 0.5f) * size.width, size.height / 2}, .anchor = {0.5f, 0.5f}});
        card->setContentSize({size.width - gap, size.height - gap});
        // The options decide for the whole list; lords and alliances are never mixed.
        m_oOptions.hasCrests ? fillAlliance(card, m_vecCandidates[i]) : fillLord(card, m_vecCandidates[i]);
    }
}

void Finder::fillLord(Node* card, const Candidate& candidate) {
    const float rim = BMLayout::toUnits(kCardRim);
    const float foot = kLordFoot * card->getHeight();
    const float inner = card->getWidth() - 2 * rim;
    // Paper, likeness and rim are added in this order, so that the rim covers the edges of both.
    card->add(ColorLayer::create(kPaper, {inner, foot - rim}), {.at = {rim, rim}});
    uiAddLikeness(card, Sprite::create(getFigure(candidate.name)), candidate.name,
                  {rim, foot, inner, card->getHeight() - foot - rim});
    card->add(NineSlice::create("alliance/place_rim.png", card->getContentSize()), {.at = card->at(0.5f, 0.5f)});
    const float width = 0.88f * card->getWidth();
    card->add(Label::create(asWritten(candidate.name),
                            {.font = "Title", .size = 32, .color = kOnPanel.value, .maxWidth = width}),
              {.at = card->at(0.5f, kNameY)});
    card->add(Label::create(formatStr("%s %s", m_oOptions.note, candidate.note),
                            {.size = 26, .color = kOnPanel.caption, .maxWidth = width}),
              {.at = card->at(0.5f, kNoteY)});
    if (candidate.state == Candidate::WasAsked) {
        card->add(
            Label::create(m_oOptions.asked, {.font = "Title", .size = 26, .color = kOnPanel.good, .maxWidth = width}),
            {.at = card->at(0.5f, kAskY)});
    }
    // Three cases: one who was asked has the note above, one who can be asked gets the button, and
    // any other state shows neither.
    if (candidate.state != Candidate::CanBeAsked) return;
    addAsking(*card, candidate.id, {0.5f, kAskY}, ButtonSize::M, ButtonRank::Act);
}

void Finder::addAppeal(Node* card, const Candidate& alliance) const {
    const TextStyle style{.font = "Title", .size = 30, .maxWidth = 0.9f * kHallEnd * card->getWidth()};
    const auto write = [&](Text line) {
        card->add(NamePlate::create(TranslateUI(line), style),
                  {.at = card->at(kAppeal.x, kAppeal.y), .anchor = {0.5f, 0.5f}})
            ->fit(0.95f * kHallEnd * card->getWidth());
    };
    // Once asked, the card tells of the letter, and the comparison with others doesn't matter.
    if (alliance.state == Candidate::WasAsked) return write(Text::LetterIsRead);
    // Compares with all candidates in the list, not only those in view, so the words can change
    // with each new answer.
    const auto [fewest, most] = std::ranges::minmax(m_vecCandidates, {}, countMembers);
    const int count = countMembers(alliance);
    // If all are equally large, or there is only one, no size stands out and nothing is said.
    if (countMembers(fewest) == countMembers(most)) return;
    // With 5, 12 and 30 members the 30 are many to help, the 5 a few friends, and the 12 get the
    // words in between.
    const Text appeal = count == countMembers(most)     ? Text::ManyToHelp
                        : count == countMembers(fewest) ? Text::AFewFriends
                                                        : Text::HelpGoesBothWays;
    write(appeal);
}

void Finder::fillAlliance(Node* card, const Candidate& candidate) {
    Node* hall = uiAddHallTo(card, 1);
    // Before the letter, so that it passes in front of the figures.
    addMembers(hall, candidate);
    if (candidate.state == Candidate::WasAsked) addLetter(hall);
    addAppeal(card, candidate);
    const float left = (kHallEnd + 0.04f) * card->getWidth();
    // The right part reaches from 0.44 to 0.96 of the card, a width of 0.52.
    const float width = 0.96f * card->getWidth() - left;
    if (const Ref<Sprite> crest = Sprite::create(getCrest(candidate.name))) {
        const float high = kCrestHeight * card->getHeight();
        card->add(crest, {.at = {left + high / 2, 0.75f * card->getHeight()}, .height = high});
        // The texts begin a tenth of the crest's height after it, and their room is shorter by the
        // same amount.
        const float beside = left + 1.1f * high;
        const float room = width - 1.1f * high;
        card->add(Label::create(asWritten(candidate.name),
                                {.font = "Title", .size = 42, .color = kOnPanel.value, .maxWidth = room}),
                  {.at = {beside, 0.83f * card->getHeight()}, .anchor = {0, 0.5f}});
        card->add(Label::create(formatStr("%s %s", m_oOptions.note, candidate.note),
                                {.size = 30, .color = kOnPanel.caption, .maxWidth = room}),
                  {.at = {beside, 0.65f * card->getHeight()}, .anchor = {0, 0.5f}});
    }
    addHeads(card, candidate, left, width);
    // Visiting is optional: without that callback the card's face doesn't react to taps.
    if (m_oOptions.visit) addWayIn(*card, candidate.id);
    // Back to a fraction of the card, as at() wants it: 0.44 + 0.26 = 0.7.
    const float middle = (left + width / 2) / card->getWidth();
    if (candidate.state == Candidate::WasAsked) {
        card->add(
            Label::create(m_oOptions.asked, {.font = "Title", .size = 32, .color = kOnPanel.good, .maxWidth = width}),
            {.at = card->at(middle, 0.17f)});
    }
    if (candidate.state != Candidate::CanBeAsked) return;
    addAsking(*card, candidate.id, {middle, 0.17f}, ButtonSize::LLL, ButtonRank::Main);
}

void Finder::addWayIn(Node& card, int64_t id) {
    // All that isn't beside the button for asking.
    for (const Rect& part : {Rect{0, 0.34f, 1, 0.66f}, Rect{0, 0, kHallEnd, 0.34f}}) {
        // A bare node with only a size: it can be tapped but shows nothing. The two parts form an
        // L round the lower right corner, where the asking button is.
        const Ref<Node> face = Node::create();
        face->setContentSize({part.width * card.getWidth(), part.height * card.getHeight()});
        uiAddButton(&card, makeButton({.normal = face}, {this, [this, id] { m_oOptions.visit(id); }}),
                    part.x + part.width / 2, part.y + part.height / 2);
    }
}

void Finder::addAsking(Node& card, int64_t id, Point place, ButtonSize size, ButtonRank rank) {
    // Holds the id rather than the candidate, since show() replaces the stored ones while a button
    // may still be there.
    const auto ask = [this, id] { m_oOptions.act(id); };
    MenuItem* button = uiAddButton(&card, m_oOptions.ask, place.x, place.y, {this, ask}, size, rank);
    nameThing(*button, m_oOptions.named);
    // Nobody joins or asks by a tap on a face.
    setAimed(*button);
}
