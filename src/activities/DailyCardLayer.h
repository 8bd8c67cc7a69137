#pragma once

#include "activities/ActivityCSUILayer.h"
#include "localdb/TextConfig.h"

/// A card that pays its holder diamonds once a day. Without one the button leads to the recharge, where it is sold.
class DailyCardLayer : public ActivityCSUILayer {
protected:
    struct Texts {
        Text title;
        Text caption;
        /// Holds the day's diamonds.
        Text description;
    };
    bool init(std::string_view layout, const Texts& texts);

    struct Card {
        bool isOwned = false;
        /// Server milliseconds; 0 for never.
        int64_t lastClaim = 0;
        int diamonds = 0;
    };
    void showCard(const Card& card);
    int getDiamonds() const { return m_oCard.diamonds; }
    /// The shop, where cards are sold.
    void callRecharge();

    virtual void claim(const Callback<int>& answered) = 0;
    /// How long the card still pays, in "shengyu_lb".
    virtual void showRest(TargetState today) = 0;

private:
    void resetBtnState(TargetState state);
    void callOk();
    void respGetReward(int status);

    Text m_eDescription{};
    Card m_oCard;
    TargetState m_eToday = TargetState::Locked;
};
