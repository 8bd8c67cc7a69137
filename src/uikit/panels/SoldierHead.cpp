#include "uikit/panels/SoldierHead.h"

#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/Vista.h"

void uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline, bool isRebel) {
    const int type = isRebel ? inRags(soldier.getType()) : soldier.getType();
    const bool isDefence = SoldierKind{type}.isWallDefend();
    Vista* vista = Vista::addToWindow(panel, isDefence ? "vista/card_shield.png" : "vista/card_drill.png");
    vista->addFigure("battle/warrior_" + std::to_string(type) + ".png", 0.95f);
    vista->writeOnStrip(headline.empty() ? soldier.getFeatureName() : headline, soldier.getDesc());
}
