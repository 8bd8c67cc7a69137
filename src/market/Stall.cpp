/*
 * Furnishes a row as a stall: first the booth, then the goods standing on their foot, and last
 * their name with the amount behind it.
 */
#include "market/Stall.h"

#include "engine/render/Sprite.h"
#include "localdb/Texts.h"
#include "market/MarketTrade.h"
#include "uikit/panels/Frames.h"

void stall::furnish(Node& row, RsType type, const std::string& amount) {
    // Of a row.
    constexpr float kGoodsX = 0.11f;
    constexpr float kGoodsFoot = 0.05f;
    constexpr float kGoodsSize = 0.72f;
    constexpr float kBetween = 0.015f;
    const bool isGrain = type == RsType::Grain;
    row.add(Sprite::create(isGrain ? "vista/grain_stall.png" : "vista/iron_stall.png"), {.at = row.at(0.5f, 0.5f)});
    row.add(Sprite::create(getGoodsPicture(type)),
            {.at = row.at(kGoodsX, kGoodsFoot), .anchor = {0.5f, 0}, .height = kGoodsSize * row.getHeight()});
    Label* goods =
        uiAddLbl(&row, TranslateUI(isGrain ? Text::Grain : Text::Iron), kTextX, kUpperLine, kOnPanel.caption);
    goods->setFont("Title", 34);
    // Begins where the name ends, which is known only once its font is set: in a row 600 wide, a
    // name ending at 180 gives 0.3 + 0.015 = 0.315.
    uiAddLbl(&row, amount, goods->getBoundingBox().right() / row.getWidth() + kBetween, kUpperLine, kOnPanel.value)
        ->setFont("Title", 38);
}
