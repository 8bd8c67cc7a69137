#pragma once

#include "engine/scene/Layer.h"
#include "localdb/TextConfig.h"
#include "model/activities/GiftOffers.h"
#include "uikit/prizes/Targets.h"

class Label;
class MenuItem;
class ProgressBar;
class ScrollView;
class Sprite;

/// A page of the welfare centre with gifts side by side. The player sees what the chosen one holds, and claims it when
/// he has reached what it asks for.
class GiftPage : public Layer {
protected:
    /// The title is an entry of the text file of gifts.
    bool init(GiftKind page, Text title);
    /// The band for texts below the scene.
    Node* getPlate() const { return m_pPlate; }

    /// What stands for a gift in its frame.
    virtual Ref<Sprite> makePicture(int index) const = 0;
    /// What it asks for, in a word or two.
    virtual std::string getGoal(int index, int demand) const = 0;
    virtual const char* getEmblem() const = 0;
    /// The scene that the page begins with, and what it is about.
    virtual std::string getScene() const = 0;
    virtual std::string getIntroduction() const { return ""; }
    /// Whether a chest stands there that opens with each gift.
    virtual bool hasChest() const { return false; }
    /// How far the player is: in words, and as a number like those that the gifts ask for.
    virtual std::string getReached(const Gift& progress) const = 0;
    virtual int countReached(const Gift& progress) const = 0;

private:
    void addTexts();
    void addClaim();
    /// All that are ready, from the chosen one on.
    void takeAll();
    void addBoxes(const std::vector<GiftOffer>& offers);
    void addBox(int index, int demand);
    /// Runs from gift to gift, as far as the player is.
    void addWay();
    /// From the chosen gift to what it holds.
    void movePointer();
    void refresh();
    void show();
    void showChosen();
    void scrollToChosen();

    GiftKind m_ePage = GiftKind::Liveness;
    Node* m_pPanel = nullptr;
    Node* m_pPlate = nullptr;
    /// Null where it has none.
    Sprite* m_pChest = nullptr;
    ScrollView* m_pList = nullptr;
    /// From one box to the next.
    float m_fStep = 0;
    std::vector<MenuItem*> m_vecBoxes;
    ProgressBar* m_pWay = nullptr;
    Node* m_pReachedSign = nullptr;
    Node* m_pPointer = nullptr;
    Ref<Targets> m_pTargets;
    Node* m_pRewards = nullptr;
    Label* m_pReached = nullptr;
    MenuItem* m_pClaim = nullptr;
    /// The first of them is his already.
    bool m_bTakesMore = false;
};
