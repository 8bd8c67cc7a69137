#include "replay/Impact.h"

#include "engine/actions/Actions.h"

Ref<Sprite> makeImpact(const Impact& impact, BattleSide side, float wait) {
    constexpr float kBursts = 0.22f;
    constexpr float kGrows = 1.35f;
    Ref<Sprite> flash = impact.picture != nullptr ? Sprite::create(impact.picture) : nullptr;
    if (flash == nullptr) return nullptr;
    flash->setFlipX(side == BattleSide::Defence);
    flash->setVisible(false);
    flash->run(sequence(delay(wait), show(), delay(Impact::kHolds),
                        together(sineOut(scaleBy(kBursts, kGrows)), fadeOut(kBursts)), removeSelf()));
    return flash;
}
