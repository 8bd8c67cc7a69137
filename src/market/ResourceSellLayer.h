#pragma once

#include <limits>

#include "engine/scene/Layer.h"
#include "market/MarketTrade.h"
#include "model/city/Building.h"
#include "model/shop/Reward.h"

class CountPicker;
class EditBox;
class Label;
class MenuItem;
class Scales;
class Slider;

/// The form in which the player sets how much grain or iron he trades, and what he asks of other players for it.
class ResourceSellLayer final : public Layer {
public:
    /// What he has offered to other players, the function shows.
    static Ref<ResourceSellLayer> create(const Ref<Building>& market, MarketTrade trade, RsType type,
                                         const Callback<>& offered = {}) {
        return make<ResourceSellLayer>(market, trade, type, offered);
    }
    bool init(const Ref<Building>& market, MarketTrade trade, RsType type, const Callback<>& offered);

private:
    bool isBuying() const { return m_eTrade == MarketTrade::BuyOnBlackMarket; }
    bool isPriceChosen() const { return m_eTrade == MarketTrade::SellToPlayers; }
    /// What he gives and what he gets, on a pair of scales.
    void addBalance(Node* panel);
    /// The dark board below his scales, on which he trades.
    static Node* addCounter(Node* panel);
    void addAmount(Node* panel);
    void addPrice(Node* panel);
    void addTotal(Node* panel);
    /// Whoever asks more than others waits long for a buyer.
    void compareWithOthers(Node* panel);

    void callPriceSlider(Slider* slider);
    void priceEntered();
    void askAsOthers();
    void showPrice(float price);
    void refreshTotal();

    void callSellResource();
    void callConfirmTrade();
    void respTrade(int status);
    void closeWhenTold();

    Ref<Building> m_pMarket;
    Callback<> m_oOffered;
    MarketTrade m_eTrade{};
    RsType m_eType{};
    float m_fPrice = 0;
    /// The lowest that others ask.
    float m_fOthersPrice = std::numeric_limits<float>::max();
    /// Nobody knows yet whether the last trade went through.
    bool m_bIsOpenTrade = false;
    /// By the trade that was sent last.
    Reward m_oGain;
    CountPicker* m_pAmount = nullptr;
    EditBox* m_pPrice = nullptr;
    /// Null where the price is fixed.
    Slider* m_pPriceSlider = nullptr;
    /// Before the tax, where there is one.
    Label* m_pTotal = nullptr;
    Label* m_pTax = nullptr;
    Scales* m_pScales = nullptr;
    /// What he parts with, and what he gets for it in the end.
    Label* m_pGiven = nullptr;
    Label* m_pGained = nullptr;
    MenuItem* m_pConfirm = nullptr;
};
