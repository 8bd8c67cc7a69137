#pragma once

#include <string>

#include "base/SessionSingleton.h"
#include "engine/core/Callback.h"

class GoodsCfg;
class Node;
class getActivity;

/// Applies what the server sends unasked, and the copies of what other players do, whether a screen shows it or not.
/// Each subject in pushes/ observes its own notifications for as long as this object lives.
class Responser final : public Object, public SessionSingleton<Responser> {
public:
    Responser();

    /// Gives up wild land, and tells how it went.
    void reqAbandonWild(int wildId);

    // Other lords.

    /// Wants another lord as a friend, and tells what became of it.
    void reqApplyFriend(int64_t roleId);
    /// Shows another lord's card over a screen, unless that is closed meanwhile.
    static void reqGetRoleInfo(Node* screen, int64_t roleId);

    // Diamonds for money: an order is made here, paid on the platform, and reported here.

    void reqCreateOrderForm(int payType, const GoodsCfg& goods);
    /// The platform has taken the money. The server hears of it now, or after the next login, until it has settled it.
    static void submitPaymentOrderId(const std::string& orderId, const std::string& receipt);
    /// Reports what the server has yet to settle.
    void reqPaymentSuccess();

    /// Finds out whether a reward waits behind one of the open activities.
    void refreshActivityStatus();

    /// Who rules the lands, and what their lords take.
    void reqGetZhuHouInfo();
    /// Sends home a troop that stands at a node. The function hears when it goes; the player is told why not.
    void reqGarrisonManager(int64_t troopId, const Callback<>& goes);

    /// What the player does now.
    enum class GameStatus { Away = 2 };
    void reqGameStatus(GameStatus status);
};
