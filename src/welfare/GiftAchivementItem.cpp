/*
 * Builds the card for one achievement row. The ground picture gives the card its size, and what is
 * added later is placed as a share of that size, so the ground has to come first. The row's status
 * then decides the look: a highlight and a claim button while the gift can be taken, a stamp once
 * it is taken, otherwise just the diamonds. A press hands the row's id to the callback that came
 * with init; the card itself doesn't change the row.
 */
#include "welfare/GiftAchivementItem.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/activities/Achievements.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/ResTagLayer.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the card.
constexpr float kEmblemX = 0.1f;
constexpr float kEmblemHeight = 0.74f;
constexpr float kTextLeft = 0.2f;
constexpr float kTitleRow = 0.8f;
constexpr float kTaskRow = 0.5f;
constexpr float kBarRow = 0.21f;
constexpr float kBarScale = 0.36f;
constexpr float kBarHeight = 0.27f;
constexpr float kTitleWidth = 0.76f;
constexpr float kPrizeColumn = 0.65f;
// The right edge of the diamonds, not their middle; the button is centred further right, at 0.851.
constexpr float kPrizeEnd = 0.725f;
constexpr float kClaimColumn = 0.851f;

/// Of each line, from the first on.
constexpr std::array<const char*, kAchievementTypes> kEmblems{"crown", "hammer", "helmet", "banner", "swords",   "bag",
                                                              "map",   "book",   "stages", "tower",  "handshake"};

}  // namespace

// Cuts digits and spaces off the end, and leaves those inside: "Gate 2 Keeper 10" becomes "Gate 2
// Keeper". If there is nothing else in the text, npos + 1 wraps to 0 and the result is empty.
std::string getNameOfLine(const std::string& achievement) {
    return achievement.substr(0, achievement.find_last_not_of("0123456789 ") + 1);
}

// The row counts as reached itself once its gift is taken: where getAchievementLevel gives 9, a
// taken row makes 10 and an open one stays at 9.
int getReachedLevels(const BaseFruition& next) {
    const bool isFinished = next.getStatus() == static_cast<int>(GiftStatus::Got);
    return getAchievementLevel(next.getId()) + (isFinished ? 1 : 0);
}

bool GiftAchivementItem::init(const Ref<BaseFruition>& row, const Callback<int>& claim) {
    const Ref<Sprite> ground = Sprite::create("uiEffects/giftEx/daditu.png");
    if (!Node::init() || ground == nullptr) return false;
    m_pRow = row;
    // Has to precede the calls of at(), getWidth() and getHeight() below, which measure by this
    // size.
    setContentSize(ground->getContentSize());
    setAnchor({0.5f, 0.5f});
    const bool isReady = row->getStatus() == static_cast<int>(GiftStatus::CanGet);
    add(ground, {.at = at(0.5f, 0.5f)});
    if (isReady) add(NineSlice::create("vista/row_mine.png", getContentSize()), {.at = at(0.5f, 0.5f)});
    Label* name = uiAddLbl(this, row->getName(), kTextLeft, kTitleRow, kOnPanel.value);
    name->setFont("Title", 32);
    name->setMaxWidth(kTitleWidth * getWidth());
    // Types count from 1 and the table from 0. The remainder keeps at() within the table: type 12
    // would get the crown again.
    const char* emblem = kEmblems.at(static_cast<size_t>(getAchievementType(row->getId()) - 1) % kEmblems.size());
    add(Sprite::create(formatStr("emblem/%s.png", emblem)),
        {.at = at(kEmblemX, 0.5f), .height = kEmblemHeight * getHeight()});
    uiAddLbl(this, row->getDesc(), kTextLeft, kTaskRow, kOnPanel.caption)->setMaxWidth(kBarScale * getWidth());
    addProgress();
    addReward(claim);
    return true;
}

void GiftAchivementItem::addProgress() {
    const Ref<Sprite> groove = Sprite::create("SecondUIBG/jindutiaodi04.png");
    const auto bar = ProgressBar::create("SecondUIBG/jindutiao04.png");
    if (groove == nullptr || bar == nullptr) return;
    // At least 1, since the percentage is divided by it.
    const int needed = std::max(m_pRow->getNeedNum(), 1);
    bar->setPercent(100 * static_cast<float>(m_pRow->getComplete()) / static_cast<float>(needed));
    groove->add(bar, {.at = groove->at(0.5f, 0.5f)});
    // Progress beyond the goal is capped in the text: 7 of 5 reads "5 / 5".
    const std::string count = formatStr("%d / %d", std::min(m_pRow->getComplete(), needed), needed);
    const float width = kBarScale * getWidth();
    add(groove, {.at = at(kTextLeft, kBarRow), .anchor = {0, 0.5f}});
    // High enough for the number on it.
    groove->setScale(width / groove->getWidth(), kBarHeight * getHeight() / groove->getHeight());
    // Added to the card and not to the groove, whose uneven scale would distort the digits. The
    // groove starts at kTextLeft, so half its width further is its middle.
    addOutline(*add(Label::create(count, {.font = "Helvetica-Bold", .size = 23}),
                    {.at = at(kTextLeft, kBarRow) + Point{width / 2, 0}}));
}

// Relies on m_pRow, which init sets before. A taken row gets its text and stamp and returns early,
// so it shows neither diamonds nor a button.
void GiftAchivementItem::addReward(const Callback<int>& claim) {
    const auto status = static_cast<GiftStatus>(m_pRow->getStatus());
    if (status == GiftStatus::Got) {
        // In area 1 the text goes without the line's name in front.
        const bool isLatin = GameConfigs::shareConfigs().getToArea() == 1;
        const std::string line = isLatin ? "" : getNameOfLine(m_pRow->getName());
        add(Label::create(line + TranslateUI(Text::AllAchieved),
                          {.size = 23, .color = kOnPanel.good, .box = {0.18f * getWidth(), 0}}),
            {.at = at(kPrizeColumn, 0.35f)});
        add(Sprite::create("SecondUIBG/yinzhangyilingqu.png"), {.at = at(kClaimColumn, 0.4f), .scale = 0.65f});
        return;
    }
    const bool isReady = status == GiftStatus::CanGet;
    const auto diamonds = ResTagLayer::create(RsType::Diamond, m_pRow->getMoney(), 36);
    diamonds->setColor(kOnPanel.value);
    // All end in one column.
    add(diamonds, {.at = at(kPrizeEnd, 0.35f), .anchor = {1, 0.5f}});
    if (isReady) {
        // The callback belongs to the owner of claim, not to this card, and holds a copy of the
        // id.
        uiAddButton(this, TranslateUI(Text::ClaimGift), kClaimColumn, 0.4f,
                    {claim.owner(), [claim, id = m_pRow->getId()] { claim(id); }}, ButtonSize::M, ButtonRank::Main);
    }
}
