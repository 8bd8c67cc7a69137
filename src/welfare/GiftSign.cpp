#include "welfare/GiftSign.h"

#include <algorithm>

#include "base/BMLog.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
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

namespace {

constexpr int kSignInDays = 7;
/// Of the panel.
constexpr float kFirstDayRow = 0.62f;
constexpr float kDayColumn = 0.88f;

bool isSignedIn(const Gift& progress) {
    return progress.getSginProcess() == static_cast<int>(GiftStatus::Got);
}

/// Each thing has a column of its own.
void addRewards(Node* row, const Rewards& rewards) {
    constexpr float kColumns[] = {0.24f, 0.36f, 0.48f, 0.6f, 0.72f};
    for (size_t i = 0; i < std::min(rewards.size(), std::size(kColumns)); ++i) {
        if (!isThere(rewards[i])) continue;
        row->add(Sprite::create(getResourceIcon(std::get<RsType>(rewards[i].what))),
                 {.at = row->at(kColumns[i], 0.63f), .scale = 0.8f});
        row->add(Label::create(res2str(rewards[i].amount), {.size = 20, .color = kOnPanel.value}),
                 {.at = row->at(kColumns[i], 0.25f)});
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
    float height = kFirstDayRow;
    for (const Ref<BaseGiftSgin>& day : days) {
        if (day->getDate() <= kSignInDays) addDay(*day, *progress, height);
        height -= 0.092f;
    }
}

void GiftSign::addSums(const Gift& progress) {
    const int signedIn = progress.getSginDate() - (isSignedIn(progress) ? 0 : 1);
    const float width = 0.8f * m_pPanel->getWidth();
    m_pContents->add(Label::create(formatStr(TranslateUI(Text::DaysSignedIn), signedIn),
                                   {.color = kOnPanel.good, .maxWidth = width}),
                     {.at = m_pContents->at(0.5f, 0.755f)});
    m_pContents->add(
        Label::create(TranslateUI(Text::AboutSignIn), {.size = 22, .color = kOnPanel.value, .maxWidth = width}),
        {.at = m_pContents->at(0.5f, 0.7f)});
}

void GiftSign::addDay(const BaseGiftSgin& day, const Gift& progress, float height) {
    Node* row =
        m_pContents->add(Sprite::create("SecondUIIcon/danchukuangliebiao.png"), {.at = m_pContents->at(0.5f, height)});
    if (row == nullptr) return;
    const int ahead = day.getDate() - progress.getSginDate();
    const bool isToday = ahead == 0;
    uiAddLbl(row, TranslateUI(Text::FirstSignInDay + (day.getDate() - 1)), 0.03f, 0.5f, kOnPanel.caption);
    Rewards rewards = getSignInRewards(day);
    rewards.push_back({RsType::Experience, getSignInExperience(getServiceOpenDays() + ahead)});
    addRewards(row, rewards);
    if (ahead < 0 || (isToday && isSignedIn(progress))) {
        row->add(Sprite::create("SecondUIBG/yinzhangyiqiandao.png"), {.at = row->at(kDayColumn, 0.5f), .scale = 0.7f});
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
