#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "uikit/prizes/ResourceIcons.h"

class EditBox;
class MenuItem;

/// Asks the alliance for as much grain and iron as the player enters, in thousands.
class PostHelpLayer final : public Layer {
public:
    /// The function runs when the alliance has been asked.
    static Ref<PostHelpLayer> create(const Callback<>& posted) { return make<PostHelpLayer>(posted); }
    bool init(const Callback<>& posted);

private:
    /// Its limit, the box for the amount, and what that comes to. Gives back the box.
    EditBox* addAmount(Node* panel, IconType icon, Text text, float y);
    void addButtons(Node* panel);
    /// Nothing can be asked for before an amount is chosen.
    void showReady();

    void callPost();
    void respPostResourceTransHelp(int status);
    void closeWhenTold();

    /// What the lord's level allows.
    const BaseRoleCfg* m_pGrants = nullptr;
    EditBox* m_pGrain = nullptr;
    EditBox* m_pIron = nullptr;
    MenuItem* m_pPost = nullptr;
    Callback<> m_oPosted;
    /// Nobody knows yet whether the alliance was asked.
    bool m_bIsOpenRequest = false;
};
