/*
 * Shows in one row how much working time the builders have left, now and after the next level.
 * init builds the text, two bars in one groove and a sign, then calls refresh, which needs all of
 * them. From then on refresh works everything out anew from CoolingManager and the upgrade's cost,
 * once a second and whenever one of two notices arrives.
 */
#include "buildings/BuildersStrength.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/city/CoolingManager.h"
#include "model/city/UpgradeCost.h"
#include "net/Notices.h"
#include "uikit/GameTerms.h"
#include "uikit/TextLook.h"

namespace {

// Of the width.
constexpr float kText = 0.4f;
// The text ends at 0.4 of the width, the bar runs from 0.42 to 0.91, and the sign is centred at
// 0.97.
constexpr float kBar = 0.49f;
constexpr float kSign = 0.97f;

}  // namespace

BuildersStrength* BuildersStrength::addTo(Node* panel, const Ref<Building>& building, Point left) {
    return panel->add(make<BuildersStrength>(building, (1 - 2 * left.x) * panel->getWidth()),
                      {.at = panel->at(left.x, left.y)});
}

bool BuildersStrength::init(const Ref<Building>& building, float width) {
    m_pBuilding = building;
    const Ref<Sprite> groove = Sprite::create("vista/gain.png");
    // The groove's picture gives the row its height and the bars their scale, so there is no row
    // without it.
    if (groove == nullptr) return false;
    setContentSize({width, groove->getHeight()});
    setAnchor({0, 0.5f});
    m_pText = add(Label::create("", {.size = 26}), {.at = at(0, 0.5f), .anchor = {0, 0.5f}});
    add(groove, {.at = at(kText + 0.02f + kBar / 2, 0.5f), .scale = kBar * width / groove->getWidth()});
    m_pNow = groove->add(ProgressBar::create("vista/strength_now.png"), {.at = groove->at(0.5f, 0.5f)});
    // Added after m_pNow, so that the shorter bar lies upon the longer one.
    m_pThen = groove->add(ProgressBar::create("vista/strength_then.png"), {.at = groove->at(0.5f, 0.5f)});
    m_pSign = add(Sprite::create("state/there.png"), {.at = at(kSign, 0.5f)});
    refresh();
    schedule({this, &BuildersStrength::refresh}, {.every = 1});
    for (const char* change : {"event_refresh_event_hint", "event_refresh_building_level"})
        observe(this, change, &BuildersStrength::refresh);
    return true;
}

void BuildersStrength::refresh() {
    CoolingManager& cooling = *CoolingManager::sharedInstance();
    const int64_t taken = cooling.getShownQueue(QueueKind::Build).left.inSeconds();
    // At least one second, as it is divided by below.
    const int64_t most = std::max<int64_t>(cooling.getBuildCoolingMax().inSeconds(), 1);
    const std::optional<UpgradeCost> cost = getUpgradeCost(*m_pBuilding);
    const auto getShare = [most](int64_t seconds) {
        return 100 * static_cast<float>(std::max<int64_t>(seconds, 0)) / static_cast<float>(most);
    };
    m_pNow->setPercent(getShare(most - taken));
    // With 7200 seconds at most, 1800 taken and 2700 for the upgrade, the bars stand at 75 and
    // 37.5 percent. An upgrade longer than what is left gives 0, not a negative share.
    m_pThen->setPercent(getShare(most - taken - (cost ? cost->seconds : 0)));
    // They begin as long as any strength is left, however long it takes.
    const bool canBegin = taken < most;
    m_pSign->setFrame(pictures().find(canBegin ? "state/there.png" : "state/lacking.png"));
    m_pText->setColor(canBegin ? kOnPanel.caption : kOnPanel.bad);
    // Work can begin once taken is below most, hence the extra second: 7300 taken of 7200 means a
    // rest of 101 seconds.
    m_pText->setText(canBegin ? TranslateUI(Text::BuildersStrength)
                              : formatStr(TranslateUI(Text::BuildersRest), getDuration(taken - most + 1)));
    m_pText->setMaxWidth(kText * getWidth());
}
