/*
 * Lists the farms and mines that the player holds outside his city. They are taken from the city's
 * own data, so refresh needs no request and runs at once in init and again on each
 * event_refresh_wild. It replaces the whole vector before it tells the HoldingList the new count,
 * and the list then calls fillWild and fillButtons with indices into it. Giving one up is merely
 * sent off here.
 */
#include "empire/HeldWilds.h"

#include <algorithm>

#include "base/Format.h"
#include "empire/HoldingList.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/VarMgr.h"
#include "localdb/rows/BaseRoleCfg.h"
#include "model/DataModel.h"
#include "model/city/City.h"
#include "model/city/Supply.h"
#include "model/role/Role.h"
#include "model/world/WildHelper.h"
#include "net/Notices.h"
#include "session/Responser.h"
#include "uikit/BMLayout.h"
#include "uikit/Roots.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/maps/WildLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/GroovedBar.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

/// How long it stays the lord's, in the width of the foot.
constexpr float kTimeLeft = 0.27f;
constexpr float kTimeRight = 0.965f;

}  // namespace

bool HeldWilds::init(Size size) {
    setContentSize(size);
    loadWildPictures();
    m_pList = add(HoldingList::create({.size = size,
                                       .none = Text::NoWildLandHeld,
                                       .fill = {this, &HeldWilds::fillWild},
                                       .fillButtons = {this, &HeldWilds::fillButtons},
                                       .wanted = "wild_farm",
                                       .goOut = {this, [this] {
                                                     if (showOuterCity()) uncoverRoot(this);
                                                 }}}));
    observe(this, "event_refresh_wild", &HeldWilds::refresh);
    refresh();
    return true;
}

void HeldWilds::refresh() {
    // Without a city there is nothing to read. The list stays as it is until the event calls
    // again.
    if (getMyCity() == nullptr) return;
    m_vecWilds = WildHelper::getOccupyWild(*getMyCity());
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel());
    // Without a row for the player's level no wild land counts as granted.
    const int most = grants != nullptr ? grants->getOccupyWildCount() : 0;
    // The last number is what he may still take, and not below 0: 2 held of 3 leave 1, and 4 held
    // of 3 leave 0.
    m_pList->show(formatStr(TranslateUI(Text::WildLandCount), m_vecWilds.size(), most), m_vecWilds.size(),
                  std::max(most - static_cast<int>(m_vecWilds.size()), 0));
}

void HeldWilds::fillWild(Vista* scene, int index) {
    const Ref<WildNode>& wild = m_vecWilds[static_cast<size_t>(index)];
    const WildProduction production = calcWildProduction(*wild);
    // The last digit of the id tells the kind: 12 % 10 = 2 is a mine, 11 % 10 = 1 is not. Whatever
    // does not end in 2 is shown as a farm.
    const bool isMine = wild->getWildId() % 10 == 2;
    HoldingList::addPicture(*scene, getLandIdOfMyCity(), wild->getId(),
                            Sprite::create(getWildPicture(wild->getWildId())), HoldingList::Below::Nothing);
    HoldingList::addName(*scene,
                         formatStr(TranslateUI(isMine ? Text::MineOfLevel : Text::FarmOfLevel), wild->getLevel()));
    // Just the product that fits the kind is told, though the calculation returns both.
    HoldingList::addGain(*scene, isMine ? formatStr(TranslateUI(Text::IronPerHour), production.iron)
                                        : formatStr(TranslateUI(Text::GrainPerHour), production.grain));
}

void HeldWilds::fillButtons(Node* foot, int index) {
    const Ref<WildNode>& wild = m_vecWilds[static_cast<size_t>(index)];
    uiAddButton(foot, TranslateUI(Text::GiveUpHeld), 0.12f, 0.5f, {this, [this, wild] { callAbandonWild(wild); }},
                ButtonSize::S, ButtonRank::Grave);
    // Begin and length are both in milliseconds, and their sum is the moment when the land is
    // lost. The countdown and the bar get the same sum, so they run out together.
    const int64_t begin = wild->getMillisBorn();
    const int64_t whole = VarMgr::sm_iMaxMillisOfOccupiedWild;
    const Label* caption = uiAddLbl(foot, TranslateUI(Text::HeldTimeLeft), kTimeLeft, 0.68f, kOnPanel.value);
    // Placed behind the caption's right edge, since its width differs from language to language.
    foot->add(ReverseTimeLayer::createUntil(begin + whole, {.font = "Title", .size = 28, .color = kOnPanel.value}),
              {.at = {caption->getBoundingBox().right() + BMLayout::toUnits(8), caption->getPosition().y},
               .anchor = {0, 0.5f}});
    // Reaches from 0.27 to 0.965 of the foot, which makes it 0.695 of its width.
    foot->add(GroovedBar::create({.groove = "vista/taken.png", .bar = "vista/growth_has.png"},
                                 (kTimeRight - kTimeLeft) * foot->getWidth()),
              {.at = foot->at(kTimeLeft, 0.28f), .anchor = {0, 0.5f}})
        ->fillUntil(begin + whole, whole);
}

void HeldWilds::callAbandonWild(const Ref<WildNode>& wild) {
    // Runs only when the player confirms. It holds the wild land by a Ref, so a refresh while the
    // box is open does not take it away. The vector is left alone; the land goes from the list
    // with the next refresh that no longer finds it in the city.
    const auto giveUp = [wild] { Responser::sharedInstance()->reqAbandonWild(wild->getId()); };
    BMMessageBox::show({.text = TranslateUI(Text::AskGiveUpWildLand), .rank = ButtonRank::Grave, .ok = {this, giveUp}});
}
