/*
 * Lists the technologies of the alliance with their level and effect, and lets its leaders raise
 * them from the common funds. Each row joins two sources: the fixed description in m_vecTechs and
 * the state in the DataModel, which findAllianceTech looks up by id. Pressing the button leads to
 * callUpgrade, which sends a price in coins at once but asks first if diamonds are to be spent.
 * Both ways meet in reqUpgradeTech, and respUpgradeTech reloads the list. Changes to the alliance
 * reload it as well, as the level limit and the funds come from there.
 */
#include "alliance/AllianceTechLayer.h"

#include <algorithm>

#include "alliance/GoodsList.h"
#include "alliance/Membership.h"
#include "base/Format.h"
#include "base/Search.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/AllianceCfg.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "model/alliance/AllianceFunds.h"
#include "model/alliance/AllianceTechs.h"
#include "model/alliance/MyAlliance.h"
#include "model/city/Tech.h"
#include "uikit/BMLayout.h"
#include "uikit/KeepLoaded.h"
#include "uikit/Screens.h"
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/people/TechRow.h"
#include "uikit/prizes/PriceButton.h"

namespace {

/// They are never shown.
constexpr int kSecretTechs[] = {20001, 20005, 20006, 20007};
// No tech goes beyond this, whatever the alliance's level. Below it getTechLimit sets the bound.
constexpr int kHighestAllianceTech = 120;
constexpr int kInForce = 1;

// In the pixels of pictures.
constexpr float kHighestRow = 194;
/// Of the board, above and below what lies on it.
constexpr float kFrame = 13;
/// Above the rows.
constexpr float kFunds = 100;

// Of a row.
constexpr float kTechButton = 0.808f;
constexpr float kTechButtonY = 0.27f;
constexpr float kUpgradeScale = 0.82f;

/// Null for one that the player doesn't know yet.
const Tech* findAllianceTech(int id) {
    // The pointer belongs to the model, so the methods here keep the id over a question or a
    // request and look the tech up again.
    return findFirst(DataModel::sharedInstance()->getTechArray(),
                     [id](const Tech& tech) { return tech.getTechId() == id; });
}

// The highest tech level that the alliance's own level allows. It is 0 without an alliance or
// without a row for its level.
int getTechLimit() {
    const Alliance* alliance = getMyAlliance();
    const Ref<AllianceCfg> level = alliance != nullptr ? rowsOf<AllianceCfg>().find(alliance->getLevel()) : nullptr;
    return level != nullptr ? level->getTechMaxLevel() : 0;
}

}  // namespace

bool AllianceTechLayer::init() {
    if (!Layer::init()) return false;
    m_vecTechs = rowsOf<BaseTechAlliance>().getRows();
    // Removed before the row height is worked out, so hidden techs take no room.
    std::erase_if(m_vecTechs, [](const Ref<BaseTechAlliance>& tech) {
        return std::ranges::find(kSecretTechs, tech->getId()) != std::end(kSecretTechs);
    });
    const Page page = uiAddPage(this, {.title = TranslateUI(Text::Technology)});
    const float frame = BMLayout::toUnits(kFrame);
    Node* inner = page.board->add(Node::create(), {.at = {0, frame}});
    inner->setContentSize({page.board->getWidth(), page.board->getHeight() - 2 * frame});
    // All have room on the page.
    const float room = inner->getHeight() - BMLayout::toUnits(kFunds);
    // The rows share the room evenly up to a highest size: in a room of 800 units, five techs get
    // 160 each, while a single one gets no more than kHighestRow. The 1 keeps an empty table from
    // dividing by zero.
    const float height =
        std::min(room / static_cast<float>(std::max<size_t>(m_vecTechs.size(), 1)), BMLayout::toUnits(kHighestRow));
    m_pList = GoodsList::addTo(inner, GoodsList::getFunds(),
                               {.hasBar = false,
                                .fill = {this, &AllianceTechLayer::fillTech},
                                .height = [height](int) { return height; },
                                .below = 0});
    if (m_pList == nullptr) return false;
    // Comes after the test of m_pList, since reload uses the list at once.
    observe(this, "event_alliance_changed", &AllianceTechLayer::reload);
    reload();
    // Others spend from the same funds.
    keepLoaded(this, reqAllianceTechs, [] { loadMyAlliance(); });
    return true;
}

void AllianceTechLayer::reload() {
    // A limit of 0 leaves the list empty. addUpgrade counts on this, as it reads the coins of an
    // alliance that must exist.
    m_pList->reload(getTechLimit() > 0 ? static_cast<int>(m_vecTechs.size()) : 0);
}

