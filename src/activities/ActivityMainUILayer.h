#pragma once

#include "activities/ActivityCSUILayer.h"

class getActivity;

/// The activity centre: the activities that run now, each with its panel. A badge tells where a reward waits.
class ActivityMainUILayer final : public ActivityCSUILayer {
public:
    static Ref<ActivityMainUILayer> create() { return make<ActivityMainUILayer>(); }
    bool init() override;
    /// The screens of all activities, whether they run or not.
    static std::vector<const char*> listPanels();

private:
    void reqGetInfo() override;
    void respGetOpenIds(const getActivity& reply);
    /// Leaves only the entries of activities that run, and fills them in.
    void fillList(const getActivity& activities);
    /// Null where the server doesn't list it.
    Widget* findEntry(int panel) const;
    void showTime(int panel, std::string_view text);
    void fillEntry(Widget& entry);
    void refreshBadges(const getActivity& activities);
    void putReadyFirst();
    void openActivityUIByID(int panel);
    void returned();
    void showScrollHints();

    ScrollWidget* m_pList = nullptr;
    Ref<ActivityCSUILayer> m_pOpen;
    bool m_bFilled = false;
};
