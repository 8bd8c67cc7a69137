/*
 * Turns a battle report into what one reader is told: whether he won, what he gained or lost, and
 * a sentence on it. Judge reads every troop once in hear(), which sums the loot and notes for each
 * kind of fight whether it took place and whether its attackers won. run() draws its conclusions
 * only afterwards, as they need the whole report. The outcome is seen from the reader's side, so
 * the same report can be a victory for one and a defeat for another.
 */
#include "uikit/outcomes/ReportResult.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "base/NodeId.h"
#include "base/NodeType.h"
#include "localdb/Texts.h"
#include "model/battle/BattleType.h"
#include "model/battle/BattleVerdict.h"
#include "model/world/WildHelper.h"
#include "protocol/VLProtocol.pb.h"

namespace {

using RoleReport = battleEnd::RoleInfo;
using TroopReport = battleEnd::RoleInfo::TroopInfo;

/// What an occupation is called, when it is the reader's and when it is somebody else's.
struct Occupation {
    NodeType place;
    Text own;
    Text other;
};
/// Looks like a village, and is called one.
constexpr auto kHamlet = static_cast<NodeType>(6);
// Looked up by place, and the first match counts. A place that is not listed gives no note.
constexpr Occupation kOccupations[] = {{NodeType::Village, Text::YouOccupiedPlace, Text::LordOccupiedPlace},
                                       {kHamlet, Text::YouOccupiedPlace, Text::LordOccupiedPlace},
                                       {NodeType::RebelCamp, Text::YouOccupiedPlace, Text::LordOccupiedPlace},
                                       {NodeType::City, Text::YouOccupiedCity, Text::LordOccupiedCity},
                                       {NodeType::SmallWonder, Text::YouOccupiedWonder, Text::LordOccupiedWonder},
                                       {NodeType::MiddleWonder, Text::YouOccupiedWonder, Text::LordOccupiedWonder},
                                       {NodeType::Diamond, Text::YouOccupiedOre, Text::LordOccupiedOre}};

/// From the mildest to the worst.
enum Fight : uint8_t { kRobbery, kAttack, kSiege, kFights };

/// What follows a comma elsewhere begins with a blank and a small letter.
std::string asSentence(std::string words) {
    // Text of blanks alone becomes empty, which is why the next line checks. " you won" becomes
    // "You won"; letters outside a to z are left as they are.
    words.erase(0, words.find_first_not_of(' '));
    if (!words.empty() && words[0] >= 'a' && words[0] <= 'z') words[0] = static_cast<char>(words[0] - 'a' + 'A');
    return words;
}

/// Reads a report troop by troop.
class Judge {
public:
    // The report is kept by reference and must outlive the Judge.
    Judge(const battleEnd& report, int64_t readerId) : m_rReport(report), m_lReaderId(readerId) {}
    ReportResult run();

private:
    struct Side {
        bool isThere = false;
        bool hasWon = false;
    };

    void hear(const RoleReport& role, const TroopReport& troop);
    void noteVictory(const RoleReport& role, BattleType type);
    std::string getWildNote() const;
    std::string getOccupationNote(const RoleReport& role, BattleType type) const;
    std::string assembleNote() const;
    /// He may wonder why so few have fallen.
    bool tellOfFlight();
    bool hasWon() const;
    bool hasWonAlone(const Side& attack) const;
    const Side* findDecisive() const;

    NodeType getPlace() const { return static_cast<NodeType>(m_rReport.dstnodetype()); }
    /// Around the cities.
    bool isInWildLand() const { return getLandId(m_rReport.dstnodeid()) >= 5; }

