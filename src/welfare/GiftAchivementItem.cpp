#include "welfare/GiftAchivementItem.h"

#include <algorithm>

#include "base/Format.h"
#include "base/GameConfigs.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/activities/Achievements.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/ResTagLayer.h"

namespace {

/// Of the inner panel.
constexpr float kClaimColumn = 0.88f;
constexpr float kAchievedRow = 0.34f;

}  // namespace

std::string getNameOfLine(const std::string& achievement) {
    return achievement.substr(0, achievement.find_last_not_of("0123456789 ") + 1);
}

int getReachedLevels(const BaseFruition& next) {
    const bool isFinished = next.getStatus() == static_cast<int>(GiftStatus::Got);
    return getAchievementLevel(next.getId()) + (isFinished ? 1 : 0);
}

bool GiftAchivementItem::init(const Ref<BaseFruition>& row, const Callback<int>& claim) {
    const Ref<Sprite> ground = Sprite::create("uiEffects/giftEx/daditu.png");
    const Ref<Sprite> flag = Sprite::create("uiEffects/giftEx/qi.png");
    if (!Node::init() || ground == nullptr || flag == nullptr) return false;
    m_pRow = row;
    setContentSize({ground->getWidth(), ground->getHeight() + 0.55f * flag->getHeight()});
    setAnchor({0.5f, 0.5f});
    add(ground, {.at = {getWidth() / 2, 0}, .anchor = {0.5f, 0}});
    ground->add(flag, {.at = ground->at(0.5f, 1)});
    flag->add(
        Label::create(
            row->getName(),
            {.font = "Helvetica-Bold", .size = 22, .color = kOnCloth.caption, .maxWidth = 0.8f * flag->getWidth()}),
        {.at = flag->at(0.5f, 0.5f)});
    addStars(ground.get());
    addProgress(ground.get());
    Node* panel = ground->add(Sprite::create("uiEffects/giftEx/xiaoditu.png"), {.at = ground->at(0.5f, 0.47f)});
    if (panel != nullptr) addReward(panel, claim);
    return true;
}

void GiftAchivementItem::addStars(Node* ground) const {
    const int reached = getReachedLevels(*m_pRow);
    for (int i = 0; i < kAchievementLevels; ++i) {
        ground->add(Sprite::create(i < reached ? "uiEffects/giftEx/jinxingl.png" : "uiEffects/giftEx/yinxingl.png"),
                    {.at = ground->at(0.14f + 0.08f * static_cast<float>(i), 0.795f)});
    }
}

void GiftAchivementItem::addProgress(Node* ground) const {
    Node* groove =
        ground->add(Sprite::create("SecondUIBG/jindutiaodi04.png"), {.at = ground->at(0.5f, 0.13f), .scale = 0.8f});
    const auto bar = ProgressBar::create("SecondUIBG/jindutiao04.png");
    if (groove == nullptr || bar == nullptr) return;
    const int needed = std::max(m_pRow->getNeedNum(), 1);
    bar->setPercent(100 * static_cast<float>(m_pRow->getComplete()) / static_cast<float>(needed));
    groove->add(bar, {.at = groove->at(0.5f, 0.5f)});
    groove->add(Label::create(formatStr("%d / %d", std::min(m_pRow->getComplete(), needed), needed), {.size = 28}),
                {.at = groove->at(0.5f, 0.5f)});
}

void GiftAchivementItem::addReward(Node* panel, const Callback<int>& claim) const {
    panel->add(
        Label::create(m_pRow->getDesc(), {.size = 22, .color = kOnPanel.value, .maxWidth = 0.7f * panel->getWidth()}),
        {.at = panel->at(0.5f, 0.7f)});
    const auto status = static_cast<GiftStatus>(m_pRow->getStatus());
    if (status == GiftStatus::Got) {
        const bool isLatin = GameConfigs::shareConfigs().getToArea() == 1;
        const std::string line = isLatin ? "" : getNameOfLine(m_pRow->getName());
        panel->add(Label::create(line + TranslateUI(Text::AllAchieved),
                                 {.size = 20, .color = kOnPanel.good, .maxWidth = 0.7f * panel->getWidth()}),
                   {.at = panel->at(0.5f, kAchievedRow)});
        return;
    }
    const auto diamonds = ResTagLayer::create(RsType::Diamond, m_pRow->getMoney(), 24);
    diamonds->setColor(kOnPanel.value);
    panel->add(diamonds, {.at = panel->at(0.5f, kAchievedRow)});
    if (status == GiftStatus::CanGet) {
        uiAddButton(panel, TranslateUI(Text::ClaimGift), kClaimColumn, 0.5f,
                    {claim.owner(), [claim, id = m_pRow->getId()] { claim(id); }}, ButtonSize::S);
    } else {
        panel->add(Sprite::create("SecondUIBG/yinzhangweidacheng.png"),
                   {.at = panel->at(kClaimColumn, 0.5f), .scale = 0.7f});
    }
}
