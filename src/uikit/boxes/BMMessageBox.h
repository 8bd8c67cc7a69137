#pragma once

#include <optional>

#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/boxes/PanelBox.h"

class BMMessageBox;

struct MessageBoxOptions {
    /// "Notice" when empty.
    std::string title = {};
    std::string text = {};
    Color color = kOnPanel.value;
    /// What it asks for.
    std::optional<PriceText> price = {};
    /// Stands in the upper half of the panel.
    Ref<Layer> content = nullptr;
    /// The caption of the OK button.
    std::string button = {};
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

    static Ref<BMMessageBox> create() { return make<BMMessageBox>(); }
    static Ref<BMMessageBox> create(const MessageBoxOptions& options);
    /// Shows one in front of all screens. Null when no root layer has a place for it.
    static BMMessageBox* show(const MessageBoxOptions& options);
    /// Tells that the diamonds don't suffice. OK opens the recharge screen; the function runs when that closes.
    static BMMessageBox* offerRecharge(const Callback<>& returned = {});
    bool init() override;

    /// Without a text it says "Notice", like the next one.
    void setTitle(std::string_view text) { addTitle(text); }
    /// In plain letters.
    void setNoEffectTitle(std::string_view text, Color color, float size);
    /// Once for each box.
    void setString(std::string_view text, Color color = kOnPanel.value, float size = 26);
    void setContentAnchorPoint(Point anchor);
    void setButton(std::string_view caption) { setCaption(m_pOk, caption); }
    /// What OK does. A second button appears; nothing changes without a function.
    void setTarget(const Call& ok);
    /// The same, but OK is all there is to press.
    void setTargetX(const Call& ok);
    /// What the second button does.
    void setBackCallSel(const Call& back) { m_oBack = back; }
    /// What follows OK and the close button.
    void setCloseCallSel(const Call& closed) { m_oClosed = closed; }
    void setOpenRecharge(const Callback<>& returned = {});
    void setColorLayerVisible(bool visible) { getDimming()->setVisible(visible); }
    void setLayer(const Ref<Layer>& content);
    MenuItem* getOk() const { return m_pOk; }
    /// For a panel whose content brings its own buttons.
    void setClearButton();

    void callClose();

private:
    void showBack();
    void callClickMenu();
    void callBtnBack();

    MenuItem* m_pOk = nullptr;
    MenuItem* m_pClose = nullptr;
    MenuItem* m_pBack = nullptr;
    Label* m_pText = nullptr;
    Call m_oOk;
    Call m_oBack;
    Call m_oClosed;
};
