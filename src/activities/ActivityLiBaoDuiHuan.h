#pragma once

#include "activities/ActivityCSUILayer.h"

class EditBox;

/// Exchanges gift codes, one after the other.
class ActivityLiBaoDuiHuan final : public ActivityCSUILayer {
public:
    static Ref<ActivityLiBaoDuiHuan> create() { return make<ActivityLiBaoDuiHuan>(); }
    bool init();

private:
    void callExchange();
    void respGetGift(int status, const Rewards& gift);

    EditBox* m_pCode = nullptr;
};
