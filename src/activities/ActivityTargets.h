#pragma once

#include "activities/ActivityCSUILayer.h"
#include "model/activities/TargetActivities.h"
#include "uikit/prizes/Targets.h"

class args;
struct TargetPanel;

/// An activity with targets: what each brings, how far the player is, and one button that claims what he has reached.
/// Several activities are shown in this way, each with its own texts and its own layout.
class ActivityTargets final : public ActivityCSUILayer {
public:
    static Ref<ActivityTargets> create(const TargetPanel& panel) { return make<ActivityTargets>(panel); }
    bool init(const TargetPanel& panel);

private:
    void reqGetInfo() override;
    void respGetInfo(const args& reply);
    /// One for each target.
    void addCells();

    void show();
    void showCell(int index);
    /// From the chosen target to what it brings, and to targets outside the row.
    void showPointer();
    std::string describeActivity() const;
    void showProgress();
    void showRewards(const Rewards& rewards);
    void showButton();

    void startCountdown();
    void countDown(int64_t seconds);
    void showTimeLeft(int64_t seconds);

    void callButton();
    void claim(const Target& target, const Callback<int>& answered);
    /// The list asks for its badges when it is shown again. A panel that was opened without it asks for the top bar's.
    void refreshBadge();

    const TargetPanel* m_pPanel = nullptr;
    /// Null when there is only one target.
    ScrollWidget* m_pRow = nullptr;
    Ref<Targets> m_pTargets;
    /// What the server said last.
    TargetOffer m_oOffer;
    /// So many targets, and parts of the next one, are behind him.
    float m_fWay = 0;
    /// The time ran out while the player was looking.
    bool m_bIsOver = false;
};

/// Makes the panels known by their names.
void registerTargetPanels();
