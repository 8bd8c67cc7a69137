/*
 * Tells the layers of the current scene about a phase of the on-screen keyboard, parents before
 * their children. Without a scene nobody is told.
 */
#include "engine/touch/Keyboard.h"

#include <vector>

#include "engine/scene/Layer.h"
#include "engine/scene/Stage.h"

namespace {

void collectLayers(Node& node, std::vector<Ref<Layer>>& into) {
    if (auto* layer = dynamic_cast<Layer*>(&node)) into.emplace_back(layer);
    for (const Ref<Node>& child : node.getChildren()) collectLayers(*child, into);
}

}  // namespace

void notifyKeyboard(KeyboardPhase phase, const KeyboardNotice& notice) {
    // Collected before the first is told, so handlers may add or remove nodes without disturbing
    // the walk; the references keep removed layers alive until the loop is over.
    std::vector<Ref<Layer>> layers;
    if (Scene* scene = stage().getScene()) collectLayers(*scene, layers);
    for (const Ref<Layer>& layer : layers) {
        // Removed by one that was told before it.
        if (!layer->isRunning()) continue;
        switch (phase) {
            case KeyboardPhase::WillShow:
                layer->keyboardWillShow(notice);
                break;
            case KeyboardPhase::WillHide:
                layer->keyboardWillHide(notice);
                break;
            case KeyboardPhase::HasHidden:
                layer->keyboardHasHidden(notice);
                break;
        }
    }
}
