#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows panels() {
    return {
        {"tanchukuang01", crestedWindow, 720, 820},
        {"tanchukuang02", window, 600, 420},
        {"tanchukuang04", row, 620, 84, &kNight},
        {"tanchukuang06", window, 640, 560},
        {"tanchukuang07", row, 620, 84, &kWine},
        {"SecondUIBG/tanchukuangh", titledPanel, 700, 760, &kBoard},
        {"tanchukuangh", crestedPanel, 680, 600, &kBoard},
        {"dididi_tex", page, 768, 1024},
        {"dididi_top", topBorder, 768, 84},
        {"dididi_bot", bottomBorder, 768, 44},
        {"didi0?", panel, 240, 240, &kBoard},
        {"di001", panel, 240, 178, &kPaper},
        {"di002", row, 740, 72, &kBoard},
        {"di003", row, 740, 130, &kBoard},
        {"di00401", row, 740, 166, &kBoard},
        {"di004", row, 740, 146, &kBoard},
        {"di005", panel, 750, 320, &kBoard},
        {"di006", panel, 750, 380, &kBoard},
        {"danchukuangliebiao", row, 610, 76, &kPaper},
        {"liebiaotaitou", row, 744, 52, &kWine},
        {"liebiaoxuanzhongkuang", frame, 744, 74, &kGold},
        {"shangfenyedi", row, 750, 74, &kBoard},
        {"youjianwenzishurudi", panel, 560, 300, &kPaper},
        {"wenzididi", row, 760, 92, &kNight},
        {"xialaliebiaodi*", bubble, 240, 130},
        {"tanchuqipao", bubble, 360, 100},
        {"tanchuqipao*", bubble, 360, 170},
        {"fengexianhuang01", divider, 540, 12, &kGold},
        {"fengexianhuang02", divider, 740, 14, &kGold},
        {"fengexianlan01", divider, 540, 12, &kSapphire},
        {"fengexianlan02", divider, 740, 14, &kSapphire},
        {"mingzidi", plate, 210, 46, &kNight},
        {"xialayingyin", halo, 700, 60, &kCoal},
    };
}

}  // namespace table
