#include "welfare/GiftSign.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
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
#include "uikit/panels/ResourceIcons.h"
#include "uikit/panels/RewardToast.h"
#include "uikit/panels/Vista.h"

namespace {

constexpr int kSignInDays = 7;
/// Of the panel.
constexpr float kIconsRow = 0.4995f;
constexpr float kNamesRow = 0.461f;
constexpr float kFirstDayRow = 0.408f;
constexpr float kDayRowStep = 0.0572f;
constexpr Size kDaySize{0.935f, 0.0555f};
/// Of a day's row.
constexpr float kDayColumn = 0.9f;
/// Each thing that the days bring has a column of its own.
constexpr float kFirstThingColumn = 0.215f;
constexpr float kThingStep = 0.132f;
struct DailyThing {
    RsType resource;
    Text name;
};
constexpr DailyThing kDailyThings[] = {{RsType::Coin, Text::Coins},
                                       {RsType::Diamond, Text::Diamonds},
                                       {RsType::Exploit, Text::Exploit},
                                       {RsType::Soul, Text::Souls},
                                       {RsType::Experience, Text::HeroExperience}};

float getThingColumn(size_t index) {
    return kFirstThingColumn + static_cast<float>(index) * kThingStep;
}

bool isSignedIn(const Gift& progress) {
    return progress.getSginProcess() == static_cast<int>(GiftStatus::Got);
}

void addAmounts(Node* row, const Rewards& rewards) {
    for (size_t i = 0; i < std::min(rewards.size(), std::size(kDailyThings)); ++i) {
        if (!isThere(rewards[i])) continue;
        row->add(Label::create(res2str(rewards[i].amount), {.size = 24, .color = kOnPanel.value}),
                 {.at = row->at(getThingColumn(i), 0.5f)});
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
    addNames();
    float height = kFirstDayRow;
    for (const Ref<BaseGiftSgin>& day : days) {
        if (day->getDate() <= kSignInDays) addDay(*day, *progress, height);
        height -= kDayRowStep;
    }
}

void GiftSign::addSums(const Gift& progress) {
    const int signedIn = progress.getSginDate() - (isSignedIn(progress) ? 0 : 1);
    Vista::addToWindow(m_pContents, "vista/daybreak.png")
        ->write(formatStr(TranslateUI(Text::DaysSignedIn), signedIn), TranslateUI(Text::AboutSignIn), 30);
}

void GiftSign::addNames() {
    for (size_t i = 0; i < std::size(kDailyThings); ++i) {
        const float x = (1 - kDaySize.width) / 2 + getThingColumn(i) * kDaySize.width;
        const TextStyle style{.size = 18,
                              .color = kOnPanel.caption,
                              .maxWidth = 0.97f * kThingStep * kDaySize.width * m_pContents->getWidth()};
        m_pContents->add(Sprite::create(getResourceIcon(kDailyThings[i].resource)),
                         {.at = m_pContents->at(x, kIconsRow), .scale = 0.75f});
        m_pContents->add(Label::create(TranslateUI(kDailyThings[i].name), style),
                         {.at = m_pContents->at(x, kNamesRow)});
    }
}

void GiftSign::addDay(const BaseGiftSgin& day, const Gift& progress, float height) {
    const int ahead = day.getDate() - progress.getSginDate();
    const bool isToday = ahead == 0;
    const Size size{kDaySize.width * m_pPanel->getWidth(), kDaySize.height * m_pPanel->getHeight()};
    Node* row = m_pContents->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png", size),
                                 {.at = m_pContents->at(0.5f, height)});
    if (row == nullptr) return;
    if (isToday && !isSignedIn(progress)) {
        row->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", size), {.at = row->at(0.5f, 0.5f)});
    }
    uiAddLbl(row, TranslateUI(Text::FirstSignInDay + (day.getDate() - 1)), 0.03f, 0.5f, kOnPanel.caption);
    Rewards rewards = getSignInRewards(day);
    rewards.push_back({RsType::Experience, getSignInExperience(getServiceOpenDays() + ahead)});
    addAmounts(row, rewards);
    if (ahead < 0 || (isToday && isSignedIn(progress))) {
        row->add(Sprite::create("SecondUIBG/yinzhangyiqiandao.png"), {.at = row->at(kDayColumn, 0.5f), .scale = 0.43f});
    } else if (isToday) {
        uiAddButton(row, TranslateUI(Text::SignIn), kDayColumn, 0.5f, {this, &GiftSign::callGetSign}, ButtonSize::S);
    }
}

void GiftSign::callGetSign() {
    signIn(RoleInfoMgr::sharedInstance()->getGiftInfo(), {this, &GiftSign::respGetSignAward});
}

void GiftSign::respGetSignAward(int status, const Rewards& rewards) {
    if (status != iSUCCESS) return alertRespInfo(status);
    tellOfRewards(rewards);
    refresh();
}
