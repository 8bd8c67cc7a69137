/*
 * Shows the outcome layer in front of everything and remembers it by a weak reference, which
 * answers later whether it still runs. Also holds the saved men of one battle until they are
 * taken.
 */
#include "uikit/outcomes/Victory.h"

#include <utility>

#include "base/Lifetime.h"
#include "uikit/ScreenSlides.h"
#include "uikit/boxes/Turns.h"
#include "uikit/outcomes/OutcomeLayer.h"

namespace {

Weak<Node>& shownLoot() {
    // Never deleted, so it can still be asked while the program ends.
    static auto* shown = new Weak<Node>;
    return *shown;
}

SavedMen& notedSaved() {
    static SavedMen noted;
    return noted;
}

/// In front of all screens.
Node* showInFront(const Ref<Node>& layer) {
    Node* popup = getPopupLayer();
    if (popup == nullptr) return nullptr;
    shownLoot() = popup->add(layer);
    tell(Rank::Moment, shownLoot().get());
    return shownLoot().get();
}

}  // namespace

bool isLootShown() {
    return shownLoot() != nullptr && shownLoot()->isRunning();
}

void noteSaved(const SavedMen& saved) {
    notedSaved() = saved;
}

SavedMen takeSaved() {
    // Leaves an empty record behind, so a second call doesn't tell the same men again.
    return std::exchange(notedSaved(), {});
}

std::map<int64_t, int>& savedInBattles() {
    static auto& saved = ofSession<std::map<int64_t, int>>();
    return saved;
}

Node* showOutcome(const Outcome& outcome) {
    return showInFront(OutcomeLayer::create(outcome));
}

void readOutcomeAhead(const Outcome& outcome) {
    OutcomeLayer::readAhead(outcome);
}
