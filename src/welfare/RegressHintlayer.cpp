#include "welfare/RegressHintlayer.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RewardIcon.h"
#include "uikit/panels/Vista.h"

namespace {

// Of the panel: gifts stand in pairs.

constexpr float kGiftsWidth = 0.92f;
constexpr float kGiftsGap = 0.008f;
/// The first ones are the largest, the others share a lower row.
struct GiftRow {
    int gifts;
    float middle;
    float height;
};
constexpr GiftRow kGiftRows[] = {{3, 0.428f, 0.185f}, {5, 0.23f, 0.195f}};

}  // namespace

bool RegressHintlayer::init(int daysAway) {
    const auto& rows = rowsOf<BaseRegress>().getRows();
    if (daysAway < 1 || daysAway > static_cast<int>(rows.size())) {
        LOG_ERROR("not have regress data for %d days", daysAway);
        return false;
    }
    if (!Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::WelcomeBack),
                                  .emblem = "emblem/gift.png",
                                  .tone = WindowTone::Gift,
                                  .size = WindowSize::Tall})
                   .panel;
    addAdviser();
    addRewards(*rows[static_cast<size_t>(daysAway) - 1]);
    uiAddButton(m_pPanel, TranslateUI(Text::TakeAll), 0.5f, 0.078f, {this, [this] { closeScreen(this); }},
                ButtonSize::LLL, ButtonRank::Main);
    return true;
}

void RegressHintlayer::addAdviser() {
    Vista* vista = Vista::addToTallWindow(m_pPanel, "vista/event_homecoming.png");
    vista->addFigure("AdrMain/merissexiao.pvr.ccz", 0.95f);
    Node* plate = vista->getPlate();
    const Size box{0.88f * plate->getWidth(), 0.9f * plate->getHeight()};
    plate->add(Label::create(TranslateUI(Text::WelcomeBackText), {.font = "Arial",
                                                                  .size = 28,
                                                                  .color = kOnBoard.value,
                                                                  .box = box,
                                                                  .align = Align::Left,
                                                                  .alignY = AlignY::Center}),
               {.at = plate->at(0.5f, 0.5f)});
}

void RegressHintlayer::addGift(const Ref<Sprite>& icon, std::string_view amount, std::string_view name) {
    const bool isLarge = m_iGifts < kGiftRows[0].gifts;
    const GiftRow& row = kGiftRows[isLarge ? 0 : 1];
    const int place = m_iGifts++ - (isLarge ? 0 : kGiftRows[0].gifts);
    const float step = kGiftsWidth / static_cast<float>(row.gifts);
    const Size size{(step - kGiftsGap) * m_pPanel->getWidth(), row.height * m_pPanel->getHeight()};
    const float x = (1 - kGiftsWidth) / 2 + (static_cast<float>(place) + 0.5f) * step;
    const float y = row.middle;
    Node* card =
        m_pPanel->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = m_pPanel->at(x, y)});
    if (card->add(icon, {.at = card->at(0.5f, 0.72f)}) != nullptr)
        icon->setScale(0.5f * card->getHeight() / std::max(icon->getWidth(), icon->getHeight()));
    const float room = 0.94f * card->getWidth();
    card->add(
        Label::create(amount,
                      {.font = "Title", .size = isLarge ? 34.0f : 26.0f, .color = kOnPanel.value, .maxWidth = room}),
        {.at = card->at(0.5f, isLarge ? 0.34f : 0.41f)});
    // Long names take two lines in the narrow cards.
    card->add(Label::create(name, {.size = isLarge ? 25.0f : 23.0f, .color = kOnPanel.caption, .maxWidth = room}),
              {.at = card->at(0.5f, isLarge ? 0.13f : 0.18f)});
}

void RegressHintlayer::addRewards(const BaseRegress& kept) {
    const int64_t level = getMyRole()->getLevel();
    const auto add = [this](RsType resource, int64_t amount) {
        addGift(Sprite::create(getResourceIcon(resource)), std::to_string(amount), getRewardName({resource}));
    };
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
    const BaseProperty* pack = rowsOf<BaseProperty>().find(kept.getPropsId());
    const Soldier* kind = pack != nullptr ? rowsOf<Soldier>().find(static_cast<int>(pack->getEffect())) : nullptr;
    if (kind == nullptr) return;
    addGift(Sprite::create(formatStr("medal/P_%d.png", kept.getPropsId())), kept.getPropsCount(), kind->getName());
}
