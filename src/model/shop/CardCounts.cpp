/*
 * Picks the diamond counts that mark the two cards, by language area.
 */
#include "model/shop/CardCounts.h"

#include "base/GameConfigs.h"

CardCounts getCardCounts() {
    switch (GameConfigs::shareConfigs().getToArea()) {
        case 2:
            return {252, 630};
        default:
            return {260, 980};
    }
}
