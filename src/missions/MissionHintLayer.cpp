#include "missions/MissionHintLayer.h"

#include "base/GameConfigs.h"
#include "engine/actions/Actions.h"
#include "engine/core/Utf8.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/MissionPrimaryCfg.h"
#include "missions/MissionClaim.h"
#include "missions/MissionLinks.h"
#include "missions/MissionProgress.h"
#include "model/DataModel.h"
#include "model/guide/Mission.h"
#include "model/role/Role.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

constexpr float kSlideSeconds = 0.5f;
/// Until a new scene stands.
constexpr float kSettledSeconds = 0.1f;
constexpr float kHintWidth = 0.795f;
constexpr float kHintRight = 0.74f;
constexpr float kHintEdge = 0.05f;
constexpr float kGiftX = 0.84f;
constexpr float kGiftHeight = 0.75f;
/// Of the words above it.
constexpr float kTakeRise = 0.62f;
constexpr float kTickHeight = 0.7f;
/// It goes on below the button that pushes it away.
constexpr float kEnd = 1.07f;
/// Of the gift.
constexpr float kGlow = 1.5f;
constexpr float kLargeHint = 1.4f;
const TextStyle kHintStyle{.font = "Arial", .size = 26};

/// English hints end with "..." where they don't fit. Others become smaller.
std::string fitHint(std::string hint, const std::string& progress, float width) {
    const auto fits = [&](const std::string& text) {
        return Label::create(text + progress, kHintStyle)->getWidth() <= width;
    };
    if (!GameConfigs::shareConfigs().isEnglish() || fits(hint)) return hint + progress;
    while (!hint.empty() && !fits(hint + "...")) hint.resize(utf8::cut(hint, hint.size() - 1).size());
    return hint + "..." + progress;
}

}  // namespace

bool MissionHintLayer::init() {
    if (!Layer::init()) return false;
    const auto banner = makeButton({.normal = "SecondUIBG/missionbg.png", .pressedOpacity = 153},
                                   {this, &MissionHintLayer::callCheckMission});
    setContentSize(banner->getContentSize());
    // The top bar puts its middle down, beside the button that pushes it away.
    setPlacedByAnchor(true);
    m_pAll = add(Node::create());
    m_pAll->setContentSize(getContentSize());
    m_pBanner = uiAddButton(m_pAll, banner, 0.5f, 0.5f);
    nameThing(*m_pBanner, Thing::Banner);
    m_pDone =
        m_pAll->add(Sprite::create("SecondUIBG/InputCorrectMark.png"), {.z = 2, .height = kTickHeight * getHeight()});
    addGift();
    m_pHint = m_pAll->add(Label::create("", kHintStyle), {.z = 1, .anchor = {1, 0.5f}});
    m_bIsShown = getMyRole()->getLevel() <= kLastLevel;
    if (!m_bIsShown) m_pAll->setPositionX(1.1f * getWidth());
    m_pHint->setMaxWidth(kHintWidth * getWidth());
    refreshMissionDesc();
    for (const Notice notice : {Notice("event_local_mission_is_change"), Notice("event_local_mission_is_finish"),
                                Notice("refresh_main_task_finish"), Notice("event_refresh_by_force")}) {
        observe(this, notice, &MissionHintLayer::refreshMissionDesc);
    }
    scheduleOnce({this, [] { goOnToMission(); }}, kSettledSeconds);
    return true;
}

void MissionHintLayer::addGift() {
    m_pGift = m_pAll->add(Node::create(), {.at = at(kGiftX, 0.5f), .z = 1});
    m_pTake = m_pGift->add(NamePlate::create(TranslateUI(Text::TakeReward), {.size = 24}),
                           {.at = {0, kTakeRise * getHeight()}, .z = 1});
    Sprite* chest =
        m_pGift->add(Sprite::create("SecondUIIcon/box_gold.png"), {.at = {0, 0}, .height = kGiftHeight * getHeight()});
    if (chest == nullptr) return;
    chest->add(Sprite::create("moment/burst6.png"),
               {.at = chest->at(0.5f, 0.5f), .z = -1, .height = kGlow * chest->getHeight()});
    chest->run(forever(sequence(rotateBy(0.1f, -12), rotateBy(0.2f, 24), rotateBy(0.1f, -12), delay(0.8f))));
}

void MissionHintLayer::setShort(bool isShort) {
    if (std::exchange(m_bIsShort, isShort) != isShort) refreshMissionDesc();
}

void MissionHintLayer::refreshMissionDesc() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    // The main line is over.
    setVisible(row != nullptr);
    m_pBanner->setEnabled(row != nullptr);
    if (row == nullptr) return;
    const bool isFulfilled = mission->getStatus() == MissionStatus::Finished;
    m_pHint->setText(m_bIsShort && isFulfilled
                         ? TranslateUI(Text::TakeReward)
                         : fitHint(row->getHint(), describeProgress(*mission, *row), kHintWidth * getWidth()));
    m_pHint->setScale(m_bIsShort && isFulfilled ? kLargeHint : 1);
    m_pTake->setVisible(!m_bIsShort);
    m_pDone->setVisible(isFulfilled);
    fitBanner();
    m_pGift->setVisible(isFulfilled);
    const bool isNew = std::exchange(m_iMission, mission->getId()) != mission->getId();
    if (isNew && isRunning() && !isFulfilled) showMissionPlace(getMissionLink(*row));
    // Whoever has put it aside sees that a reward waits, and may put it aside again.
    if (isFulfilled && !m_bMoves && std::exchange(m_iCalled, m_iMission) != m_iMission && !m_bIsShown)
        changeMoveState();
}

void MissionHintLayer::fitBanner() {
    const float right = kHintRight * getWidth();
    m_pHint->setPosition({right, getHeight() / 2});
    const float words = right - m_pHint->getBoundingBox().width;
    const float tick = m_pDone->isVisible() ? m_pDone->getBoundingBox().width : 0;
    m_pDone->setPosition({words - 0.6f * tick, getHeight() / 2});
    const float left = words - 1.2f * tick - kHintEdge * getWidth();
    const float end = kEnd * getWidth();
    m_pBanner->setPositionX((left + end) / 2);
    m_pBanner->setScale((end - left) / m_pBanner->getWidth(), 1);
}

void MissionHintLayer::callCheckMission() {
    const Ref<Mission> mission = Mission::getMissionPrimary();
    if (mission->getStatus() == MissionStatus::Finished)
        return claimMission({this, &MissionHintLayer::refreshMissionDesc});
    const Ref<MissionPrimaryCfg> row = rowsOf<MissionPrimaryCfg>().find(mission->getId());
    if (row == nullptr) return;
    const int link = getMissionLink(*row);
    link != 0 ? followMissionLink(link) : (void)openScreen("MissionMainLayer", {.tag = iTAG_MISSIONS});
}

void MissionHintLayer::changeMoveState() {
    if (std::exchange(m_bMoves, true)) return;
    m_bIsShown = !m_bIsShown;
    const float way = (m_bIsShown ? -1.1f : 1.1f) * getWidth();
    const auto arrived = [this] {
        m_bMoves = false;
        refreshMissionDesc();
    };
    m_pAll->run(sequence(sineOut(moveBy(kSlideSeconds, {way, 0})), call({this, arrived})));
}
