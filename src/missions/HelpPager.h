#pragma once

#include "engine/views/ScrollView.h"

/// Pages side by side. A finger turns them, one at a time, and lets go of a whole one.
class HelpPager final : public ScrollView {
public:
    /// The function hears of each page that comes into view by a finger.
    static Ref<HelpPager> create(Size page, int count, const Callback<int>& turned) {
        return make<HelpPager>(page, count, turned);
    }
    bool init(Size page, int count, const Callback<int>& turned);

    int getPage() const { return m_iPage; }
    void turnTo(int page);

    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

private:
    void checkScrollViewOffset();

    Callback<int> m_oTurned;
    int m_iPages = 0;
    int m_iPage = 0;
};
