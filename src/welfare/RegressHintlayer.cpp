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

constexpr int kGiftsInRow = 4;
constexpr Point kFirstGift{0.155f, 0.418f};
constexpr Size kGiftStep{0.23f, 0.186f};
constexpr Size kGiftSize{0.222f, 0.178f};

}  // namespace

bool RegressHintlayer::init(int daysAway) {
    const auto& rows = rowsOf<BaseRegress>().getRows();
    if (daysAway < 1 || daysAway > static_cast<int>(rows.size())) {
        LOG_ERROR("not have regress data for %d days", daysAway);
        return false;
    }
    if (!Layer::init()) return false;
    m_pPanel =
        uiAddWindow(this,
                    {.title = TranslateUI(Text::WelcomeBack), .emblem = "emblem/gift.png", .tone = WindowTone::Gift})
            .panel;
    addAdviser();
    addRewards(*rows[static_cast<size_t>(daysAway) - 1]);
    uiAddButton(m_pPanel, TranslateUI(Text::TakeAll), 0.5f, 0.078f, {this, [this] { closeScreen(this); }},
                ButtonSize::LL, ButtonRank::Main);
    return true;
}

void RegressHintlayer::addAdviser() {
    Vista* vista = Vista::addToWindow(m_pPanel, "vista/homecoming.png");
    vista->addFigure("AdrMain/merissexiao.pvr.ccz", 0.95f);
    Node* plate = vista->getPlate();
    const Size box{0.88f * plate->getWidth(), 0.9f * plate->getHeight()};
    plate->add(Label::create(TranslateUI(Text::WelcomeBackText), {.font = "Arial",
                                                                  .size = 24,
                                                                  .color = kOnBoard.value,
                                                                  .box = box,
                                                                  .align = Align::Left,
                                                                  .alignY = AlignY::Center}),
               {.at = plate->at(0.5f, 0.5f)});
}

void RegressHintlayer::addGift(const Ref<Sprite>& icon, std::string_view amount, std::string_view name) {
    const Size size{kGiftSize.width * m_pPanel->getWidth(), kGiftSize.height * m_pPanel->getHeight()};
    const int place = m_iGifts++;
    const float x = kFirstGift.x + kGiftStep.width * static_cast<float>(place % kGiftsInRow);
    const float y = kFirstGift.y - kGiftStep.height * static_cast<float>(place / kGiftsInRow);
    Node* card =
        m_pPanel->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size), {.at = m_pPanel->at(x, y)});
    if (card->add(icon, {.at = card->at(0.5f, 0.69f)}) != nullptr)
        icon->setScale(0.54f * card->getHeight() / std::max(icon->getWidth(), icon->getHeight()));
    const float room = 0.92f * card->getWidth();
    card->add(Label::create(amount, {.font = "Title", .size = 26, .color = kOnPanel.value, .maxWidth = room}),
              {.at = card->at(0.5f, 0.32f)});
    card->add(Label::create(name, {.size = 21, .color = kOnPanel.caption, .maxWidth = room}),
              {.at = card->at(0.5f, 0.12f)});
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
