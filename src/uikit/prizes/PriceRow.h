#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"
#include "uikit/prizes/ResourceIcons.h"

class Label;

/// What something costs: a field for each price, with a sign at its end that tells whether there is enough.
///
///     m_pPrices = PriceRow::addTo(this, {IconType::Grain, IconType::Iron, IconType::Time}, {0.05f, 0.31f});
///     m_pPrices->show(0, 57516, city->getTotalGrain());
class PriceRow final : public Node {
public:
    /// Up to three. They begin at the place on the panel, and leave as much free on its other side. Where they matter
    /// most they are so much larger.
    static PriceRow* addTo(Node* panel, const std::vector<IconType>& icons, Point left, float size = 1);
    bool init(const std::vector<IconType>& icons, float width);

    /// Behind a price that he can't pay stands what the player has.
    void show(size_t index, int64_t price, int64_t held);
    /// Time is never lacking: it has no sign.
    void show(size_t index, const std::string& price, std::optional<bool> isEnough = std::nullopt);

private:
    struct Field {
        Label* price;
        Label* held;
        Node* there;
        Node* lacking;
    };
    std::vector<Field> m_vecFields;
};
