#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/heroes/Hero.h"
#include "uikit/boxes/SpeechBox.h"

/// What the enemy and the player's hero say to one another before they fight. Each touch turns the page, and the one
/// after the last page closes the screen.
class CopyDialogLayer final : public Layer {
public:
    /// Without a hero his words have no name.
    static Ref<CopyDialogLayer> create(const Ref<CopyDataCfg>& gate, const Hero* hero) {
        return make<CopyDialogLayer>(gate, hero);
    }
    bool init(const Ref<CopyDataCfg>& gate, const Hero* hero);
    bool touchBegan(const Touch& touch) override;

private:
    struct Page {
        const SpeechBox::Speaker* speaker;
        std::string text;
    };
    void startDialog();
    void showPage(const Page& page);

    SpeechBox::Speaker m_oEnemy;
    SpeechBox::Speaker m_oHero;
    std::vector<Page> m_vecPages;
    size_t m_iNextPage = 0;
    SpeechBox* m_pShown = nullptr;
};
