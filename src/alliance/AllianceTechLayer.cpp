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
#include "uikit/boxes/BMMessageBox.h"
#include "uikit/boxes/Toast.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/PriceButton.h"
#include "uikit/panels/TechIcon.h"

namespace {

/// They are never shown.
constexpr int kSecretTechs[] = {20001, 20005, 20006, 20007};
constexpr int kHighestAllianceTech = 120;
constexpr int kInForce = 1;

// In the pixels of pictures.
constexpr float kHighestRow = 194;
/// Above and below the rows.
constexpr float kBesideRows = 96;
constexpr float kBetweenTechs = 8;

/// Behind the name.
constexpr float kClothFoot = 0.62f;
constexpr float kIconHeight = 0.87f;
constexpr float kTechText = 0.195f;
constexpr float kTechRight = 0.97f;
constexpr float kTechButton = 0.775f;
constexpr float kUpgradeScale = 0.95f;
constexpr float kGainSize = 42;
constexpr float kGainGap = 0.015f;
/// In the pixels of pictures.
constexpr float kGainArrow = 34;

/// What it gives now, and behind an arrow what the next level gives.
void addGain(Node* row, const std::string& now, const std::string& next) {
    const auto write = [row](const std::string& text, float x, Color color) {
        Label* label = uiAddLbl(row, text, x, 0.21f, color);
        label->setFont("Title", kGainSize);
        return label->getBoundingBox().right() / row->getWidth() + kGainGap;
    };
    const float behind = write(now, kTechText, kOnPanel.value);
    const Ref<Sprite> arrow = next.empty() ? nullptr : Sprite::create("vista/arrow.png");
    if (arrow == nullptr) return;
    const float size = BMLayout::toUnits(kGainArrow);
    row->add(arrow, {.at = row->at(behind, 0.21f), .anchor = {0, 0.5f}, .scale = size / arrow->getWidth()});
    write(next, behind + size / row->getWidth() + kGainGap, kOnPanel.good);
}

/// Null for one that the player doesn't know yet.
const Tech* findAllianceTech(int id) {
    return findFirst(DataModel::sharedInstance()->getTechArray(),
                     [id](const Tech& tech) { return tech.getTechId() == id; });
}

int getTechLimit() {
    const Alliance* alliance = getMyAlliance();
    const Ref<AllianceCfg> level = alliance != nullptr ? rowsOf<AllianceCfg>().find(alliance->getLevel()) : nullptr;
    return level != nullptr ? level->getTechMaxLevel() : 0;
}

}  // namespace

bool AllianceTechLayer::init() {
    if (!Layer::init()) return false;
    m_vecTechs = rowsOf<BaseTechAlliance>().getRows();
    std::erase_if(m_vecTechs, [](const Ref<BaseTechAlliance>& tech) {
        return std::ranges::find(kSecretTechs, tech->getId()) != std::end(kSecretTechs);
    });
    const Page page =
        uiAddPage(this, {.cover = Cover::Friends, .title = TranslateUI(Text::Technology), .ground = "ground/wall.png"});
    // All have room on the page.
    const float room = page.board->getHeight() - BMLayout::toUnits(kBesideRows);
    const float height =
        std::min(room / static_cast<float>(std::max<size_t>(m_vecTechs.size(), 1)), BMLayout::toUnits(kHighestRow));
    m_pList = GoodsList::addTo(
        page.board, GoodsList::getFunds(),
        {.hasBar = false, .fill = {this, &AllianceTechLayer::fillTech}, .height = [height](int) { return height; }});
    if (m_pList == nullptr) return false;
    observe(this, "event_alliance_changed", &AllianceTechLayer::reload);
    reload();
    // Others spend from the same funds.
    keepLoaded(this, reqAllianceTechs, [] { loadMyAlliance(); });
    return true;
}

void AllianceTechLayer::reload() {
    m_pList->reload(getTechLimit() > 0 ? static_cast<int>(m_vecTechs.size()) : 0);
}

