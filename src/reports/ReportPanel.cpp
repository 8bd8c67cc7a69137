#include "reports/ReportPanel.h"

#include <array>
#include <map>

#include "base/NodeId.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/RowTable.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/social/Email.h"
#include "protocol/VLProtocol.pb.h"
#include "reports/ReportResult.h"
#include "uikit/TextLook.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/ResourceIcons.h"

namespace {

// Of the panel.
constexpr float kHeadings = 0.12f;
constexpr float kGoods = 0.45f;
constexpr float kDefences = 0.16f;
constexpr float kSlotWidth = 0.2f;
constexpr float kSlotHeight = 0.34f;

/// Of the wall the level counts.
struct Defence {
    const char* icon;
    int64_t count;
    int64_t lost;
};

std::array<Defence, 4> getDefences(const args& report) {
    battleEnd::WallDefendInfo wall;
    if (!report.scoutend().walldefendinfo().empty()) {
        const auto& seen = report.scoutend().walldefendinfo(0);
        wall.set_walllevel(seen.walllevel());
        wall.set_trapcount(seen.trapcount());
        wall.set_crossbowcount(seen.crossbowcount());
        wall.set_arrowtowercount(seen.arrowtowercount());
    } else if (!report.battleend().walldefendinfo().empty()) {
        wall = report.battleend().walldefendinfo(0);
    }
    const int64_t levelsLost = wall.has_walllevelex() ? int64_t{wall.walllevel()} - wall.walllevelex() : 0;
    return {{{"SecondUIIcon/icon_zychengqiang.png", wall.walllevel(), levelsLost},
             {"SecondUIIcon/icon_zyxianjing.png", wall.trapcount(), wall.trapcountex()},
             {"SecondUIIcon/icon_zynupao.png", wall.crossbowcount(), wall.crossbowcountex()},
             {"SecondUIIcon/icon_zygongjian.png", wall.arrowtowercount(), wall.arrowtowercountex()}}};
}

bool isInWildLand(const args& report) {
    return getLandId(report.has_scoutend() ? report.scoutend().dstnodeid() : report.battleend().dstnodeid()) >= 5;
}

Label* addHeading(Node* panel, const std::string& text, float y) {
    const TextStyle style{
        .font = "Verdana-Bold", .size = 20, .color = kOnBoard.caption, .maxWidth = 0.2f * panel->getWidth()};
    return panel->add(Label::create(text, style), {.at = panel->at(kHeadings, y)});
}

Label* addNumber(Node* panel, int64_t number, Point place, Color color = kWhite) {
    return panel->add(Label::create(std::to_string(number), {.size = 20, .color = color}),
                      {.at = place, .anchor = {0, 0.5f}});
}

void addResource(Node* panel, IconType type, int64_t count, float x) {
    const Sprite* icon = panel->add(Sprite::create(getIcon(type)), {.at = panel->at(x, kGoods), .anchor = {0, 0.5f}});
    if (icon != nullptr) addNumber(panel, count, icon->getPosition() + Point{1.1f * icon->getWidth(), 0});
}

/// One slot behind the other.
class RewardStrip {
public:
    explicit RewardStrip(Size slot) : m_oSlot(slot), m_pSlots(Node::create()) {}

    void add(const Ref<Sprite>& frame, const Ref<Sprite>& icon, int count, float scale) {
        if (frame == nullptr || icon == nullptr) return;
        const float left = m_pSlots->getWidth();
        frame->add(icon, {.at = frame->at(0.5f, 0.5f)});
        m_pSlots->add(frame, {.at = {left + m_oSlot.width / 2, m_oSlot.height / 2}, .scale = scale});
        const TextStyle style{.size = 22, .maxWidth = 0.24f * m_oSlot.width};
        m_pSlots->add(Label::create("× " + std::to_string(count), style),
                      {.at = {left + 0.75f * m_oSlot.width, 0.44f * m_oSlot.height}, .anchor = {0, 0.5f}});
        m_pSlots->setContentSize({left + m_oSlot.width, m_oSlot.height});
    }
    const Ref<Node>& getSlots() const { return m_pSlots; }

private:
    Size m_oSlot;
    Ref<Node> m_pSlots;
};

}  // namespace

