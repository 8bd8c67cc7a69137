/*
 * Lists the pictures of the welfare screens: stages, chests, parcels, doors, frames, buttons and
 * gifts. welfare() only fills the table; a row joins a painter and a size with an ink, a motif or
 * both, as its painter needs. Most motifs are drawn elsewhere, and one may serve several rows at
 * different sizes or inks. The helpers here cover what such a row cannot say by itself: a number
 * taken from the Subject, a motif with fixed arguments, and a light around a frame.
 */
#include "sandbox/painter/carving/Belongings.h"
#include "sandbox/painter/carving/Honours.h"
#include "sandbox/painter/carving/Treasures.h"
#include "sandbox/painter/emblems/Emblems.h"
#include "sandbox/painter/events/EventScenes.h"
#include "sandbox/painter/pictures/Table.h"

namespace table {

namespace {

// Reads the number from the Subject, which a motif in the last column does not get. That is why
// the seals have a painter of their own instead of an icon row.
void sealOfLevel(Brush& brush, const Subject& subject) {
    brush.within(brush.all(), [&] { emblem::seal(brush, subject.number); });
}

// Motifs in the last column take nothing but a brush, so the sex and the house are fixed as
// template arguments. Each pair gives a separate function: crowned<true, 2> is the woman of house
// 2. The table uses both sexes with houses 0 to 2, once on a stage and twice as a glimpse.
template <bool IsWoman, int House>
void crowned(Brush& brush) {
    event::crowned(brush, IsWoman, House);
}

/// Around a frame that it shines on.
void runningLight(Brush& brush, const Subject&) {
    constexpr int kRings = 10;
    // The light takes its room from inside the picture, so the frame is smaller than the row says.
    // At 144 the reach is 18.7 and the frame is left 106.6 wide. Both directions use the reach
    // taken from the width, so the light is equally broad on all sides.
    const float reach = brush.width() * 0.13f;
    const Rect frame{reach, reach, brush.width() - 2 * reach, brush.height() - 2 * reach};
    // The rings are whole boxes that lie over each other, not separate bands. Close to the frame
    // all ten add up to an opacity of about 0.75, as 1 - 0.87 to the tenth, while at the edge of
    // the picture only the last one is left with 0.13.
    for (int i = 1; i <= kRings; ++i) {
        const float out = reach * static_cast<float>(i) / kRings;
        // The corner radius grows with the box, from the 6 of the frame, so that the corners stay
        // concentric and the light is as broad there as along the sides. The last ring has out
        // equal to reach and ends exactly at the edge of the picture.
        brush.box({reach - out, reach - out, frame.width + 2 * out, frame.height + 2 * out}, out + 6)
            .fill(kAmber.light, 0.13f);
    }
    // The cut has to follow the rings, since each of them also filled the middle, and what is
    // framed must show through it. The narrow white line goes over the wider gold one and leaves
    // gold on both sides of it.
    brush.box(frame, 6).cut().line(kGold.light, 6).line(0xffffff, 2.5f);
}

}  // namespace

// Several rows share a motif on purpose, so a change to one drawing shows in all of them. The gold
// chest appears at 96 by 90 and at 300 by 280, and once more in stone ink under box_gold_. The
// open gold chest serves both box_gold_open and box_gold_empty. The three doors differ in nothing
// but their ink.
Rows welfare() {
    // The columns go by position: a row with a motif but no ink needs the nullptr between them.
    // The stages take both, while a glimpse takes the scene alone, so event::trophyHall can stand
    // in either kind of row. The gifts libao_daoju and first_daoju show the same scenes at 202 by
    // 208 and at 428 by 482, so a new scene belongs in both lists. Mind that event::giftMorning
    // and event::morningGift are two different motifs.
    return {
        {"vista/folk_draw", event::deepStage, 762, 940, &kAmethyst, event::lanterns},
        {"vista/kingdom_draw", event::deepStage, 762, 940, &kWine, event::royalTreasury},
        {"vista/fountain", event::highStage, 762, 940, &kTurquoise, event::fountain},
        {"uiEffects/wish_0", event::wish, 364, 166, &kAmber},
        {"uiEffects/wish_1", event::wish, 364, 166, &kSapphire},
        {"uiEffects/wish_2", event::wish, 364, 166, &kAmethyst},
        {"uiEffects/wish_3", event::wish, 364, 166, &kRuby},
        {"box_gold", icon, 96, 90, nullptr, carving::goldChest},
        {"box_silver", icon, 96, 90, nullptr, carving::silverChest},
        {"box_iron", icon, 96, 90, nullptr, carving::ironChest},
        {"box_gold_shut", icon, 300, 280, nullptr, carving::goldChest},
        {"box_silver_shut", icon, 300, 280, nullptr, carving::silverChest},
        {"box_iron_shut", icon, 300, 280, nullptr, carving::ironChest},
        {"box_gold_open", icon, 300, 280, nullptr, carving::openGoldChest},
        {"box_silver_open", icon, 300, 280, nullptr, carving::openSilverChest},
        {"box_iron_open", icon, 300, 280, nullptr, carving::openIronChest},
        {"box_gold_empty", icon, 96, 90, nullptr, carving::openGoldChest},
        {"present/parcel_shut", icon, 367, 367, nullptr, carving::gift},
        {"present/parcel_open", icon, 367, 367, nullptr, carving::openGift},
        {"present/parcel_cover", icon, 367, 367, nullptr, carving::coverOfGift},
        {"present/chest_shut", icon, 350, 350, nullptr, carving::shutTreasureChest},
        {"present/chest_open", icon, 350, 350, nullptr, carving::treasureChest},
        {"present/pack_15014_shut", icon, 350, 350, nullptr, carving::bag},
        {"present/pack_15014_open", icon, 350, 350, nullptr, carving::openBag},
        {"present/pack_15015_shut", icon, 350, 350, nullptr, carving::ironChest},
        {"present/pack_15015_open", icon, 350, 350, nullptr, carving::openIronChest},
        {"present/pack_15016_shut", icon, 350, 350, nullptr, carving::royalChest},
        {"present/pack_15016_open", icon, 350, 350, nullptr, carving::openRoyalChest},
        {"box_gold_", icon, 96, 90, &kStone, carving::goldChest},
        {"box_silver_", icon, 96, 90, &kStone, carving::silverChest},
        {"box_iron_", icon, 96, 90, &kStone, carving::ironChest},
        {"vista/wall_of_doors", event::festiveStage, 768, 1364, &kNavy, event::houseFront},
        {"vista/gifts_chests", event::lowStage, 768, 1364, &kAmethyst, event::chestHall},
        {"vista/gifts_levels_lord_0", event::lowStage, 768, 1364, &kSapphire, crowned<false, 0>},
        {"vista/gifts_levels_lady_0", event::lowStage, 768, 1364, &kSapphire, crowned<true, 0>},
        {"vista/gifts_levels_lord_1", event::lowStage, 768, 1364, &kSapphire, crowned<false, 1>},
        {"vista/gifts_levels_lady_1", event::lowStage, 768, 1364, &kSapphire, crowned<true, 1>},
        {"vista/gifts_levels_lord_2", event::lowStage, 768, 1364, &kSapphire, crowned<false, 2>},
        {"vista/gifts_levels_lady_2", event::lowStage, 768, 1364, &kSapphire, crowned<true, 2>},
        {"vista/gifts_friends", event::lowStage, 768, 1364, &kNavy, event::fireside},
        {"vista/gifts_morning", event::middleStage, 768, 1364, &kNavy, event::giftMorning},
        {"vista/gifts_trophies", event::lowStage, 768, 1364, &kSapphire, event::trophyHall},
        {"door/shut", event::dayDoor, 150, 178, &kWood},
        {"door/open", event::dayDoor, 150, 178, &kStone},
        {"door/today", event::dayDoor, 150, 178, &kGold},
        {"InputCorrectMark", icon, 70, 70, nullptr, emblem::check},
        {"huodonggou", stamp, 64, 64, &kEmerald, emblem::tick},
        {"kuang", frame, 104, 104, &kGold},
        {"gift/lb_1", row, 446, 540, &kWine},
        {"gift/lb_2", row, 220, 266, &kWine},
        {"gift/libao_daoju_1", event::glimpse, 202, 208, nullptr, event::morningGift},
        {"gift/libao_daoju_2", event::glimpse, 202, 208, nullptr, event::giftRoad},
        {"gift/libao_daoju_3", event::glimpse, 202, 208, nullptr, event::threeChests},
        {"gift/libao_daoju_4_lord_0", event::glimpse, 202, 208, nullptr, crowned<false, 0>},
        {"gift/libao_daoju_4_lady_0", event::glimpse, 202, 208, nullptr, crowned<true, 0>},
        {"gift/libao_daoju_4_lord_1", event::glimpse, 202, 208, nullptr, crowned<false, 1>},
        {"gift/libao_daoju_4_lady_1", event::glimpse, 202, 208, nullptr, crowned<true, 1>},
        {"gift/libao_daoju_4_lord_2", event::glimpse, 202, 208, nullptr, crowned<false, 2>},
        {"gift/libao_daoju_4_lady_2", event::glimpse, 202, 208, nullptr, crowned<true, 2>},
        {"gift/libao_daoju_5", event::glimpse, 202, 208, nullptr, event::trophyHall},
        {"gift/libao_daoju_6", event::glimpse, 202, 208, nullptr, event::fireside},
        {"gift/first_daoju_1", event::glimpse, 428, 482, nullptr, event::morningGift},
        {"gift/first_daoju_2", event::glimpse, 428, 482, nullptr, event::giftRoad},
        {"gift/first_daoju_3", event::glimpse, 428, 482, nullptr, event::threeChests},
        {"gift/first_daoju_4_lord_0", event::glimpse, 428, 482, nullptr, crowned<false, 0>},
        {"gift/first_daoju_4_lady_0", event::glimpse, 428, 482, nullptr, crowned<true, 0>},
        {"gift/first_daoju_4_lord_1", event::glimpse, 428, 482, nullptr, crowned<false, 1>},
        {"gift/first_daoju_4_lady_1", event::glimpse, 428, 482, nullptr, crowned<true, 1>},
        {"gift/first_daoju_4_lord_2", event::glimpse, 428, 482, nullptr, crowned<false, 2>},
        {"gift/first_daoju_4_lady_2", event::glimpse, 428, 482, nullptr, crowned<true, 2>},
        {"gift/first_daoju_5", event::glimpse, 428, 482, nullptr, event::trophyHall},
        {"gift/first_daoju_6", event::glimpse, 428, 482, nullptr, event::fireside},
        {"gift/texiao_libao_guangquan*", glowOutwards, 238, 232, &kGold},
        {"gift/first_guangquan*", glowOutwards, 466, 520, &kGold},
        {"gift/waits", plate, 112, 38, &kEmerald},
        {"gift/first_waits", plate, 176, 58, &kEmerald},
        {"gift/dengru_xiahuaditu", groove, 420, 14},
        {"gift/dengru_xiahua", bar, 420, 12, &kAmber},
        {"gift/vip_*", sealOfLevel, 64, 64},
        {"giftEx/daditu", row, 680, 150, &kPaper},
        {"giftEx/jinxingl", icon, 34, 34, nullptr, carving::star},
        {"giftEx/reached", roundButton, 48, 48, &kGold},
        {"giftEx/newkuang", frame, 106, 106, &kGold},
        {"giftEx/wzdibu", plate, 102, 30, &kNight},
        {"giftEx/daoju_jinbi", icon, 84, 84, nullptr, carving::purseOfCoins},
        {"giftEx/daoju_liangshi", icon, 84, 84, nullptr, carving::purseOfDiamonds},
        {"giftEx/daoju_shengtie", icon, 84, 84, nullptr, carving::treasureChest},
        {"giftEx/daoju_zuanshi", icon, 84, 84, nullptr, carving::diamondChest},
        {"choujiangtubiaokuang01", frame, 112, 112, &kGold},
        {"choujiangxuantingkuang", runningLight, 144, 144},
        {"dichoujiangdi", magicCircle, 350, 350, &kAmethyst},
        {"yinzhangyilingqu", stamp, 170, 110, &kEmerald, emblem::tick},
    };
}

}  // namespace table
