#pragma once

#include "engine/controls/Composite.h"
#include "engine/controls/Look.h"
#include "engine/core/Callback.h"
#include "engine/core/Weak.h"

/// What a menu item looks like. A look that isn't given is the normal one, at the opacity named here.
struct MenuItemLooks {
    Look normal;
    Look pressed;
    Look disabled;
    uint8_t pressedOpacity = 255;
    uint8_t disabledOpacity = 255;
};

/// Something to tap in a menu, as large as its normal look. Captions, icons and badges are its children.
class MenuItem : public Composite {
public:
    using Call = Callback<MenuItem*>;

    static Ref<MenuItem> create(const MenuItemLooks& looks, const Call& call = {});
    bool init(const MenuItemLooks& looks, const Call& call);

    // All of these may be called from within the callback.

    /// The size follows the look.
    void setNormal(const Look& look);
    void setPressed(const Look& look, uint8_t opacity = 255);
    void setDisabled(const Look& look, uint8_t opacity = 255);
    void setCall(const Call& call) { m_oCall = call; }
    Node* getNormal() const { return m_pNormal; }

    bool isEnabled() const { return m_bEnabled; }
    virtual void setEnabled(bool enabled) { m_bEnabled = enabled; }
    /// What a tap does while the item is off: it tells why, and nothing counts it.
    void setRefusal(const Call& refusal) { m_oRefusal = refusal; }
    bool hearsTaps() const { return m_bEnabled || m_oRefusal; }
    /// Pressed, or chosen among several.
    bool isSelected() const { return m_bSelected; }
    virtual void select();
    virtual void unselect();
    /// What a tap does: the callback, the count of activations, and "event_click_event".
    virtual void activate();

    /// Captions stay in place and a label stays in size while the item is pressed; captions still grow dim.
    void closeAutoMoveLabel() { m_bMovesLabels = false; }

    /// What stands beside it and names it: a tap there means the item, as long as it is seen.
    void setWords(Node* words) { m_pWords = words; }

    /// How many items with a callback were activated in this process.
    static int getActviteCount() { return sm_iActviteCount; }
    static void setActviteCount(int count) { sm_iActviteCount = count; }

    /// None while the menu is switched off.
    Rect getTouchedPart() const override;
    void setContentSize(Size size) override;
    /// Tints the looks, not the captions.
    void setColor(Color color) override;

protected:
    void draw(Renderer& renderer, const Affine& toWorld, float opacity) override;

private:
    struct Shown {
        Node* node;
        uint8_t opacity;
    };
    Shown getShown() const;
    void setLook(Node*& place, const Look& look);
    void showLabels(uint8_t opacity, float rise);

    static int sm_iActviteCount;

    Node* m_pNormal = nullptr;
    Node* m_pPressed = nullptr;
    Node* m_pDisabled = nullptr;
    Weak<Node> m_pWords;
    Call m_oCall;
    Call m_oRefusal;
    uint8_t m_iPressedOpacity = 255;
    uint8_t m_iDisabledOpacity = 255;
    bool m_bEnabled = true;
    bool m_bSelected = false;
    bool m_bMovesLabels = true;
};
