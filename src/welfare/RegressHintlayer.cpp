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
#include "uikit/panels/RewardIcon.h"

namespace {

// Of the panel.

constexpr float kStageFoot = 0.44f;
constexpr float kTextTop = 0.892f;
constexpr Size kCounter{0.956f, 0.175f};
constexpr float kGiftsWidth = 0.92f;
constexpr float kGiftsGap = 0.008f;
/// The first ones are the largest, the others share a lower row.
struct GiftRow {
    int gifts;
    float middle;
    float height;
};
constexpr GiftRow kGiftRows[] = {{3, 0.347f, 0.17f}, {5, 0.188f, 0.155f}};

}  // namespace

bool RegressHintlayer::init(int daysAway) {
    const auto& rows = rowsOf<BaseRegress>().getRows();
    if (daysAway < 1 || daysAway > static_cast<int>(rows.size())) {
        LOG_ERROR("not have regress data for %d days", daysAway);
        return false;
    }
    if (!Layer::init()) return false;
    m_pPanel = uiAddSceneWindow(this, TranslateUI(Text::WelcomeBack), "vista/stage_homecoming.png");
    addAdviser();
    addRewards(*rows[static_cast<size_t>(daysAway) - 1]);
    uiAddButton(m_pPanel, TranslateUI(Text::TakeAll), 0.5f, 0.065f, {this, [this] { closeScreen(this); }},
                ButtonSize::LLL, ButtonRank::Main);
    return true;
}

void RegressHintlayer::addAdviser() {
    m_pPanel->add(Sprite::create("AdrMain/merisse/glad.png"),
                  {.at = m_pPanel->at(0.2f, kStageFoot), .anchor = {0.5f, 0}, .height = 0.27f * m_pPanel->getHeight()});
    // She stands behind a counter with the first gifts.
    if (Sprite* counter = m_pPanel->add(Sprite::create("prize/step.png"),
                                        {.at = m_pPanel->at(0.5f, kStageFoot), .anchor = {0.5f, 1}}))
        counter->setScale(kCounter.width * m_pPanel->getWidth() / counter->getWidth(),
                          kCounter.height * m_pPanel->getHeight() / counter->getHeight());
    const Size box{0.9f * m_pPanel->getWidth(), 0};
    m_pPanel->add(Label::create(TranslateUI(Text::WelcomeBackText), {.size = 27, .box = box}),
                  {.at = m_pPanel->at(0.5f, kTextTop), .anchor = {0.5f, 1}});
}

void RegressHintlayer::addGift(const Ref<Sprite>& icon, std::string_view amount, std::string_view name) {
    const bool isLarge = m_iGifts < kGiftRows[0].gifts;
    const GiftRow& row = kGiftRows[isLarge ? 0 : 1];
    const int place = m_iGifts++ - (isLarge ? 0 : kGiftRows[0].gifts);
    const float step = kGiftsWidth / static_cast<float>(row.gifts);
    const Size size{(step - kGiftsGap) * m_pPanel->getWidth(), row.height * m_pPanel->getHeight()};
    const float x = (1 - kGiftsWidth) / 2 + (static_cast<float>(place) + 0.5f) * step;
    const float y = row.middle;
    Node* card = m_pPanel->add(Node::create(), {.at = m_pPanel->at(x, y), .anchor = {0.5f, 0.5f}});
    card->setContentSize(size);
    card->add(Sprite::create("moment/burst6.png"), {.at = card->at(0.5f, 0.72f), .height = 0.72f * size.height});
    if (card->add(icon, {.at = card->at(0.5f, 0.72f)}) != nullptr)
        icon->setScale(0.5f * card->getHeight() / std::max(icon->getWidth(), icon->getHeight()));
    const float room = 0.94f * card->getWidth();
    card->add(Label::create(amount, {.font = "Title", .size = isLarge ? 34.0f : 26.0f, .maxWidth = room}),
              {.at = card->at(0.5f, isLarge ? 0.34f : 0.41f)});
    // Long names take two lines in the narrow cards, and hang below the amount.
    card->add(Label::create(name, {.size = isLarge ? 25.0f : 23.0f, .color = kOnCloth.caption, .maxWidth = room}),
              {.at = card->at(0.5f, isLarge ? 0.24f : 0.305f), .anchor = {0.5f, 1}});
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
