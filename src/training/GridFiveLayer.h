#pragma once

#include <array>

#include "engine/controls/MenuItem.h"
#include "engine/scene/Layer.h"
#include "training/WarGround.h"

class Label;
class getNewerTrainingInfo;
class RookieGuide;

/// The war training's lessons, each with the box of gold that waits at its end.
class GridFiveLayer final : public Layer {
public:
    static Ref<GridFiveLayer> create() { return make<GridFiveLayer>(); }
    bool init() override;

private:
    void addLesson(Node* board, WgType type);
    void refreshView();
    /// Points at the first lesson, and at a box that waits for him.
    void showWay();
    WgAwardStatus& statusOf(WgType type) { return m_arrStatus[static_cast<size_t>(type)]; }

    void reqGetNewerTrainingInfo();
    void respGetNewerTrainingInfo(const getNewerTrainingInfo& info);
    void reqCommitTraining(int type);
    void reqGetTrainingAward(WgType type);

    void callMisItemBg(WgType type);
    void callMisBox(WgType type);

    std::array<WgAwardStatus, kTrainings> m_arrStatus{};
    std::array<MenuItem*, kTrainings> m_arrLessons{};
    std::array<MenuItem*, kTrainings> m_arrBoxes{};
    RookieGuide* m_pPointer = nullptr;
    /// Of those that are finished.
    std::array<Node*, kTrainings> m_arrSigns{};
    /// Behind a chest that waits, and below each.
    std::array<Node*, kTrainings> m_arrGlows{};
    std::array<Label*, kTrainings> m_arrWords{};
    bool m_bLoaded = false;
};
