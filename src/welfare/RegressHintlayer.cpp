#include "welfare/RegressHintlayer.h"

#include "base/BMLog.h"
#include "base/Format.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseProperty.h"
#include "localdb/rows/Soldier.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"

namespace {

constexpr float kLeftColumn = 0.15f;
constexpr float kRightColumn = 0.55f;

}  // namespace

bool RegressHintlayer::init(int daysAway) {
    const auto& rows = rowsOf<BaseRegress>().getRows();
    if (daysAway < 1 || daysAway > static_cast<int>(rows.size())) {
        LOG_ERROR("not have regress data for %d days", daysAway);
        return false;
    }
    if (!Layer::init()) return false;
    m_pPanel = uiAddWindow(this, {.title = TranslateUI(Text::WelcomeBack)}).panel;
    addAdviser();
    addRewards(*rows[static_cast<size_t>(daysAway) - 1]);
    uiAddButton(m_pPanel, TranslateUI(Text::Confirm), 0.5f, 0.1f, {this, [this] { closeScreen(this); }}, ButtonSize::L);
    return true;
}

void RegressHintlayer::addAdviser() {
    m_pPanel->add(Sprite::create("AdrMain/merissexiao.pvr.ccz"),
                  {.at = m_pPanel->at(0.1f, 0.42f), .anchor = {0, 0}, .scale = 0.8f});
    Sprite* speech = m_pPanel->add(Sprite::create("AdrMain/duihuakuang.pvr.ccz"),
                                   {.at = m_pPanel->at(0.47f, 0.42f), .anchor = {0, 0}});
    if (speech == nullptr) return;
    speech->setScaleX(0.44f * m_pPanel->getWidth() / speech->getWidth());
    const Size box{0.34f * m_pPanel->getWidth(), 0.8f * speech->getHeight()};
    m_pPanel->add(Label::create(TranslateUI(Text::WelcomeBackText), {.font = "Arial",
                                                                     .size = 22,
                                                                     .color = kOnPanel.value,
                                                                     .box = box,
                                                                     .align = Align::Left,
                                                                     .alignY = AlignY::Center}),
                  {.at = {0.69f * m_pPanel->getWidth(), speech->getPosition().y + speech->getHeight() / 2}});
    uiAddSpSpliter(m_pPanel, 0.4f);
    uiAddSpSpliter(m_pPanel, 0.17f);
}

void RegressHintlayer::addLine(const std::string& text, float x, int line) {
    uiAddLbl(m_pPanel, text, x, 0.36f - 0.045f * static_cast<float>(line), kOnPanel.value)
        ->setMaxWidth(0.38f * m_pPanel->getWidth());
}

void RegressHintlayer::addRewards(const BaseRegress& kept) {
    const int64_t level = getMyRole()->getLevel();
    const auto tell = [](Text text, int64_t amount) { return formatStr(TranslateUI(text), amount); };
    addLine(tell(Text::GrainOf, kept.getGrain() * level * level), kLeftColumn, 0);
    addLine(tell(Text::IronOf, kept.getIron() * level * level), kRightColumn, 0);
    addLine(tell(Text::CoinsOf, kept.getCoin() * level * level), kLeftColumn, 1);
    addLine(tell(Text::ExploitOf, kept.getExploit() * level), kRightColumn, 1);
    addLine(tell(Text::SoulsOf, kept.getSoul() * level), kLeftColumn, 2);
    addLine(formatStr(TranslateUI(Text::DiamondsOf), kept.getMoney()), kRightColumn, 2);
    addLine(tell(Text::ExperienceOf, kept.getExperience() * level * level), kLeftColumn, 3);
    addSoldiers(kept);
}

void RegressHintlayer::addSoldiers(const BaseRegress& kept) {
    const BaseProperty* pack = rowsOf<BaseProperty>().find(kept.getPropsId());
    const Soldier* kind = pack != nullptr ? rowsOf<Soldier>().find(static_cast<int>(pack->getEffect())) : nullptr;
    if (kind != nullptr) addLine(formatStr("%s × %s", kept.getPropsCount(), kind->getName()), kRightColumn, 3);
}
