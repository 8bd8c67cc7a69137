#pragma once

#include <string_view>

#include "engine/scene/Layer.h"

class TalkText;

/// The adviser speaks. A tap goes on to what is left to say, and takes the panel away after the last word.
class TipsLayer final : public Layer {
public:
    static constexpr int kTag = 20'150'804;

    static Ref<TipsLayer> create() { return make<TipsLayer>(); }
    bool init() override;

    /// With its lower edge at this height. The flag asks for "event_move_forward" at the end.
    void show(float bottom, std::string_view text, bool forward = true);

    void touchEnded(const Touch& touch) override;

private:
    void addContinueSign(Node& box);

    TalkText* m_pText = nullptr;
    bool m_bForward = true;
};
