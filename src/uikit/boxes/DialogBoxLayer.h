#pragma once

#include "localdb/TextConfig.h"
#include "uikit/boxes/PanelBox.h"

/// Confirms what the player spends. A check box can go with it.
///
///     add(DialogBoxLayer::create({.before = TranslateUI(Text::Spend), .amount = 25, .after =
///     TranslateUI(Text::Instead)},
///                                {this, &HeroTrainLayer::reqSpeedTrain}), {.z = 3});
class DialogBoxLayer final : public PanelBox {
public:
    using Call = Callback<DialogBoxLayer*>;

    static Ref<DialogBoxLayer> create(const PriceText& price, const Call& confirmed) {
        return make<DialogBoxLayer>(price, confirmed);
    }
    /// Asks in front of all screens. The player can choose not to be asked again: the function hears of each change.
    static void ask(const PriceText& price, const Call& confirmed, const Callback<bool>& silenced);
    bool init(const PriceText& price, const Call& confirmed);

    void setTitle() { addTitle(); }
    /// Shows the check box; the function runs each time it is toggled.
    void setSecondTarget(std::string_view caption, const Call& toggled);
    bool isChecked() const { return m_bChecked; }

private:
    void callConfirm();
    void callCheck();
    void showCheck();

    Node* m_pCheckMark = nullptr;
    Call m_oConfirmed;
    Call m_oToggled;
    bool m_bChecked = false;
};
