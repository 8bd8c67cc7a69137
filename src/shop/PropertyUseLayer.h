#pragma once

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/PropUse.h"
#include "uikit/panels/Frames.h"

class CountPicker;
class Label;
class MoveTarget;

/// What used props have brought.
void showGained(const PropGain& gain);

/// Asks how the player wants to use a prop, and does so. It closes when that is done.
class PropertyUseLayer final : public Layer {
public:
    /// Null for one that he has not, and can't buy at once. So many are wanted at first, as far as he has them.
    static Ref<PropertyUseLayer> create(const Ref<BaseProperty>& prop, int wanted = 1) {
        return make<PropertyUseLayer>(prop, wanted);
    }
    bool init(const Ref<BaseProperty>& prop, int wanted);

private:
    void addPage(std::string_view title);
    /// In the middle, with its middle so many pixels above the foot.
    void addText(const std::string& text, float pixels);
    /// A height in pixels as a fraction of the page.
    float up(float pixels) const;
    /// A page on which the prop stands in the light, and below it there is room.
    void addShelf(std::string_view title);
    void addStorage();
    void addUse(float height);
    void initNomal(int wanted);
    void initNeedMoney();
    void initHero();
    /// What he costs, and how much of that the player has.
    void addSouls(const std::string& question);
    /// How many more of them the hero asks for.
    void addMissingSouls(int needed);
    void initRandom();
    void initSuper();
    /// What the chosen number brings into the storage.
    void showGain();
    void addAnswers(Text use, const Callback<>& act);

    PropUse getUse() const;
    void callUseProperty();
    void reqUseProperty(const PropUse& use);
    void respUseProperty(int status, const PropGain& gain);

    void callStartRandom();
    void callStartSuper();

    Ref<BaseProperty> m_pProp;
    /// When the panel was opened.
    int m_iOwned = 0;
    Node* m_pPanel = nullptr;
    /// What it is about, below the title.
    Node* m_pScene = nullptr;
    MenuItem* m_pUse = nullptr;
    /// Null where there is nothing to choose.
    CountPicker* m_pCount = nullptr;
    /// What lies in the storage when the window opens.
    int64_t m_lHeld = 0;
    /// What will lie there. Null if the thing doesn't go there.
    Label* m_pStock = nullptr;
    Label* m_pLost = nullptr;
    MoveTarget* m_pTarget = nullptr;
};
