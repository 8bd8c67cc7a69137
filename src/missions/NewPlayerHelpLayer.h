#pragma once

#include "engine/scene/Layer.h"

class HelpPager;
class TabBar;

/// The help book: twelve chapters side by side. A tab opens one, and so does a finger that turns the page.
class NewPlayerHelpLayer final : public Layer {
public:
    static Ref<NewPlayerHelpLayer> create() { return make<NewPlayerHelpLayer>(); }
    bool init() override;

    int getCurPage() const;
    /// Opens a chapter.
    void callMenuBack(int page);

private:
    /// The chosen tab comes into sight.
    void moveScrollViewOffset(int page);
    /// The pages that a finger can reach from this one are there.
    void load(int page);

    TabBar* m_pTabs = nullptr;
    HelpPager* m_pPager = nullptr;
};
