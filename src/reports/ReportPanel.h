#pragma once

#include "engine/scene/Node.h"
#include "model/shop/Reward.h"

class Email;
class args;
class battleEnd;
class ReportTroops;
struct ReportResult;

/// The upper part of a report: who met, how it ended, and what it brought or cost.
class ReportPanel final : public Node {
public:
    static Ref<ReportPanel> create(const Email& mail, const ReportResult& result, const ReportTroops& troops,
                                   Size size) {
        return make<ReportPanel>(mail, result, troops, size);
    }
    bool init(const Email& mail, const ReportResult& result, const ReportTroops& troops, Size size);
    /// With less it would be crowded.
    static float getLeastHeight(const Email& mail, const ReportResult& result);

private:
    /// Down to there.
    void addScene(const Email& mail, const ReportResult& result, const ReportTroops& troops, float foot);
    /// What it came to in words.
    void addNote(const ReportResult& result, bool isFinding, const Rect& place);
    void addGoods(const ReportResult& result, const Rewards& finds, bool isScouting);
    /// Whoever or whatever else stays with the player. Gives back where the next one begins.
    float addThings(const Rewards& finds, float x);
    void addDefences(const args& report, float y);
    void addRewards(const battleEnd& report);

    /// Holds what the battle brought or cost, below all else.
    Node* m_pGoods = nullptr;
};
