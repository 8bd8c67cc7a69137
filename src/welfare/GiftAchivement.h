#pragma once

#include "engine/scene/Layer.h"

class Label;
class ScrollView;

/// The eleven lines of achievements.
class GiftAchivement final : public Layer {
public:
    static Ref<GiftAchivement> create() { return make<GiftAchivement>(); }
    bool init() override;
    void onEnter() override;

private:
    void reqFruition();
    void respAchievement(int status);
    void showLines();
    /// Brings the first line into sight of which something can be claimed.
    void choiceFirstView();
    void claim(int id);
    void respGetFruitionAward(int status, int diamonds);

    /// How many levels of all lines are reached.
    Label* m_pReached = nullptr;
    ScrollView* m_pList = nullptr;
};
