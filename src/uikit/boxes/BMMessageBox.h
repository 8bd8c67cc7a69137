#pragma once

#include <optional>

#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PanelBox.h"

class BMMessageBox;

struct MessageBoxOptions {
    /// "Notice" when empty.
    std::string title = {};
    /// White, in plain letters.
    bool hasPlainTitle = false;
    /// What it is about. A price has its merchant instead.
    const char* emblem = "emblem/scroll.png";
    std::string text = {};
    Color color = kOnBoard.value;
    /// What it asks for.
    std::optional<PriceText> price = {};
    /// Whom it is about, in place of the emblem, with a line of facts for each.
    std::vector<std::string> lords = {};
    std::vector<std::string> lordsFacts = {};
    /// Stands in the upper half of the panel.
    Ref<Layer> content = nullptr;
    /// The caption of the OK button.
    std::string button = {};
    /// That of the second one; "Close" when empty.
    std::string backButton = {};
    /// Grave where something is lost with it.
    ButtonRank rank = ButtonRank::Main;
    /// Asks: there is a second button.
    Callback<BMMessageBox*> ok = {};
    /// What the second button does before it closes the box.
    Callback<BMMessageBox*> back = {};
    /// There is nothing to press but OK.
    bool mustAnswer = false;
    /// Runs after OK and after the close button, not after the second one.
    Callback<BMMessageBox*> closed = {};
};

/// The standard box that tells or asks something. It closes with every button.
///
///     BMMessageBox::show({.text = TranslateUI(Text::AskDissolveTroop), .ok = {this,
///     &TroopInfoLayer::callConfirmDissolve}});
class BMMessageBox final : public PanelBox {
public:
    using Call = Callback<BMMessageBox*>;

    static Ref<BMMessageBox> create(const MessageBoxOptions& options) { return make<BMMessageBox>(options); }
    /// Shows one in front of all screens. Null when no root layer has a place for it.
    static BMMessageBox* show(const MessageBoxOptions& options);
    /// Tells that the diamonds don't suffice, in words of its own or in these. OK opens the recharge screen; the
    /// function runs when that closes.
    static BMMessageBox* offerRecharge(const Callback<>& returned = {}, const std::string& text = {});
    bool init(const MessageBoxOptions& options);

    /// What could be done instead, on a plate of its own below the box. Without a caption its button says "Go there".
    void addWay(std::string_view reason, const Callback<>& way, const std::string& caption = {},
                ButtonRank rank = ButtonRank::Act);
    /// OK, for who points at it.
    MenuItem* getOk() const { return m_pOk; }
    void callClose();

private:
    void callClickMenu();
    void callBtnBack();

    MenuItem* m_pOk = nullptr;
    Call m_oOk;
    Call m_oBack;
    Call m_oClosed;
};
