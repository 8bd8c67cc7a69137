#include "uikit/maps/BattleProps.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "model/Front.h"
#include "model/PropUse.h"
#include "model/guide/Mission.h"
#include "model/guide/MissionIds.h"
#include "model/shop/Backpack.h"
#include "model/troops/BattleBuffMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/DiamondOffer.h"
#include "uikit/maps/VerdictSign.h"
#include "uikit/prizes/ResourceIcons.h"
#include "uikit/prizes/RewardIcon.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/NamePlate.h"

namespace {

/// Of a troop: nobody pays for fewer men, nor gives a thing that he has.
constexpr int kWorthDiamonds = 40;
constexpr int kWorthItem = 100;
constexpr int kFewest = 2;

// In pixels.
constexpr float kMedal = 80;
constexpr float kMedalGap = 10;
constexpr float kBesideWords = 204;
constexpr float kPrice = 30;

int countOwned(int prop) {
    return Backpack::sharedInstance()->getPropertyCount(prop);
}

bool isTaken(int prop) {
    return BattleBuffMgr::sharedInstance()->isBattleBuffExsit(prop);
}

/// On a medal, with how many the player has, and beside it what it would change and what it costs.
Ref<Node> createHelper(const BaseProperty& prop, const PropHelp& help, bool isWaiting) {
    const Ref<Node> helper = Node::create();
    const float medal = BMLayout::toUnits(kMedal);
    const float left = medal + BMLayout::toUnits(kMedalGap);
    const float width = BMLayout::toUnits(kBesideWords);
    helper->setContentSize({left + width, medal});
    Sprite* ground = helper->add(Sprite::create("growth/level.png"), {.at = {medal / 2, medal / 2}, .height = medal});
    helper->add(createPrizePicture({prop.getId()}), {.at = {medal / 2, medal / 2}, .z = 1, .height = 0.74f * medal});
    const int owned = countOwned(prop.getId());
    const bool hasPrice = owned == 0 && !isWaiting;
    if (owned > 1 && !isWaiting && ground != nullptr)
        helper->add(NamePlate::create(std::to_string(owned), {.size = 22}),
                    {.at = {0.86f * medal, 0.26f * medal}, .z = 2});
    const Ref<VerdictSign> words = VerdictSign::create({.font = "Title", .size = 27, .maxWidth = width});
    const Color color = isWaiting ? kOnPanel.good : help.victory != nullptr ? help.victory->onPanel : kOnPanel.value;
    words->show(help.text, color, help.victory != nullptr ? help.victory->dial : "");
    helper->add(words, {.at = {left, (hasPrice ? 0.7f : 0.5f) * medal}, .anchor = {0, 0.5f}});
    if (!hasPrice) return helper;
    const float price = BMLayout::toUnits(kPrice);
    helper->add(Sprite::create(getResourceIcon(RsType::Diamond)),
                {.at = {left, 0.27f * medal}, .anchor = {0, 0.5f}, .height = price});
    helper->add(Label::create(std::to_string(prop.getMoney()), {.font = "Title", .size = 25, .color = kOnPanel.value}),
                {.at = {left + 1.25f * price, 0.27f * medal}, .anchor = {0, 0.5f}});
    return helper;
}

/// Whoever taps it wants to know what it is: it isn't used up by that.
void askToUse(Node* screen, const Ref<BaseProperty>& prop, const PropHelp& help, const Callback<>& taken) {
    const std::string picture = formatStr("medal/P_%d.png", prop->getId());
    const std::string gain = help.saved > 0 ? formatStr(TranslateUI(Text::FewerMenFall), help.saved)
                                            : formatStr(TranslateUI(Text::FightWithItem), help.text);
    const BMMessageBox* box =
        BMMessageBox::show({.title = prop->getName(),
                            .emblem = picture.c_str(),
                            .text = formatStr("%s\n\n%s\n\n%s %d", prop->getDesc(), gain, TranslateUI(Text::YouHave),
                                              countOwned(prop->getId())),
                            .button = TranslateUI(Text::Use),
                            .ok = {screen, [=] { takeAlong(screen, prop, taken); }}});
    if (box != nullptr) nameThing(*box->getOk(), Thing::ConfirmUse);
}

}  // namespace

