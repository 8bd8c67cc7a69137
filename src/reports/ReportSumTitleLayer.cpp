/*
 * Lays out one side's title on a coloured bar: an icon, the side's name, its size and its losses.
 * The bar is made first because its size becomes the node's, and the places of the icon and the
 * texts are measured from that.
 */
#include "reports/ReportSumTitleLayer.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/TextLook.h"
#include "uikit/people/Crest.h"
#include "uikit/prizes/ResourceIcons.h"

bool ReportSumTitleLayer::init(BattleSide side, Colours colours, const ReportTroops::Sum& sum) {
    const bool isAttack = side == BattleSide::Attack;
    const Ref<Sprite> bar = createInColours("heading", colours);
    setContentSize(bar->getContentSize());
    add(bar, {.at = at(0.5f, 0.5f)});
    Sprite* icon = add(Sprite::create(isAttack ? "SecondUIIcon/icon_gongji.png" : "SecondUIIcon/icon_fangyu.png"));
    if (icon != nullptr) icon->setPosition({1.2f * icon->getWidth(), getHeight() / 2});
    addText(TranslateUI(isAttack ? Text::Attackers : Text::Defenders), 0.12f, 0.38f, kOnCloth.value);
    const Label* size =
        addText(sum.isHidden ? TranslateUI(Text::SizeUnknown) : formatStr(TranslateUI(Text::SizeOf), sum.count), 0.44f,
                0.68f, kOnCloth.caption);
    uiAddSign(*size, getIcon(IconType::Population));
    // Hidden losses keep the plain colour, so that the bad one doesn't betray them.
    addText(sum.isHidden ? TranslateUI(Text::LossesUnknown)
                         : formatStr(TranslateUI(Text::LossesOf), static_cast<double>(sum.lost)),
            0.7f, 0.98f, sum.lost > 0 && !sum.isHidden ? kOnBoard.bad : kOnCloth.caption);
    return true;
}

// Both x and end are shares of the width. The end only limits the text: from 0.12 to 0.38 it has
// 26 percent.
Label* ReportSumTitleLayer::addText(const std::string& text, float x, float end, Color color) {
    const TextStyle style{.font = "Verdana-Bold", .size = 24, .color = color, .maxWidth = (end - x) * getWidth()};
    return add(Label::create(text, style), {.at = at(x, 0.5f), .anchor = {0, 0.5f}});
}
