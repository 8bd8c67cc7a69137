#pragma once

#include "uikit/widgets/HeldHint.h"

/// A prop with its count. It tells what it is while a finger rests on it.
class RewardIcon final : public HeldHint {
public:
    static Ref<RewardIcon> create(int propId, int count) { return make<RewardIcon>(propId, count); }
    bool init(int propId, int count);

protected:
    Ref<Node> makeHint() const override;

private:
    int m_iPropId = 0;
};
