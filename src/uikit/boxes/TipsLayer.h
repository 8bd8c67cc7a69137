#pragma once

#include <functional>
#include <string_view>

#include "engine/scene/Layer.h"

class SpeechBox;

/// The adviser speaks. A tap goes on to what is left to say, and takes the panel away after the last word.
class TipsLayer final : public Layer {
public:
    static constexpr int kTag = 20'150'804;

    static Ref<TipsLayer> create() { return make<TipsLayer>(); }
    bool init() override;

    /// With its lower edge at this height. The flag asks for "event_move_forward" at the end.
    void show(float bottom, std::string_view text, bool forward = true);

    /// A tap on a place for which this holds is what the adviser asks for: it ends the speech at once.
    void setIsAsked(const std::function<bool(Point place)>& isAsked) { m_oIsAsked = isAsked; }

    void touchEnded(const Touch& touch) override;

private:
    std::function<bool(Point)> m_oIsAsked;
    SpeechBox* m_pBox = nullptr;
    bool m_bForward = true;
};
