#pragma once

#include <string>
#include <vector>

#include "engine/scene/Layer.h"
#include "localdb/rows/CopyDataCfg.h"
#include "model/heroes/Hero.h"
#include "uikit/boxes/SpeechBox.h"
#include "uikit/maps/BattleSides.h"
#include "uikit/people/HeroLook.h"

/// What the enemy and the player's hero say to one another before they fight. The pages turn by themselves when they
/// are read, or by a touch; after the last one the screen closes.
class CopyDialogLayer final : public Layer {
public:
    /// Without a hero his words have no name. He leads so many soldiers of a kind.
    static Ref<CopyDialogLayer> create(const Ref<CopyDataCfg>& gate, const Hero* hero,
                                       const std::pair<int, int>& soldiers) {
        return make<CopyDialogLayer>(gate, hero, soldiers);
    }
    bool init(const Ref<CopyDataCfg>& gate, const Hero* hero, const std::pair<int, int>& soldiers);
    bool touchBegan(const Touch& touch) override;

private:
    struct Page {
        const SpeechBox::Speaker* speaker;
        std::string text;
    };
    /// Where they will fight.
    void addField(const CopyDataCfg& gate, const std::pair<int, int>& soldiers);
    void addArmy(BattleSide side, int looks, int count);
    void addLeader(BattleSide side, const HeroLook& look, float stature = 1);
    void goOn();
    /// When it is read.
    void goOnAfter(const std::string& text);
    void startDialog();
    void showPage(const Page& page);

    SpeechBox::Speaker m_oEnemy;
    SpeechBox::Speaker m_oHero;
    std::vector<Page> m_vecPages;
    size_t m_iNextPage = 0;
    SpeechBox* m_pShown = nullptr;
};