void AllianceTechLayer::fillTech(TableCell* row, int index) {
    const BaseTechAlliance& kind = *m_vecTechs[static_cast<size_t>(index)];
    const Tech* tech = findAllianceTech(kind.getId());
    const int level = tech != nullptr ? tech->getTechLevel() : 0;
    const bool isInForce = tech != nullptr && tech->getTechStatus() != 0;
    // The effect of a level is kept in hundredths of a percent: with an effect of 50, level 3
    // gives 3 * 50 / 100 and reads 1.5%.
    const auto getGain = [&kind](int at) {
        return formatStr("%.1f%%", static_cast<float>(at * kind.getLevelEffect()) / 100);
    };
    uiAddTech(row, {.id = kind.getId(),
                    .level = formatStr("%s%d/%d", TranslateUI(Text::LevelBefore), level, getTechLimit()),
                    .name = kind.getName(),
                    .what = kind.getDesc(),
                    .now = getGain(level),
                    .next = level < kHighestAllianceTech ? getGain(level + 1) : ""});
    if (!isInForce) {
        row->add(Label::create(
                     TranslateUI(Text::TechNotInEffect),
                     {.size = 23, .color = kOnBoard.bad, .maxWidth = 2 * (kTechAsideX - kTechAside) * row->getWidth()}),
                 {.at = row->at(kTechAsideX, 0.56f)});
    }
    addUpgrade(row, kind.getId());
}

void AllianceTechLayer::addUpgrade(TableCell* row, int techId) {
    const Tech* tech = findAllianceTech(techId);
    // A finished tech gets a seal in place of the button, for members of every rank.
    if (tech != nullptr && tech->getTechLevel() >= kHighestAllianceTech) {
        row->add(Sprite::create("SpecialUI/yinzhangyimanji.png"),
                 {.at = row->at(kTechAsideX, 0.5f),
                  .width = 2 * (kTechAsideX - kTechAside) * row->getWidth(),
                  .height = 0.8f * row->getHeight()});
        return;
    }
    // Other ranks see the row without a button, not with a disabled one.
    if (getMyOffice() != Office::Leader && getMyOffice() != Office::ViceLeader) return;
    // An unknown tech has no level to take a price from. The 0 also makes the button unusable
    // below.
    const int price = tech != nullptr ? getTechPrice(tech->getTechLevel()).coins : 0;
    MenuItem* button = uiAddButton(row, "", kTechButton, kTechButtonY, {this, [this, techId] { callUpgrade(techId); }},
                                   ButtonSize::LLL);
    button->setScale(kUpgradeScale);
    setPricedCaption(button, TranslateUI(Text::Upgrade), RsType::Coin, price, getMyAlliance()->getCoin() >= price);
    if (tech == nullptr || tech->getTechStatus() != kInForce || price <= 0) return setUsable(button, false);
    // Reached only by a tech in force that has a price. What may still stand in the way is told by
    // findMissingFor.
    refuse(*button, findMissingFor(*tech));
}

Missing AllianceTechLayer::findMissingFor(const Tech& tech) {
    // Tested before the funds, as no money helps here: with a limit of 10, a tech at level 10 is
    // sent to the alliance's upgrade, while one at level 9 goes on to the price.
    if (tech.getTechLevel() >= getTechLimit())
        return {.what = TranslateUI(Text::RaiseAllianceFirst),
                .way = {this, [this] { openScreen("AllianceUpgrade", {.in = getParent()}); }}};
    const bool isPayable = getTechPrice(tech.getTechLevel()).isPayable();
    return isPayable ? Missing{} : missFunds(this, Text::AllianceLacksDiamondsForTech);
}

void AllianceTechLayer::callUpgrade(int techId) {
    const Tech* tech = findAllianceTech(techId);
    // The row may be older than the model, so tech and alliance are both tested again.
    if (tech == nullptr || getMyAlliance() == nullptr) return;
    const AlliancePrice price = getTechPrice(tech->getTechLevel());
    // Coins are spent without a question. The question below is for diamonds that would take their
    // place.
    if (price.isInCoins()) return reqUpgradeTech(techId);
    askIn(this, {.price = PriceText{.first = TranslateUI(Text::NotEnoughCoins),
                                    .before = TranslateUI(Text::Spend),
                                    .amount = price.diamonds,
                                    .after = TranslateUI(Text::Instead)},
                 .ok = {this, [this, techId] { upgradeByMoney(techId); }}});
}

void AllianceTechLayer::upgradeByMoney(int techId) {
    const Tech* tech = findAllianceTech(techId);
    if (tech == nullptr) return;
    // Others can spend from these funds while the question is open, so the price is tested once
    // more.
    if (!getTechPrice(tech->getTechLevel()).isPayable())
        return showWarning(TranslateUI(Text::AllianceLacksDiamondsForTech));
    reqUpgradeTech(techId);
}

void AllianceTechLayer::reqUpgradeTech(int techId) {
    // The tech must be known here; both callers return early if it isn't. The price is taken from
    // its level at this moment, not from the one shown when the button was pressed.
    raiseTech(techId, getTechPrice(findAllianceTech(techId)->getTechLevel()),
              {this, &AllianceTechLayer::respUpgradeTech});
}

void AllianceTechLayer::respUpgradeTech(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::UpgradeSuccessful));
    reload();
}