bool ReportPanel::init(const Email& mail, const ReportResult& result) {
    const Ref<Sprite> ground = Sprite::create("SecondUIBG/zhanbaodiwen.png");
    if (ground == nullptr) return false;
    setContentSize(ground->getContentSize());
    add(ground, {.at = at(0.5f, 0.5f)});
    addHeader(mail.getEmailName(), result);
    const args& report = mail.getArgs();
    // Nobody knows where that was.
    if (report.has_scoutend() && !report.scoutend().has_dstnodeid()) return true;
    if (!isInWildLand(report)) {
        addGoods(result, report.has_scoutend());
        addDefences(report);
    } else if (report.has_scoutend()) {
        add(Label::create(TranslateUI(Text::SpiesFoundTroops), {.maxWidth = 0.9f * getWidth()}),
            {.at = at(0.5f, kGoods)});
    } else {
        addRewards(report.battleend());
    }
    return true;
}

void ReportPanel::addHeader(const std::string& title, const ReportResult& result) {
    Sprite* badge =
        add(Sprite::create(result.hasWon ? "SecondUIIcon/icon_chenggong.png" : "SecondUIIcon/icon_shibai.png"),
            {.z = 1, .scale = 0.8f});
    if (badge != nullptr) badge->setPosition({getWidth() - badge->getWidth() / 2, getHeight() - badge->getHeight()});
    const float room = 0.6f * getWidth();
    const Ref<Label> name = Label::create(title, {.size = 25, .maxWidth = room});
    add(name, {.at = {getWidth() / 2, getHeight() - name->getHeight()}});
    add(Label::create(result.note, {.color = kOnCloth.caption, .maxWidth = room}), {.at = at(0.5f, 0.65f)});
}

void ReportPanel::addGoods(const ReportResult& result, bool isScouting) {
    addHeading(this, TranslateUI(Text::ReportGoods) + (isScouting ? TranslateUI(Text::Seen) : ""), kGoods);
    addResource(this, IconType::Grain, result.grain, 0.25f);
    addResource(this, IconType::Iron, result.iron, 0.55f);
}

void ReportPanel::addDefences(const args& report) {
    addHeading(this, TranslateUI(Text::ReportDefences), kDefences);
    float x = 0.22f;
    for (const Defence& defence : getDefences(report)) {
        add(Sprite::create(defence.icon), {.at = at(x, kDefences), .anchor = {0, 0.5f}});
        addNumber(this, defence.count, at(x + 0.08f, kDefences + 0.06f));
        addNumber(this, -defence.lost, at(x + 0.08f, kDefences - 0.06f), kOnBoard.bad);
        x += 0.18f;
    }
}

void ReportPanel::addRewards(const battleEnd& report) {
    std::map<int, int> props;
    for (const auto& prop : report.propinfo()) props.emplace(prop.id(), prop.count());
    std::map<int, int> pieces;
    for (const auto& piece : report.equipmentinfo()) ++pieces[piece.baseequipmentid()];
    RewardStrip strip({kSlotWidth * getWidth(), kSlotHeight * getHeight()});
    for (const auto& [id, count] : props) {
        strip.add(Sprite::create("SecondUIBG/zhuangbeikuang01.png"), getGoodsIconSP(id), count, 0.48f);
    }
    for (const auto& [id, count] : pieces) {
        const Ref<BaseWeapon> kind = rowsOf<BaseWeapon>().find(id);
        if (kind == nullptr) continue;
        const auto frame = Sprite::create("uiEffects/weapon/q_" + std::to_string(kind->getQuality()) + ".png");
        strip.add(frame, createPieceIcon(*kind), count, 0.48f);
    }
    const Ref<Node>& slots = strip.getSlots();
    if (slots->getChildren().empty()) {
        add(Label::create(TranslateUI(Text::NoRewards)), {.at = at(0.5f, 0.22f)});
        return;
    }
    add(Label::create(TranslateUI(Text::ReportRewards)), {.at = at(0.5f, kGoods)});
    add(ScrollView::create(
            {.size = {getWidth(), slots->getHeight()}, .direction = Direction::Horizontal, .container = slots}),
        {.at = at(0.5f, 0), .anchor = {0.5f, 0}});
}
