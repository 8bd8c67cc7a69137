#pragma once

#include "engine/render/Sprite.h"
#include "model/troops/Training.h"

class GroovedBar;
class ReverseTimeLayer;

/// When soldiers in the making will be ready, on a bar that fills meanwhile.
class TrainingBar final : public Node {
public:
    /// It begins at the place on the panel.
    static TrainingBar* addTo(Node* panel, const Ref<Training>& training, Point left, float width);
    bool init(const Ref<Training>& training, float width);

    /// Also after somebody has hurried them.
    void refresh();

private:
    Ref<Training> m_pTraining;
    GroovedBar* m_pDone = nullptr;
    ReverseTimeLayer* m_pTime = nullptr;
};
