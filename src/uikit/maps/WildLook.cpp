#include "uikit/maps/WildLook.h"

#include "base/BMLog.h"
#include "engine/render/Pictures.h"

const char* getWildPicture(int wildId) {
    constexpr const char* kBands[] = {"outer_wild_yiji.png", "outer_wild_gumu.png", "outer_wild_panjunyingdi.png",
                                      "outer_wild_qiangdaomishi.png"};
    if (isWildBand(wildId)) return kBands[(wildId - 21) % 4];
    if (wildId == 11) return "outer_wild_nongchang.png";
    if (wildId == 12) return "outer_wild_kuangchang.png";
    LOG_ERROR("Unexpected branch!");
    return kBands[2];
}

void loadWildPictures() {
    pictures().loadSheet("AdrMain/sheet_outer_city.plist", "AdrMain/sheet_outer_city.pvr.ccz");
}
