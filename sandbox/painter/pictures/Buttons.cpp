/*
 * Lists the stock controls of the interface as table rows: progress bars and sliders with their
 * grooves, buttons, check boxes and tabs. A row joins a name pattern to a painter, a width and a
 * height and, where needed, an ink and an emblem. The painters come from the shared table, except
 * for the tab rail, which is drawn here. buttons() paints nothing itself and keeps no state; it
 * hands the rows to its caller.
 */
#include "sandbox/painter/Brush.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

/// Tabs sit on it.
void rail(Brush& brush, const Subject&) {
    // One unit stays free on every side, so the 300 by 12 row gets a box of 298 by 10. The gold is
    // fixed here, which is why that row names no ink.
    brush.box({1, 1, brush.width() - 2, brush.height() - 2}, 4).shade(kGold, 1.5f);
}

}  // namespace

// Bars are smaller than their grooves so that a rim can show: 414 by 24 in 420 by 30 leaves 3 on
// each side when centred, and the slider pairs leave 4. Button sizes from lll down to s are the
// same in all four inks, and a chosen tab is as large as its plain twin, so change such sizes
// together.
Rows buttons() {
    return {
        {"jindutiaodi01", groove, 420, 30},
        {"jindutiao01", bar, 414, 24, &kEmerald},
        {"jindutiaodi0[23]", groove, 320, 28},
        {"jindutiao0[23]", bar, 314, 22, &kSapphire},
        {"jindutiaodi04", groove, 560, 36},
        {"jindutiao04", bar, 554, 30, &kAmber},
        {"slide_short", groove, 296, 24},
        {"huadongdi", groove, 380, 24},
        {"slide_set", bar, 288, 16, &kAmber},
        {"huadongset", bar, 372, 16, &kAmber},
        {"huadongn", dotInRing, 50, 50, &kAmber},
        {"btn_back_?", cornerButton, 152, 82, &kBoard},
        {"tongyonganniulll?", button, 340, 68, &kSapphire},
        {"tongyonganniull?", button, 204, 62, &kSapphire},
        {"tongyonganniul?", button, 182, 58, &kSapphire},
        {"tongyongannium?", button, 160, 54, &kSapphire},
        {"tongyongannius?", button, 126, 50, &kSapphire},
        {"main_wide?", button, 236, 62, &kEmerald},
        {"blue_wide?", button, 236, 62, &kSapphire},
        {"main_lll?", button, 340, 68, &kEmerald},
        {"main_ll?", button, 204, 62, &kEmerald},
        {"main_l?", button, 182, 58, &kEmerald},
        {"main_m?", button, 160, 54, &kEmerald},
        {"main_s?", button, 126, 50, &kEmerald},
        {"quiet_lll?", button, 340, 68, &kBoard},
        {"quiet_ll?", button, 204, 62, &kBoard},
        {"quiet_l?", button, 182, 58, &kBoard},
        {"quiet_m?", button, 160, 54, &kBoard},
        {"quiet_s?", button, 126, 50, &kBoard},
        {"grave_lll?", button, 340, 68, &kRuby},
        {"grave_ll?", button, 204, 62, &kRuby},
        {"grave_l?", button, 182, 58, &kRuby},
        {"grave_m?", button, 160, 54, &kRuby},
        {"grave_s?", button, 126, 50, &kRuby},
        {"turn_back?", roundButton, 84, 84, &kSapphire, emblem::arrowLeft},
        {"turn_on?", roundButton, 84, 84, &kSapphire, emblem::arrowRight},
        {"guanbi?", roundButton, 62, 62, &kRuby, emblem::close},
        {"guanbin2", roundButton, 70, 70, &kRuby, emblem::close},
        {"yuananniu?", roundButton, 150, 150, &kSapphire, emblem::question},
        {"duoxuananniun01", icon, 50, 50, nullptr, emblem::check},
        {"duoxuananniun02", box, 50, 50},
        {"fenyelxuanzhong", chosenTab, 226, 60},
        {"fenyelweixuanzhong", tab, 226, 60},
        {"fenyemxuanzhong", chosenTab, 196, 58},
        {"fenyemweixuanzhong", tab, 196, 58},
        {"fenyesxuanzhong", chosenTab, 158, 48},
        {"fenyesweixuanzhong", tab, 158, 48},
        {"tab_rail", rail, 300, 12},
    };
}

}  // namespace table
