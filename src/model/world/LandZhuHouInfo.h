#pragma once

#include "model/Field.h"
#include "model/world/LandZhuHouItem.h"

/// The lords of the three lands and their taxes.
class LandZhuHouInfo final : public Object {
public:
    static Ref<LandZhuHouInfo> create() { return Ref<LandZhuHouInfo>::adopt(new LandZhuHouInfo); }

    FIELD(int, GrainRate)
    FIELD(int, IronRate)
    FIELD(int, TexRate)
    /// Milliseconds left of the period, as the server told.
    FIELD(int64_t, EndTime)
    FIELD(int, TimeType)
    /// The snow land's, and below the plain's and the wasteland's.
    FIELD(Ref<LandZhuHouItem>, XueJingZhuHou, LandZhuHouItem::create())
    FIELD(Ref<LandZhuHouItem>, PingYuanZhuHou, LandZhuHouItem::create())
    FIELD(Ref<LandZhuHouItem>, HuangYuanZhuHou, LandZhuHouItem::create())

    /// Whether the role leads one of the three alliances.
    bool isShouHu(int64_t roleId) const;
    /// The first land that the alliance is lord of: 1 to 3, 0 for none.
    int getZhuHouType(int64_t allianceId) const;
};
