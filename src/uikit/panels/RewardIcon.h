#pragma once

#include "engine/controls/Control.h"

/// A prop with its count. It tells what it is while a finger rests on it.
class RewardIcon final : public Control {
public:
    static Ref<RewardIcon> create(int propId, int count) { return make<RewardIcon>(propId, count); }
    bool init(int propId, int count);

    bool touchBegan(const Touch& touch) override;
    void touchEnded(const Touch& touch) override;
    void touchCancelled(const Touch& touch) override;

private:
    void addInfoLayer();
    void removeInfoLayer();

    int m_iPropId = 0;
};
