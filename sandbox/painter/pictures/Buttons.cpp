#include "sandbox/painter/Emblems.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows buttons() {
    return {
        {"danchukuangfenye01", chosenTab, 600, 62},
        {"danchukuangfenye02", tab, 600, 62},
        {"shurukuang05", groove, 140, 54},
        {"shurukuang0?", groove, 250, 54},
        {"shuruwenzidi01", groove, 600, 64},
        {"jindutiaodi01", groove, 420, 30},
        {"jindutiao01", bar, 414, 24, &kEmerald},
        {"jindutiaodi0[23]", groove, 320, 28},
        {"jindutiao0[23]", bar, 314, 22, &kSapphire},
        {"jindutiaodi04", groove, 560, 36},
        {"jindutiao04", bar, 554, 30, &kAmber},
        {"huadongdi", groove, 380, 24},
        {"huadongn", dotInRing, 50, 50, &kAmber},
        {"btn_back_?", cornerButton, 152, 82, &kRuby},
        {"tongyonganniulll?", button, 340, 68, &kSapphire},
        {"tongyonganniull?", button, 190, 62, &kSapphire},
        {"tongyonganniul?", button, 168, 58, &kSapphire},
        {"tongyongannium?", button, 146, 54, &kSapphire},
        {"tongyongannius?", button, 112, 50, &kSapphire},
        {"qiansananniu?_m", button, 146, 54, &kRuby},
        {"qiansananniu?", button, 112, 50, &kRuby},
        {"anniudi01", button, 150, 56, &kSapphire},
        {"guanbi?", roundButton, 62, 62, &kRuby, emblem::close},
        {"guanbin2", roundButton, 70, 70, &kRuby, emblem::close},
        {"yuananniu?", roundButton, 150, 150, &kSapphire, emblem::question},
        {"danxuann01", dotInRing, 46, 46, &kAmber},
        {"danxuann02", dotInRing, 46, 46},
        {"danxuannd", dotInRing, 46, 46, &kStone},
        {"duoxuananniun01", icon, 50, 50, nullptr, emblem::check},
        {"duoxuananniun02", box, 50, 50},
        {"fenyelxuanzhong", chosenTab, 226, 60},
        {"fenyelweixuanzhong", tab, 226, 60},
        {"fenyemxuanzhong", chosenTab, 196, 58},
        {"fenyemweixuanzhong", tab, 196, 58},
        {"fenyesxuanzhong", chosenTab, 158, 48},
        {"fenyesweixuanzhong", tab, 158, 48},
    };
}

}  // namespace table