std::vector<int> getTakenAlong() {
    std::vector<int> taken(std::begin(kBattleProps), std::end(kBattleProps));
    std::erase_if(taken, [](int id) { return !isTaken(id); });
    return taken;
}

bool isOffered(int prop) {
    return Mission::getMissionPrimary()->getId() > kWinThirdBattle || countOwned(prop) > 0 || isTaken(prop);
}

PropHelp foreseeHelp(const Troop& troop, const Opponent& foe, int prop) {
    // Nobody counts those who come back from foes whom he doesn't see.
    if (foe.mayHideMore() || std::ranges::count(kStandards, prop) == 0) return {};
    std::vector<int> props = getTakenAlong();
    const Forecast now = foe.foresee(troop, props);
    props.push_back(prop);
    const Forecast then = foe.foresee(troop, props);
    if (!then.isWon() || then.isEven) return {.isWorthIt = false};
    if (!now.isWon() || now.isEven) {
        const OddsBar::Verdict& victory = OddsBar::judge(then);
        return {.text = TranslateUI(victory.word), .victory = &victory};
    }
    // Who is only hurt gets up again without it.
    const int saved = now.getFallen() - then.getFallen();
    const int least = std::max(now.sent / (countOwned(prop) > 0 ? kWorthItem : kWorthDiamonds), kFewest);
    if (saved < least) return {.isWorthIt = false};
    return {.text = formatStr(TranslateUI(Text::FewerFall), saved), .saved = saved};
}

void takeAlong(Node* screen, const Ref<BaseProperty>& prop, const Callback<>& taken) {
    const auto use = [=](int count) {
        useProps({prop, count}, {screen, [taken](int status, const PropGain&) {
                                     if (status != iSUCCESS) return alertRespInfo(status);
                                     taken();
                                 }});
    };
    if (countOwned(prop->getId()) > 0) return use(1);
    offerDiamonds({.price = prop->getMoney(),
                   .after = TranslateUI(Text::ToBuyAndUse),
                   .reason = TranslateUI(Text::ItemMissing),
                   .title = prop->getName()},
                  {screen, [use] { use(0); }});
}

Node* addHelpers(Node* panel, float height, const Troop& troop, const Opponent& foe, const Callback<>& taken) {
    std::vector<MenuItem*> helpers;
    std::vector<int> props(std::begin(kStandards), std::end(kStandards));
    // What he has comes first, and as long as it helps, however little, he needn't buy another one.
    std::ranges::stable_partition(props, [](int id) { return countOwned(id) > 0; });
    bool hasHelper = false;
    for (const int id : props) {
        const Ref<BaseProperty> prop{rowsOf<BaseProperty>().find(id)};
        if (prop == nullptr || !isOffered(id)) continue;
        const bool isWaiting = isTaken(id);
        const PropHelp help = isWaiting ? PropHelp{TranslateUI(Text::InEffect)} : foreseeHelp(troop, foe, id);
        const bool isReady = countOwned(id) > 0 && !isWaiting;
        if (help.text.empty() || (!isWaiting && !isReady && hasHelper)) continue;
        hasHelper |= isReady;
        const auto take = [=, screen = panel] {
            if (isReady) return askToUse(screen, prop, help, taken);
            if (!isWaiting) takeAlong(screen, prop, taken);
        };
        MenuItem* helper = uiAddButton(
            panel, makeButton({.normal = createHelper(*prop, help, isWaiting)}, {panel, take}), 0.5f, height);
        if (!isWaiting && countOwned(id) > 0 && helpers.empty()) nameThing(*helper, Thing::UseBattleItem);
        helpers.push_back(helper);
    }
    for (size_t i = 0; i < helpers.size(); ++i) {
        const float steps = static_cast<float>(i) - static_cast<float>(helpers.size() - 1) / 2;
        helpers[i]->setPositionX(panel->getWidth() / 2 + steps * 1.06f * helpers[i]->getWidth());
    }
    return helpers.empty() ? nullptr : helpers.front();
}