    const battleEnd& m_rReport;
    int64_t m_lReaderId;
    ReportResult m_oResult;
    // Both arrays are indexed by Fight, and findDecisive() relies on its order from mild to bad.
    std::array<Side, kFights> m_arrSides;
    std::array<bool, kFights> m_arrIsReaders{};
    /// Attackers whom nobody plays.
    Side m_oNobody;
    int64_t m_lTakenGrain = 0;
    int64_t m_lTakenIron = 0;
    std::string m_oStrWildNote;
    std::string m_oStrOccupationNote;
};

ReportResult Judge::run() {
    for (const RoleReport& role : m_rReport.roleinfo()) {
        for (const TroopReport& troop : role.troopinfo()) hear(role, troop);
    }
    // A reader who did not attack has lost what all the robbers took together, so the sum replaces
    // his own and is negative: 300 grain taken becomes -300.
    if (m_arrSides[kRobbery].isThere && !m_oResult.isAttacker) {
        m_oResult.grain = -m_lTakenGrain;
        m_oResult.iron = -m_lTakenIron;
    }
    // The verdict comes before the note and the reason. tellOfFlight() adds to the finished note,
    // and is asked only after a victory; if it has something to tell, no reason is given.
    m_oResult.hasWon = hasWon();
    m_oResult.note = assembleNote();
    if (!m_oResult.hasWon || !tellOfFlight()) m_oResult.reason = BattleVerdict(m_rReport).getReason();
    return m_oResult;
}

void Judge::hear(const RoleReport& role, const TroopReport& troop) {
    const auto type = static_cast<BattleType>(troop.battletype());
    const BattleType purpose = getPurpose(type);
    const bool isReaders = role.has_roleid() && role.roleid() == m_lReaderId;
    // Summed over all troops, whoever leads them, since run() may need the total for the defender.
    m_lTakenGrain += troop.robgrain();
    m_lTakenIron += troop.robiron();
    if (isReaders) {
        m_oResult.grain += troop.robgrain();
        m_oResult.iron += troop.robiron();
        m_oResult.exploit += troop.exploitnum();
    }
    // Defenders count for loot and merit only. The sides record attackers.
    if (!isAttacker(type)) return;
    const Fight fight = purpose == BattleType::Rob ? kRobbery : purpose == BattleType::Attack ? kAttack : kSiege;
    // A victory has a type of its own, AttackWon for Attack for instance, so a type that differs
    // from its purpose has won.
    const bool hasWon = type != purpose;
    Side& side = m_arrSides[fight];
    if (!role.has_roleid()) {
        // Attackers without a player count only when they attack. Their victory goes to m_oNobody
        // and not to the side, which hasWonAlone() keeps apart.
        if (fight != kAttack) return;
        side.isThere = m_oNobody.isThere = true;
        m_oNobody.hasWon = m_oNobody.hasWon || hasWon;
        return;
    }
    side.isThere = true;
    // One victorious troop is enough for its side, whatever became of the others.
    side.hasWon = side.hasWon || hasWon;
    if (hasWon) noteVictory(role, type);
    if (!isReaders) return;
    m_oResult.isAttacker = true;
    m_arrIsReaders[fight] = true;
}

void Judge::noteVictory(const RoleReport& role, BattleType type) {
    // With several victorious troops the last one decides the words.
    if (type == BattleType::AttackWon) m_oStrWildNote = getWildNote();
    if (getPurpose(type) == BattleType::Occupy) m_oStrOccupationNote = getOccupationNote(role, type);
}

std::string Judge::getWildNote() const {
    // Takes the fourth to sixth digit from the right: 12345678 leaves 345678, and then 345.
    const int kind = WildHelper::getWildKindByWildType(m_rReport.basewildid() % 1'000'000 / 1000);
    if (getPlace() == NodeType::Wild && isInWildLand() && kind == 1) return TranslateUI(Text::YouOccupiedWildLand);
    return getPlace() == NodeType::City ? TranslateUI(Text::CityFellIntoChaos) : std::string();
}

std::string Judge::getOccupationNote(const RoleReport& role, BattleType type) const {
    // These two outcomes are told the same way at any place and to any reader, so they come before
    // the table.
    if (type == BattleType::OccupyWon2) return TranslateUI(Text::OccupiersDrivenOut);
    if (type == BattleType::OccupyWon3) return TranslateUI(Text::OccupierReplaced);
    const auto* words = std::ranges::find(kOccupations, getPlace(), &Occupation::place);
    if (words == std::end(kOccupations)) return {};
    if (role.roleid() == m_lReaderId) return TranslateUI(words->own);
    return formatStr(TranslateUI(words->other), role.rolename());
}

// Merit comes first, then the occupation, then the wild land. A comma is set only between parts
// that aren't empty, so a missing one leaves no trace.
std::string Judge::assembleNote() const {
    std::string note;
    if (m_oResult.exploit != 0)
        note = TranslateUI(Text::YouHaveGained) + " " + std::to_string(m_oResult.exploit) + " " +
               TranslateUI(Text::GainedExploit);
    for (const std::string& more : {m_oStrOccupationNote, m_oStrWildNote}) {
        if (!note.empty() && !more.empty()) note += ",";
        note += more;
    }
    return asSentence(note);
}

bool Judge::tellOfFlight() {
    const BattleVerdict verdict(m_rReport);
    // Speaks only if losers are left and, when the attackers won, only in the wild land. Otherwise
    // the note stays untouched and run() gives the reason.
    if (!verdict.areLosersLeft || (verdict.haveAttackersWon && !isInWildLand())) return false;
    if (!m_oResult.note.empty()) m_oResult.note += ". ";
    m_oResult.note += verdict.haveAttackersWon ? TranslateUI(Text::GuardsHaveFled) : verdict.getReason();
    return true;
}

bool Judge::hasWon() const {
    const Side& attack = m_arrSides[kAttack];
    // A plain attack has rules of its own. As soon as someone robs or besieges, the decisive fight
    // counts instead.
    if (attack.isThere && !m_arrSides[kRobbery].isThere && !m_arrSides[kSiege].isThere) return hasWonAlone(attack);
    const Side* decisive = findDecisive();
    // An attacker wins if his side won, a defender if it didn't. Without a decisive fight it
    // counts as lost.
    return decisive != nullptr && decisive->hasWon == m_oResult.isAttacker;
}

/// Where nobody came to rob or to stay.
bool Judge::hasWonAlone(const Side& attack) const {
    // In the wild land an attack that failed counts as lost for whoever reads it, unless the place
    // is of the kind Other.
    if (!attack.hasWon && isInWildLand() && getPlace() != NodeType::Other) return false;
    // Against attackers whom nobody plays, the reader has won if none of them did.
    if (m_oNobody.isThere) return !m_oNobody.hasWon;
    return attack.hasWon == m_oResult.isAttacker;
}

/// The worst that the reader took part in. Who did not looks at the mildest; three at once are too much for him.
const Judge::Side* Judge::findDecisive() const {
    // From the worst down: whoever took part in both an attack and a siege is judged by the siege.
    for (const Fight fight : {kSiege, kAttack, kRobbery}) {
        if (m_arrIsReaders[fight]) return &m_arrSides[fight];
    }
    if (std::ranges::all_of(m_arrSides, &Side::isThere)) return nullptr;
    // The array runs from mild to bad, so the first one found is the mildest. If no attacker came
    // at all, the result is null.
    const auto* mildest = std::ranges::find_if(m_arrSides, &Side::isThere);
    return mildest != m_arrSides.end() ? mildest : nullptr;
}

}  // namespace

ReportResult judgeBattle(const battleEnd& report, int64_t readerId) {
    return Judge(report, readerId).run();
}