void AllianceTechLayer::fillTech(TableCell* row, int index) {
    const BaseTechAlliance& kind = *m_vecTechs[static_cast<size_t>(index)];
    const Tech* tech = findAllianceTech(kind.getId());
    const int level = tech != nullptr ? tech->getTechLevel() : 0;
    const bool isInForce = tech != nullptr && tech->getTechStatus() != 0;
    addCloth(row->add(NineSlice::create("SecondUIIcon/danchukuangliebiao.png",
                                        {row->getWidth(), row->getHeight() - BMLayout::toUnits(kBetweenTechs)}),
                      {.at = row->at(0.5f, 0.5f)}),
             kClothFoot);
    const Ref<Node> icon = createTechIcon(kind.getId());
    row->add(icon, {.at = row->at(0.1f, 0.5f), .scale = kIconHeight * row->getHeight() / icon->getHeight()});
    Label* name = uiAddLbl(row, kind.getName(), kTechText, 0.79f, kOnBoard.value);
    name->setFont("Title", 30);
    const auto behind = [row](const Label* text) { return text->getBoundingBox().right() / row->getWidth() + 0.02f; };
    const Label* reached = uiAddValue(row, TranslateUI(Text::LevelBefore), formatStr("%d/%d", level, getTechLimit()),
                                      behind(name), 0.79f, kOnBoard);
    if (!isInForce) uiAddLbl(row, TranslateUI(Text::TechNotInEffect), behind(reached), 0.79f, kOnBoard.bad);
    uiAddLbl(row, kind.getDesc(), kTechText, 0.49f, kOnPanel.caption)
        ->setMaxWidth((kTechRight - kTechText) * row->getWidth());
    const auto getGain = [&kind](int at) {
        return formatStr("%.1f%%", static_cast<float>(at * kind.getLevelEffect()) / 100);
    };
    addGain(row, getGain(level), level < kHighestAllianceTech ? getGain(level + 1) : "");
    addUpgrade(row, kind.getId());
}

void AllianceTechLayer::addUpgrade(TableCell* row, int techId) {
    const Tech* tech = findAllianceTech(techId);
    if (tech != nullptr && tech->getTechLevel() >= kHighestAllianceTech) {
        row->add(Sprite::create("SpecialUI/yinzhangyimanji.png"), {.at = row->at(kTechButton, 0.5f)});
        return;
    }
    if (getMyOffice() != Office::Leader && getMyOffice() != Office::ViceLeader) return;
    const int price = tech != nullptr ? getTechPrice(tech->getTechLevel()).coins : 0;
    MenuItem* button =
        uiAddButton(row, "", kTechButton, 0.27f, {this, [this, techId] { callUpgrade(techId); }}, ButtonSize::LLL);
    button->setScale(kUpgradeScale);
    setPricedCaption(button, TranslateUI(Text::Upgrade), RsType::Coin, price, getMyAlliance()->getCoin() >= price);
    setUsable(button, tech != nullptr && tech->getTechStatus() == kInForce && price > 0);
}

void AllianceTechLayer::callUpgrade(int techId) {
    const Tech* tech = findAllianceTech(techId);
    if (tech == nullptr || getMyAlliance() == nullptr) return;
    if (tech->getTechLevel() >= getTechLimit()) return showToast(TranslateUI(Text::RaiseAllianceFirst));
    const AlliancePrice price = getTechPrice(tech->getTechLevel());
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
    if (!getTechPrice(tech->getTechLevel()).isPayable())
        return showToast(TranslateUI(Text::AllianceLacksDiamondsForTech));
    reqUpgradeTech(techId);
}

void AllianceTechLayer::reqUpgradeTech(int techId) {
    raiseTech(techId, getTechPrice(findAllianceTech(techId)->getTechLevel()),
              {this, &AllianceTechLayer::respUpgradeTech});
}

void AllianceTechLayer::respUpgradeTech(int status) {
    if (status != iSUCCESS) return alertRespInfo(status);
    showToast(TranslateUI(Text::UpgradeSuccessful));
    reload();
}
