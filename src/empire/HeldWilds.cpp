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
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/ReverseTimeLayer.h"

namespace {

constexpr float kWildText = HoldingList::kTextX;

}  // namespace

bool HeldWilds::init(Size size) {
    setContentSize(size);
    loadWildPictures();
    m_pList = add(HoldingList::create({.size = size,
                                       .none = Text::NoWildLandHeld,
                                       .fill = {this, &HeldWilds::fillWild},
                                       .goOut = {this, [this] {
                                                     if (showOuterCity()) uncoverRoot(this);
                                                 }}}));
    observe(this, "event_refresh_wild", &HeldWilds::refresh);
    refresh();
    return true;
}

void HeldWilds::refresh() {
    if (getMyCity() == nullptr) return;
    m_vecWilds = WildHelper::getOccupyWild(*getMyCity());
    const BaseRoleCfg* grants = rowsOf<BaseRoleCfg>().find(getMyRole()->getLevel());
    const int most = grants != nullptr ? grants->getOccupyWildCount() : 0;
    m_pList->show(formatStr(TranslateUI(Text::WildLandCount), m_vecWilds.size(), most), m_vecWilds.size(),
                  std::max(most - static_cast<int>(m_vecWilds.size()), 0));
}

void HeldWilds::fillWild(Node* strip, int index) {
    const Ref<WildNode>& wild = m_vecWilds[static_cast<size_t>(index)];
    const WildProduction production = calcWildProduction(*wild);
    const bool isMine = wild->getWildId() % 10 == 2;
    HoldingList::addPicture(strip, Sprite::create(getWildPicture(wild->getWildId())));
    HoldingList::addName(strip,
                         formatStr(TranslateUI(isMine ? Text::MineOfLevel : Text::FarmOfLevel), wild->getLevel()));
    uiAddLbl(strip,
             isMine ? formatStr(TranslateUI(Text::IronPerHour), production.iron)
                    : formatStr(TranslateUI(Text::GrainPerHour), production.grain),
             kWildText, HoldingList::getLine(1), kOnBoard.value);
    const Label* caption =
        uiAddLbl(strip, TranslateUI(Text::HeldTimeLeft), kWildText, HoldingList::getLine(2), kOnBoard.value);
    const int64_t end = wild->getMillisBorn() + VarMgr::sm_iMaxMillisOfOccupiedWild;
    strip->add(ReverseTimeLayer::createUntil(end, {.font = "幼圆", .size = 26}),
               {.at = {caption->getBoundingBox().right() + BMLayout::toUnits(8), caption->getPosition().y},
                .anchor = {0, 0.5f}});
    uiAddButton(strip, TranslateUI(Text::GiveUpHeld), 0.88f, 0.5f, {this, [this, wild] { callAbandonWild(wild); }},
                ButtonSize::S, ButtonRank::Grave);
}

void HeldWilds::callAbandonWild(const Ref<WildNode>& wild) {
    const auto giveUp = [wild] { Responser::sharedInstance()->reqAbandonWild(wild->getId()); };
    BMMessageBox::show({.text = TranslateUI(Text::AskGiveUpWildLand), .rank = ButtonRank::Grave, .ok = {this, giveUp}});
}
