#include "welfare/GiftMainLayer.h"

#include <algorithm>
#include <string>

#include "engine/actions/Actions.h"
#include "engine/visuals/Animation.h"
#include "localdb/Texts.h"
#include "model/role/RoleInfoMgr.h"
#include "net/Notices.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "welfare/GiftAchivement.h"
#include "welfare/GiftActivity.h"
#include "welfare/GiftFriends.h"
#include "welfare/GiftLevel.h"
#include "welfare/GiftLogin.h"
#include "welfare/GiftSign.h"

namespace {

constexpr int kGiftBadge = 1001;

// Of the panel: pages stand in pairs.

constexpr float kColumns[] = {0.262f, 0.738f};
constexpr float kFirstPageRow = 0.684f;
constexpr float kPageStep = 0.259f;
/// Of a page's tile.
constexpr float kSceneRow = 0.58f;
constexpr float kNameRow = 0.105f;

template <class Page>
Ref<Layer> makePage() {
    return Page::create();
}

struct GiftPageEntry {
    GiftKind kind;
    Text title;
    Ref<Layer> (*make)();
};
constexpr GiftPageEntry kGiftPages[] = {
    {GiftKind::SignIn, Text::SignInTitle, &makePage<GiftSign>},
    {GiftKind::LoginDays, Text::LoginRewards, &makePage<GiftLogin>},
    {GiftKind::Liveness, Text::DailyChests, &makePage<GiftActivity>},
    {GiftKind::Level, Text::LevelGifts, &makePage<GiftLevel>},
    {GiftKind::Achievements, Text::GiftsForAchievements, &makePage<GiftAchivement>},
    {GiftKind::Invitations, Text::InviteFriends, &makePage<GiftFriends>},
};

/// A glow that turns for ever, and a word about it.
void addBadge(Node* button) {
    std::vector<std::string> pictures;
    for (int i = 1; i <= 5; ++i)
        pictures.push_back("uiEffects/gift/texiao_libao_guangquan0" + std::to_string(i) + ".png");
    Sprite* badge =
        button->add(Sprite::create(pictures.front()), {.at = button->at(0.5f, kSceneRow), .z = 2, .tag = kGiftBadge});
    if (badge == nullptr) return;
    Sprite* plate = badge->add(Sprite::create("uiEffects/gift/waits.png"), {.at = badge->at(0.8f, 0.84f)});
    plate->add(Label::create(TranslateUI(Text::RewardWaits),
                             {.font = "Title", .size = 23, .maxWidth = 0.86f * plate->getWidth()}),
               {.at = plate->at(0.5f, 0.5f)});
    badge->setDecoration(true);
    badge->run(forever(animate(Animation::create(pictures, 0.1f))));
}

}  // namespace

bool GiftMainLayer::init() {
    if (!Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::Gifts),
                                  .emblem = "emblem/gift.png",
                                  .tone = WindowTone::Gift,
                                  .size = WindowSize::Tall})
                   .panel;
    observe(this, "event_refresh_gifts", &GiftMainLayer::refresh);
    refresh();
    return true;
}

void GiftMainLayer::onEnter() {
    Layer::onEnter();
    RoleInfoMgr::sharedInstance()->reqGetGiftInfo();
}

void GiftMainLayer::refresh() {
    const Ref<Gift>& progress = RoleInfoMgr::sharedInstance()->getGiftInfo();
    if (progress == nullptr) return;
    if (m_vecPages.empty()) addPages();
    const std::vector<int>& claimable = progress->getCangetAwVec();
    for (size_t i = 0; i < m_vecPages.size(); ++i) {
        Node* button = m_vecPages[i];
        const bool waits = std::ranges::find(claimable, static_cast<int>(kGiftPages[i].kind)) != claimable.end();
        if (waits == (button->getChildByTag(kGiftBadge) != nullptr)) continue;
        button->removeByTag(kGiftBadge);
        if (waits) addBadge(button);
    }
}

void GiftMainLayer::addPages() {
    for (const GiftPageEntry& page : kGiftPages) {
        const size_t place = m_vecPages.size();
        const auto open = [this, &page] { openScreen(page.make(), {.in = this}); };
        MenuItem* button = uiAddButton(
            m_pPanel, makeButton({.normal = "uiEffects/gift/lb_1.png", .pressedOpacity = 204}, {this, open}),
            kColumns[place % 2], kFirstPageRow - kPageStep * static_cast<float>(place / 2));
        const std::string icon = "uiEffects/gift/libao_daoju_" + std::to_string(static_cast<int>(page.kind)) + ".png";
        button->add(Sprite::create(icon), {.at = button->at(0.5f, kSceneRow), .z = 1});
        button->add(
            Label::create(
                TranslateUI(page.title),
                {.font = "Title", .size = 30, .color = kOnCloth.caption, .maxWidth = 0.9f * button->getWidth()}),
            {.at = button->at(0.5f, kNameRow), .z = 3});
        m_vecPages.push_back(button);
    }
}
