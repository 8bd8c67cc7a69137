#include "welfare/GiftSign.h"

#include <algorithm>
#include <functional>

#include "base/BMLog.h"
#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/activities/SignIn.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PrizeMarks.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/panels/RewardToast.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kSignInDays = 7;
constexpr int kTilesInRow = 4;
// Of the panel.
constexpr float kTilesLeft = 0.03f;
constexpr float kTilesTop = 0.51f;
constexpr float kGap = 0.011f;
constexpr Size kTile{0.2268f, 0.193f};
constexpr float kSignInRow = 0.062f;
/// Of a tile: the finest thing of the day, and below it the others in two columns.
constexpr float kBestRow = 0.6f;
constexpr float kOthersRow = 0.34f;
constexpr float kOthersStep = 0.19f;
constexpr float kOthersScale = 0.6f;
constexpr float kOthersColumns[] = {0.06f, 0.6f};
const auto kDiamonds = Reward{RsType::Diamond}.what;

bool isSignedIn(const Gift& progress) {
    return progress.getSginProcess() == static_cast<int>(GiftStatus::Got);
}

/// Diamonds come first where there are any.
void addGains(Node* tile, Rewards gains) {
    std::erase_if(gains, [](const Reward& gain) { return !isThere(gain); });
    const auto rest = std::ranges::stable_partition(gains, [](const Reward& gain) { return gain.what == kDiamonds; });
    const auto others = rest.begin() == gains.begin() ? rest.begin() + 1 : rest.begin();
    std::ranges::sort(others, gains.end(), std::greater(), &Reward::amount);
    for (size_t i = 0; i < gains.size(); ++i) {
        const auto tag = ResTagLayer::create(std::get<RsType>(gains[i].what), gains[i].amount, i == 0 ? 30 : 32, true);
        tag->setColor(kOnPanel.value);
        if (i == 0) {
            tile->add(tag, {.at = tile->at(0.5f, kBestRow)});
            continue;
        }
        const float row = kOthersRow - kOthersStep * static_cast<float>((i - 1) % 2);
        const float toMiddle = kOthersScale * tag->getAnchor().x * tag->getWidth();
        tile->add(tag, {.at = tile->at(kOthersColumns[(i - 1) / 2], row) + Point{toMiddle, 0}, .scale = kOthersScale});
    }
}

}  // namespace

bool GiftSign::init() {
    if (!Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::SignInTitle)}).panel;
    observe(this, "event_refresh_gifts", &GiftSign::refresh);
    refresh();
    return true;
}

void GiftSign::refresh() {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    const auto& days = rowsOf<BaseGiftSgin>().getRows();
    if (progress == nullptr || days.empty()) return LOG_ERROR("There is nothing to sign in for");
    m_pPanel->remove(m_pContents);
    m_pContents = m_pPanel->add(Node::create());
    m_pContents->setContentSize(m_pPanel->getContentSize());
    addSums(*progress);
    for (const Ref<BaseGiftSgin>& day : days) {
        if (day->getDate() <= kSignInDays) addDay(*day, *progress);
    }
    if (isSignedIn(*progress)) {
        m_pContents->add(Sprite::create("SecondUIBG/yinzhangyiqiandao.png"),
                         {.at = m_pContents->at(0.5f, kSignInRow), .scale = 0.7f});
    } else {
        uiAddButton(m_pContents, TranslateUI(Text::SignIn), 0.5f, kSignInRow, {this, &GiftSign::callGetSign},
                    ButtonSize::LL, ButtonRank::Main);
    }
}

void GiftSign::addSums(const Gift& progress) {
    const int signedIn = progress.getSginDate() - (isSignedIn(progress) ? 0 : 1);
    Vista::addToWindow(m_pContents, "vista/daybreak.png")
        ->write(formatStr(TranslateUI(Text::DaysSignedIn), signedIn), TranslateUI(Text::AboutSignIn), 30);
}

void GiftSign::addDay(const BaseGiftSgin& day, const Gift& progress) {
    const int ahead = day.getDate() - progress.getSginDate();
    const bool isDone = ahead < 0 || (ahead == 0 && isSignedIn(progress));
    const Size one{kTile.width * m_pPanel->getWidth(), kTile.height * m_pPanel->getHeight()};
    const int index = day.getDate() - 1;
    const Point corner = m_pPanel->at(kTilesLeft + static_cast<float>(index % kTilesInRow) * (kTile.width + kGap),
                                      kTilesTop - static_cast<float>(index / kTilesInRow + 1) * (kTile.height + kGap));
    // The last day fills its row, with a chest.
    const bool isLast = day.getDate() == kSignInDays;
    const Size size{isLast ? 2 * one.width + kGap * m_pPanel->getWidth() : one.width, one.height};
    const bool isNow = ahead == 0 && !isDone;
    Node* ground =
        m_pContents->add(NineSlice::create(isNow ? "vista/row_mine.png" : "SecondUIIcon/danchukuangliebiao.png", size),
                         {.at = corner + Point{size.width, size.height} / 2});
    if (ground == nullptr) return;
    if (isLast)
        ground->add(Sprite::create("SecondUIIcon/box_gold_shut.png"), {.at = ground->at(0.72f, 0.5f), .scale = 0.42f});
    Node* tile = ground->add(Node::create());
    tile->setContentSize(one);
    uiAddLbl(tile, TranslateUI(Text::FirstSignInDay + index), 0.08f, 0.85f, kOnPanel.caption)->setFont("Title", 24);
    Rewards rewards = getSignInRewards(day);
    rewards.push_back({RsType::Experience, getSignInExperience(getServiceOpenDays() + ahead)});
    addGains(tile, rewards);
    if (isNow) return;
    Node* sign = ground->add(Node::create(),
                             {.at = ground->at(1, 1) - Point{one.height, one.height} * 0.22f, .anchor = {0.5f, 0.5f}});
    sign->setContentSize({0.45f * one.height, 0.45f * one.height});
    markPrize(sign, isDone ? TargetState::Done : TargetState::Locked);
}

void GiftSign::callGetSign() {
    signIn(RoleInfoMgr::sharedInstance()->getGiftInfo(), {this, &GiftSign::respGetSignAward});
}

void GiftSign::respGetSignAward(int status, const Rewards& rewards) {
    if (status != iSUCCESS) return alertRespInfo(status);
    tellOfRewards(rewards);
    refresh();
}
