#pragma once

#include <string>

#include "engine/controls/MenuItem.h"
#include "engine/text/Label.h"

class NamePlate;
class ProgressBar;
class Sprite;

/// Who the player is and what he owns, across the top of the window. It follows the model every second.
class LordStrip final : public Node {
public:
    static Ref<LordStrip> create() { return make<LordStrip>(); }
    bool init() override;

private:
    void addBackground();
    void addLord();
    void addStocks();
    void addShop();
    /// So far from the button's middle, as a share of its width.
    static Label* addCaption(MenuItem* button, float fromMiddle, const TextStyle& style, float anchor = 0);
    Label* addText(std::string_view text, const TextStyle& style, const Place& place);
    Label* addName(float x, float anchor, int tag);

    void refresh();
    /// What a reply brings flies there in the same moment: it is counted when both are known.
    void refreshSoon();
    void refreshNames();
    void refreshStocks();
    /// A long one ends in dots.
    static void showName(Label* label, std::string& shown, const std::string& name);

    std::string m_strName;
    std::string m_strCity;
    ProgressBar* m_pExperience = nullptr;
    Label* m_pName = nullptr;
    Label* m_pCity = nullptr;
    NamePlate* m_pLevel = nullptr;
    Label* m_pVip = nullptr;
    Label* m_pGrain = nullptr;
    /// While the troops eat more grain than grows.
    Sprite* m_pDwindles = nullptr;
    Label* m_pIron = nullptr;
    Label* m_pCoin = nullptr;
    Label* m_pDiamonds = nullptr;
    bool m_bHasChanged = false;
    /// As they are shown; less than 0 before they are.
    int64_t m_lCoins = -1;
    int64_t m_lDiamonds = -1;
};
