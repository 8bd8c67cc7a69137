#pragma once

#include "activities/ActivityCSUILayer.h"
#include "uikit/panels/KeyboardRoom.h"

class EditBox;

/// Exchanges gift codes, one after the other.
class ActivityLiBaoDuiHuan final : public ActivityCSUILayer {
public:
    static Ref<ActivityLiBaoDuiHuan> create() { return make<ActivityLiBaoDuiHuan>(); }
    bool init() override;

    void keyboardWillShow(const KeyboardNotice& notice) override {
        m_oRoom.keyboardShows(*this, getRootLayout(), notice);
    }
    void keyboardWillHide(const KeyboardNotice& notice) override { m_oRoom.keyboardHides(*this, notice); }

private:
    /// Grey as long as no code is there.
    void showButton();
    void callExchange();
    void respGetGift(const std::string& code, int status, const Rewards& gift);

    EditBox* m_pCode = nullptr;
    KeyboardRoom m_oRoom;
};
