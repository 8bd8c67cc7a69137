#include "copies/CopyDialogLayer.h"

#include "base/BMLog.h"
#include "copies/Enemies.h"
#include "engine/controls/MenuItem.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "localdb/rows/BaseBoss.h"
#include "localdb/rows/BaseHero.h"
#include "localdb/rows/BaseHeroEx.h"
#include "model/troops/SoldierKinds.h"
#include "uikit/Screens.h"
#include "uikit/TextLook.h"
#include "uikit/panels/HeroLook.h"
#include "uikit/panels/ItemCards.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/TalkText.h"

namespace {

constexpr const char* kHeroFrame = "SecondUIBG/buduiyingxiongkuang.png";
constexpr const char* kSoldierFrame = "SecondUIBG/buduibingkuang.png";
constexpr const char* kUnknownHero = "CardHero/s_11069.pvr.ccz";
/// Both speak at the same height of the screen, each on his side.
constexpr float kSpeakerY = 0.2f;
constexpr float kTextX = 0.08f;
constexpr float kTextTop = 0.88f;

std::string getHeroCard(int heroId) {
    const std::string card = "CardHero/s_" + std::to_string(heroId) + ".pvr.ccz";
    return pictures().find(card) != nullptr ? card : kUnknownHero;
}

}  // namespace

bool CopyDialogLayer::init(const Ref<CopyDataCfg>& gate, const Hero* hero) {
    if (!Layer::init()) return false;
    uiDim(this);
    if (const BaseBoss* boss = getBoss(*gate)) {
        m_oEnemy = {getBossName(*gate), getHeroCard(boss->getHeroId()), kHeroFrame};
    } else {
        const int soldiers = gate->getEnemyId();
        m_oEnemy = {getSoldierNameByType(soldiers), "CardSoldier/s_" + std::to_string(inRags(soldiers)) + ".pvr.ccz",
                    kSoldierFrame};
    }
    const BaseHeroEx* variant = hero != nullptr ? hero->getBaseHeroEx() : nullptr;
    const BaseHero* kind = variant != nullptr ? variant->getBaseHero() : nullptr;
    if (kind == nullptr) LOG_ERROR("Nobody leads the player's soldiers");
    m_oHero = {kind != nullptr ? kind->getName() : "", getHeroCard(hero != nullptr ? hero->getNewId() / 100 : 0),
               kHeroFrame};

    // Only the second exchange can be missing, or its end.
    m_vecPages = {{&m_oEnemy, gate->getNPC1()}, {&m_oHero, gate->getPlayer1()}};
    if (!gate->getNPC2().empty()) {
        m_vecPages.push_back({&m_oEnemy, gate->getNPC2()});
        if (!gate->getPlayer2().empty()) m_vecPages.push_back({&m_oHero, gate->getPlayer2()});
    }
    startDialog();
    takeTouches();
    return true;
}

bool CopyDialogLayer::touchBegan(const Touch& touch) {
    startDialog();
    return Layer::touchBegan(touch);
}

void CopyDialogLayer::startDialog() {
    if (m_iNextPage == m_vecPages.size()) return closeScreen(this);
    showPage(m_vecPages[m_iNextPage++]);
    // The novice guide takes each page for a button.
    if (m_iNextPage > 1) MenuItem::setActviteCount(MenuItem::getActviteCount() + 1);
}

void CopyDialogLayer::showPage(const Page& page) {
    remove(m_pShown);
    m_pShown = add(Node::create());
    const bool isHero = page.speaker == &m_oHero;
    const auto mirror = [isHero](float x) { return isHero ? 1 - x : x; };
    const auto frame = Sprite::create(page.speaker->frame);
    const auto bubble = Sprite::create("AdrMain/duihuakuang.pvr.ccz");
    if (frame == nullptr || bubble == nullptr) return;
    const Point place = at(mirror(0.25f * frame->getWidth() / getWidth()), kSpeakerY);
    m_pShown->add(frame, {.at = place, .anchor = {mirror(0), 0.5f}});
    if (const auto card = Sprite::create(page.speaker->card)) {
        frame->add(card, {.at = frame->at(0.5f, 0.5f), .scale = 0.95f * frame->getWidth() / card->getWidth()});
    }
    const float free = getWidth() - 1.75f * frame->getWidth();
    bubble->setFlipX(isHero);
    bubble->setScale(free / bubble->getWidth());
    m_pShown->add(bubble, {.at = {isHero ? free / 2 : getWidth() - free / 2, place.y}});

    const Size area{(1 - 2 * kTextX) * free, 0.8f * bubble->getHeight() * bubble->getScale()};
    TalkText* text = m_pShown->add(
        TalkText::create({.text = page.speaker->name + "\n" + page.text,
                          .area = area,
                          .font = "Helvetica-Bold",
                          .size = 24,
                          .color = kOnPanel.value,
                          .secondsPerCharacter = isHero ? 0.01f : 0.02f}),
        {.at = {bubble->getPosition().x, place.y + (kTextTop - 0.5f) * bubble->getHeight() * bubble->getScale()},
         .anchor = {0.5f, 1}});
    text->startPrint();
}
