#pragma once

#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"
#include "uikit/Things.h"
#include "uikit/alerts/NameInput.h"
#include "uikit/lists/RowList.h"
#include "uikit/widgets/Buttons.h"

class EditBox;

/// Somebody whom the player can ask for something, once.
struct Candidate {
    enum State : uint8_t { CanBeAsked, WasAsked, IsOutOfReach };

    int64_t id;
    std::string name;
    /// What is told of him.
    std::string note;
    State state = CanBeAsked;
    /// Who leads an alliance, once it is known.
    std::string leader = "";
};

struct FinderOptions {
    /// What is told of each, before it.
    std::string note;
    /// In the box for the name.
    std::string placeholder;
    NoRows nothing = {};
    /// The caption of a row's button, and what stands there afterwards.
    std::string ask;
    std::string asked;
    /// They are alliances, with coats of arms.
    bool hasCrests = false;
    /// What the guide calls the rows' buttons.
    Thing named = Thing::None;

    /// Loads those that the server proposes.
    Callback<> refresh;
    /// Whether a name can be searched for. Tells the player why not.
    bool (*isSearchable)(std::string_view name) = isNameComplete;
    /// Loads the one of this name.
    Callback<const std::string&> search;
    /// Asks somebody, by his id.
    Callback<int64_t> act;
    /// Tells more of the alliance whose card is tapped beside that button.
    Callback<int64_t> visit = {};
};

/// Finds somebody by his name, or among those that the server proposes.
///
///     m_pFinder = Finder::addTo(page.board, {.note = TranslateUI(Text::LevelColumn), ...});
///     m_pFinder->show(candidates);
class Finder final : public Node {
public:
    static Finder* addTo(Node* board, const FinderOptions& options);
    bool init(const FinderOptions& options, Size size);

    void show(const std::vector<Candidate>& candidates);
    /// Who leads an alliance stands in the midst of its members.
    void showLeader(std::string_view alliance, const std::string& leader);
    /// He was asked, and can't be asked again.
    void markAsked(int64_t id);

private:
    /// Loads what is shown anew.
    void load() { ask(m_oStrShown); }
    /// For a name; for those that the server proposes without one.
    void ask(const std::string& name);
    void callSearch();
    void reload();
    /// With those who stand side by side.
    void fillRow(TableCell* row, int index);
    void fillLord(Node* card, const Candidate& candidate);
    void fillAlliance(Node* card, const Candidate& candidate);
    void addWayIn(Node& card, int64_t id);
    void addAsking(Node& card, int64_t id, Point place, ButtonSize size, ButtonRank rank);
    /// Why he should choose the largest one, or the smallest.
    void addAppeal(Node* card, const Candidate& alliance) const;
    /// Lords stand side by side; an alliance has a line of its own.
    size_t countInLine() const { return m_oOptions.hasCrests ? 1 : 3; }

    FinderOptions m_oOptions;
    std::vector<Candidate> m_vecCandidates;
    std::string m_oStrAsked;
    std::string m_oStrShown;
    EditBox* m_pName = nullptr;
    RowList* m_pList = nullptr;
};
