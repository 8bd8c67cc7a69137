#include "heroes/HeroInfo_Layer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "heroes/ExperienceBar.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "model/Front.h"
#include "model/activities/CopyRun.h"
#include "model/guide/MissionIds.h"
#include "model/heroes/Dismissal.h"
#include "model/heroes/HeroHelper.h"
#include "model/heroes/HeroSlot.h"
#include "net/Request.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/Things.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/HeroCard.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/ResTagLayer.h"
#include "uikit/panels/SkillIcon.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Places in the window, by fractions of its size.
constexpr float kMiddle = 0.62f;
constexpr float kHeroLeft = 0.33f;
constexpr float kHeroButtonX = 0.86f;
/// Beside the card.
constexpr Point kDismissal{0.894f, 0.66f};
constexpr float kExperienceY = 0.36f;
constexpr float kSkillsY = 0.24f;

void addTitle(Node* page, Text title, float y) {
    page->add(Label::create(TranslateUI(title), {.font = "Arial", .size = 30, .maxWidth = 0.4f * page->getWidth()}),
              {.at = page->at(kHeroLeft, y), .anchor = {0, 0.5f}});
}

/// Asks whether the hero is to go, and tells what he leaves.
Ref<Layer> makeFarewell(const Hero& hero) {
    auto text = Layer::create();
    const auto addLine = [&text](const Ref<Node>& line, float y) {
        text->add(line, {.at = {text->getWidth() / 2, BMLayout::toUnits(y)}});
    };
    const TextStyle style{.font = "Arial", .size = 30, .color = kOnPanel.value, .maxWidth = BMLayout::toUnits(480)};
    addLine(Label::create(TranslateUI(Text::AskDismissHero), style), 75);
    const Reward remains = getRemains(hero.getNewId());
    if (!isThere(remains)) return text;
    addLine(Label::create(TranslateUI(Text::YouGetBack), style), 25);
    const int* prop = std::get_if<int>(&remains.what);
    if (prop == nullptr) {
        const auto fragments = ResTagLayer::create(RsType::Soul, remains.amount, 30);
        fragments->setColor(kOnPanel.value);
        addLine(fragments, -25);
    } else if (const BaseProperty* soul = rowsOf<BaseProperty>().find(*prop)) {
        addLine(Label::create(formatStr("%lld × %s", remains.amount, soul->getName()), style), -25);
    }
    return text;
}

}  // namespace

void HeroInfo_Layer::showHero(Hero* hero) {
    removeAll();
    m_pHero = Ref<Hero>(hero);
    if (hero == nullptr) return LOG_ERROR("There is no hero");
    HeroCard::addTo(this, *hero);
    addDismissal();
    addExperience();
    add(Sprite::create("SecondUIBG/fengexianlan01.png"), {.at = at(kMiddle, 0.28f)});
    addSkills();
}

void HeroInfo_Layer::addDismissal() {
    // It gives the hero away: nobody shall take it for one of the other buttons.
    const MenuItemLooks looks{.normal = "SecondUIBtn/qiansananniun.png", .pressed = "SecondUIBtn/qiansananniup.png"};
    setCaption(
        uiAddButton(this, makeButton(looks, {this, &HeroInfo_Layer::callHeroDismissed}), kDismissal.x, kDismissal.y),
        TranslateUI(Text::DismissHero));
}

void HeroInfo_Layer::addExperience() {
    addTitle(this, Text::HeroExperience, kExperienceY);
    ExperienceBar* bar = add(ExperienceBar::create(), {.at = at(kMiddle, kExperienceY - 0.045f)});
    bar->showHero(*m_pHero);
    MenuItem* train = uiAddButton(this, TranslateUI(Text::TrainThisHero), kHeroButtonX, kExperienceY,
                                  {this, &HeroInfo_Layer::callHeroTraining});
    nameThing(*train, Thing::HeroTraining);
    showMessageCount(train, HeroHelper::hasEndedTraining(*m_pHero) ? 1 : 0);
}

void HeroInfo_Layer::addSkills() {
    addTitle(this, Text::HeroSkills, kSkillsY);
    for (int slot = 1; slot <= kSkillSlots; ++slot) {
        const auto icon =
            makeButton({.normal = createSkillIcon(*m_pHero, slot)}, {this, [=, this] { callSkill(slot); }});
        MenuItem* skill = uiAddButton(this, icon, 0.2f + 0.21f * static_cast<float>(slot), 0.13f);
        if (slot == 1) nameThing(*skill, Thing::FirstSkill);
    }
}

void HeroInfo_Layer::callHeroTraining() {
    openScreen("HeroTrainingLayer", m_pHero);
}

void HeroInfo_Layer::callSkill(int slot) {
    const int skill = getSkill(*m_pHero, slot).id;
    if (skill >= 1) {
        openScreen("HeroSKillLayer", HeroSlot{m_pHero, slot});
    } else if (slot > 1) {
        showWarning(TranslateUI(slot == 2 ? Text::SecondSkillNeedsGrade : Text::ThirdSkillNeedsGrade));
    }
}

void HeroInfo_Layer::callHeroDismissed() {
    const ProfileData& stage = CopyRun::sharedInstance()->getCopyData();
    if (m_pHero->getIsGroup()) return showWarning(TranslateUI(Text::HeroLeadsTroop));
    if (stage.id != 0 && stage.heroid == m_pHero->getId()) return showWarning(TranslateUI(Text::HeroIsInStage));
    BMMessageBox::show(
        {.content = makeFarewell(*m_pHero), .ok = {this, [this, hero = m_pHero] { reqDismissalHero(hero); }}});
}

void HeroInfo_Layer::reqDismissalHero(const Ref<Hero>& hero) {
    const auto respond = [](int status) {
        if (status != iSUCCESS) return alertRespInfo(status);
        showToast(TranslateUI(Text::HeroHasLeft));
    };
    dismissHero(hero, {this, respond});
}
