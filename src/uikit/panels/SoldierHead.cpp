/*
 * Adds a vista with one soldier and his description to a panel, with another card and a smaller
 * figure for those who defend the wall. Zero looks and an empty headline fall back on the
 * soldier's own type and feature.
 */
#include "uikit/panels/SoldierHead.h"

#include "localdb/rows/Soldier.h"
#include "model/ModelTypes.h"
#include "uikit/panels/TroopScene.h"
#include "uikit/panels/Vista.h"

void uiAddSoldierHead(Node* panel, const Soldier& soldier, std::string_view headline, int looks) {
    const bool isDefence = SoldierKind{soldier.getType()}.isWallDefend();
    Vista* vista = Vista::addToWindow(panel, isDefence ? "vista/card_glacis.png" : "vista/card_drill.png");
    vista->addFigure(TroopScene::getSoldierPicture(looks != 0 ? looks : soldier.getType()), isDefence ? 1.0f : 1.12f);
    vista->writeOnStrip(headline.empty() ? soldier.getFeatureName() : headline, soldier.getDesc());
}
