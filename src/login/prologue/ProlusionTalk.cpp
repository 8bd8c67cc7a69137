#include "login/prologue/ProlusionTalk.h"

#include "base/BMLog.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProlusion.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/widgets/SpacingText.h"

namespace {

constexpr float kSecondsPerLetter = 0.03f;
// The lines that are spoken, by their place in the table.
constexpr size_t kPlayersAnswer = 3;
constexpr size_t kAdvisersSpeech = 9;

constexpr ColorAlpha kNightPlate{12, 17, 38, 190};
constexpr Color kAdvisersColor{165, 236, 133};
constexpr float kPlateEdge = 0.05f;

Ref<BaseProlusion> getLine(size_t place) {
    const auto& lines = rowsOf<BaseProlusion>().getRows();
    if (place < lines.size()) return lines[place];
    LOG_WARN("The prologue has no line %d", static_cast<int>(place));
    return nullptr;
}

std::string inBrackets(const std::string& name) {
    return "[" + name + "]:";
}

}  // namespace

bool ProlusionTalk::init(bool isPlayer) {
    if (!Layer::init()) return false;
    isPlayer ? showPlayer() : showAdviser();
    schedule({this, &ProlusionTalk::showNextLetter}, {.every = kSecondsPerLetter});
    return true;
}

void ProlusionTalk::showPlayer() {
    if (const auto hall = Sprite::create("AdrMain/xinshouyindaobeijing02.pvr.ccz")) {
        hall->setScale(getHeight() / hall->getHeight());
        add(hall, {.at = at(0.5f, 0.5f)});
    }
    const bool isMan = getMyRole()->getSexType() == SexType::Male;
    add(Sprite::create(isMan ? "AdrMain/wanjianan.pvr.ccz" : "AdrMain/wanjianv.pvr.ccz"),
        {.at = {0, 0}, .anchor = {0, 0}});
    const auto plate = ColorLayer::create(kNightPlate, {0.9f * getWidth(), 0.2f * getHeight()});
    add(plate, {.at = at(0.05f, 0.7f)});
    if (const auto line = getLine(kPlayersAnswer))
        write(*plate, {inBrackets(getMyRole()->getName()), line->getDesc(), kWhite});
}

void ProlusionTalk::showAdviser() {
    add(Sprite::create("AdrMain/merisse.pvr.ccz"), {.at = {0, 0}, .anchor = {0.14f, 0.1f}, .scale = 0.7f});
    const auto plate = ColorLayer::create(kNightPlate, {0.62f * getWidth(), 0.36f * getHeight()});
    add(plate, {.at = at(0.36f, 0.15f)});
    const auto line = getLine(kAdvisersSpeech);
    if (line != nullptr) write(*plate, {inBrackets(line->getRoleName()), line->getDesc(), kAdvisersColor});
}

void ProlusionTalk::write(Node& plate, const Speech& speech) {
    const float edge = kPlateEdge * plate.getWidth();
    const Label* name =
        plate.add(Label::create(speech.name, {.font = "Helvetica-Bold", .size = 30, .color = speech.color}),
                  {.at = {edge, plate.getHeight() - edge / 2}, .anchor = {0, 1}});
    const float line = name->getPosition().y - 1.2f * name->getHeight();
    if (auto* separator =
            plate.add(Sprite::create("AdrMain/fengeitiaobai.png"), {.at = {edge, line}, .anchor = {0, 0.5f}}))
        separator->setScaleX((plate.getWidth() - 2 * edge) / separator->getWidth());
    m_pSubtitle = plate.add(SpacingText::create(speech.text, {.font = "Arial",
                                                              .size = 26,
                                                              .color = speech.color,
                                                              .characterSpacing = 1,
                                                              .lineSpacing = 8,
                                                              .lineWidth = plate.getWidth() - 2 * edge}),
                            {.at = {edge, line - 0.3f * name->getHeight()}});
    for (const Ref<Node>& letter : m_pSubtitle->getChildren()) letter->setVisible(false);
}

void ProlusionTalk::showNextLetter() {
    Node* letter = m_pSubtitle != nullptr ? m_pSubtitle->getChildByTag(m_iLetters++) : nullptr;
    letter != nullptr ? letter->setVisible(true) : unscheduleAll();
}
