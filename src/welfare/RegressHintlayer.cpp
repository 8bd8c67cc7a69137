/*
 * Builds the window that greets a returning player and shows the gifts of one table row. The row
 * is picked by the days away; then the adviser, the gifts and the button are laid onto the panel
 * in that order. addRewards and addSoldiers turn the row into amounts and pass them to addGift,
 * which uses the running count m_iGifts to find the next place in the grid. The button does no
 * more than close the screen.
 */
#include "welfare/RegressHintlayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/prizes/RewardIcon.h"

namespace {

// Of the panel.

constexpr float kStageFoot = 0.44f;
constexpr float kTextTop = 0.892f;
constexpr float kGiftsTop = 0.418f;
constexpr float kGiftsWidth = 0.97f;
constexpr int kGiftsInRow = 4;
constexpr float kGiftHeight = 0.166f;

// Of a gift.
constexpr float kGiftPicture = 0.7f;
constexpr float kGiftAmount = 0.3f;
constexpr float kGiftName = 0.1f;

}  // namespace

bool RegressHintlayer::init(int daysAway) {
    const auto& rows = rowsOf<BaseRegress>().getRows();
    // Rows are counted from one day away: with 30 rows, 30 reads index 29, while 0 and 31 are
    // refused before the layer is set up.
    if (daysAway < 1 || daysAway > static_cast<int>(rows.size())) {
        LOG_ERROR("not have regress data for %d days", daysAway);
        return false;
    }
    if (!Layer::init()) return false;
    m_pPanel = uiAddSceneWindow(this, TranslateUI(Text::WelcomeBack), "vista/stage_homecoming.png");
    addAdviser();
    addRewards(*rows[static_cast<size_t>(daysAway) - 1]);
    // The button's place is given in fractions of its parent, so this node takes the panel's size.
    Node* front = m_pPanel->add(Node::create());
    front->setContentSize(m_pPanel->getContentSize());
    uiAddButton(front, TranslateUI(Text::TakeAll), 0.5f, 0.04f, {this, [this] { closeScreen(this); }}, ButtonSize::LLL,
                ButtonRank::Main);
    return true;
}

void RegressHintlayer::addAdviser() {
    m_pPanel->add(Sprite::create("AdrMain/merisse/glad.png"),
                  {.at = m_pPanel->at(0.2f, kStageFoot), .anchor = {0.5f, 0}, .height = 0.27f * m_pPanel->getHeight()});
    // She stands behind a counter.
    m_pPanel->add(Sprite::create("vista/counter.png"), {.at = m_pPanel->at(0.5f, kStageFoot), .anchor = {0.5f, 1}});
    const Size box{0.9f * m_pPanel->getWidth(), 0};
    m_pPanel->add(Label::create(TranslateUI(Text::WelcomeBackText), {.size = 27, .box = box}),
                  {.at = m_pPanel->at(0.5f, kTextTop), .anchor = {0.5f, 1}});
}

void RegressHintlayer::addGift(const Ref<Sprite>& icon, std::string_view amount, std::string_view name) {
    // The place follows from the gifts added so far: the fifth finds m_iGifts at 4 and gets column
    // 0 of row 1.
    const auto column = static_cast<float>(m_iGifts % kGiftsInRow);
    const auto row = static_cast<float>(m_iGifts / kGiftsInRow);
    ++m_iGifts;
    constexpr float kStep = kGiftsWidth / kGiftsInRow;
    // Each column is 0.2425 of the panel wide, so the first centre lies at 0.015 + 0.121 = 0.136.
    // Each row hangs 0.166 lower, the second at 0.252.
    const Point place = m_pPanel->at((1 - kGiftsWidth) / 2 + (column + 0.5f) * kStep, kGiftsTop - row * kGiftHeight);
    Node* gift = m_pPanel->add(Node::create(), {.at = place, .anchor = {0.5f, 1}});
    gift->setContentSize({kStep * m_pPanel->getWidth(), kGiftHeight * m_pPanel->getHeight()});
    // The longer side becomes 0.58 of the gift's height, so wide and tall pictures both fit. When
    // add gives null, the icon isn't touched and amount and name still appear.
    if (gift->add(icon, {.at = gift->at(0.5f, kGiftPicture)}) != nullptr)
        icon->setScale(0.58f * gift->getHeight() / std::max(icon->getWidth(), icon->getHeight()));
    const float room = 0.94f * gift->getWidth();
    gift->add(Label::create(amount, {.font = "Title", .size = 33, .maxWidth = room}),
              {.at = gift->at(0.5f, kGiftAmount)});
    gift->add(Label::create(name, {.size = 25, .color = kOnCloth.caption, .maxWidth = room}),
              {.at = gift->at(0.5f, kGiftName)});
}

void RegressHintlayer::addRewards(const BaseRegress& kept) {
    const int64_t level = getMyRole()->getLevel();
    const auto add = [this](RsType resource, int64_t amount) {
        addGift(createPrizePicture({resource}), std::to_string(amount), getRewardName({resource}));
    };
    // Some amounts grow with the square of the level and some evenly: at level 20 a base of 10
    // gives 4000 grain but 200 souls. Diamonds don't depend on the level. As level has 64 bits,
    // the products have too.
    add(RsType::Grain, kept.getGrain() * level * level);
    add(RsType::Iron, kept.getIron() * level * level);
    add(RsType::Coin, kept.getCoin() * level * level);
    add(RsType::Exploit, kept.getExploit() * level);
    add(RsType::Soul, kept.getSoul() * level);
    add(RsType::Diamond, string2int64(kept.getMoney()));
    add(RsType::Experience, kept.getExperience() * level * level);
    addSoldiers(kept);
}

void RegressHintlayer::addSoldiers(const BaseRegress& kept) {
    // The effect of the pack is the id of the soldier's row. If either row is missing, no gift is
    // added and no place in the grid is used up.
    const BaseProperty* pack = rowsOf<BaseProperty>().find(kept.getPropsId());
    const Soldier* kind = pack != nullptr ? rowsOf<Soldier>().find(static_cast<int>(pack->getEffect())) : nullptr;
    if (kind == nullptr) return;
    addGift(Sprite::create(formatStr("medal/P_%d.png", kept.getPropsId())), kept.getPropsCount(), kind->getName());
}
