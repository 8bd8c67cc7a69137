#pragma once

#include <functional>

#include "activities/Widgets.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/shop/Target.h"

class WidgetLayer;

/// What the screens of the activity centre have in common: a layout file in the middle of a darkened screen. Its
/// widgets, their places and their pictures stand in the file; the screen only says what depends on the game.
class ActivityCSUILayer : public Layer {
public:
    void onEnter() override;

    /// A reward was claimed here, or is being claimed: fewer may be waiting now.
    bool getHasGetReward() const { return m_iClaims > 0; }
    /// The player goes on elsewhere, and doesn't want to see the list again.
    bool isLeft() const { return m_bLeft; }

protected:
    /// Asks the server how things stand: when the screen opens, and again after a lost connection, which may have taken
    /// an answer with it.
    virtual void reqGetInfo() {}

    /// False when there is no such layout.
    bool init(std::string_view layout, Text title);
    /// A claim counts from its sending on, for the panel may be closed before its answer comes. One that was refused
    /// counts no longer.
    void beginClaim() { ++m_iClaims; }
    void endClaim(int status);
    enum class Earning : uint8_t { Recharge, Otherwise };
    /// The button "ok_btn" claims a reward that is ready. Until then it leads to the recharge, or is greyed out where
    /// the reward is earned otherwise; afterwards the stamp "get_img" stands in its place.
    void showClaim(TargetState state, Earning earning = Earning::Recharge);
    /// Closes the panel, and the activity centre with it.
    void leave();
    /// The button "ok_btn" leads to a place on the region map, where the activity is.
    void addWayToMap(const std::function<void()>& show);
    /// Tells at once and every second how many seconds are left until a time of the server's clock, and 0 at the end.
    /// There is one countdown at a time.
    void countDownTo(int64_t endMillis, const Callback<int64_t>& tell);
    void stopCountDown();

    /// What holds all widgets of the file.
    Widget& getRootLayout() const { return *m_pRootLayout; }

private:
    void tick();

    Widget* m_pRootLayout = nullptr;
    Callback<int64_t> m_oTimeLeft;
    int64_t m_lEndMillis = 0;
    int m_iClaims = 0;
    bool m_bLeft = false;
};
