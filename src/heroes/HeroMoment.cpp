#include "heroes/HeroMoment.h"

#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "uikit/boxes/Moment.h"
#include "uikit/panels/ItemCards.h"

void showHeroMoment(int heroId, int level, Text text, void (AudioMgr::*sound)()) {
    const Ref<BaseHeroEx> variant = rowsOf<BaseHeroEx>().find(heroId);
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    showMoment(
        {getHeroSprite(heroId, level), TranslateUI(text), kind != nullptr ? kind->getName() : std::string(), sound});
}
