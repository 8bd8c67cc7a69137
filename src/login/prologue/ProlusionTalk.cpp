#include "login/prologue/ProlusionTalk.h"

#include "base/BMLog.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/RowTable.h"
#include "localdb/rows/BaseProlusion.h"
#include "model/DataModel.h"
#include "model/role/Role.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/widgets/GuideSigns.h"
#include "uikit/widgets/SpacingText.h"

namespace {

constexpr float kSecondsPerLetter = 0.03f;
// The lines that are spoken, by their place in the table.
constexpr size_t kPlayersAnswer = 3;
constexpr size_t kAdvisersSpeech = 9;

// In pixels of the widest device: the paper's corners, and the room around the words.
constexpr float kCorner = 40;
constexpr float kEdge = 40;

Ref<BaseProlusion> getLine(size_t place) {
    const auto& lines = rowsOf<BaseProlusion>().getRows();
    if (place < lines.size()) return lines[place];
    LOG_WARN("The prologue has no line %d", static_cast<int>(place));
    return nullptr;
}

}  // namespace

bool ProlusionTalk::init(bool isPlayer) {
    if (!Layer::init()) return false;
    isPlayer ? showPlayer() : showAdviser();
    schedule({this, &ProlusionTalk::showNextLetter}, {.every = kSecondsPerLetter});
    return true;
}

Sprite* ProlusionTalk::addScene(const char* picture) {
    Sprite* scene = add(Sprite::create(picture), {.at = at(0.5f, 0.5f)});
    if (scene != nullptr) scene->setScale(getHeight() / scene->getHeight());
    return scene;
}

void ProlusionTalk::showPlayer() {
    addScene("AdrMain/xinshouyindaobeijing02.pvr.ccz");
    const bool isMan = getMyRole()->getSexType() == SexType::Male;
    add(Sprite::create(isMan ? "AdrMain/wanjianan.pvr.ccz" : "AdrMain/wanjianv.pvr.ccz"),
        {.at = {0, 0}, .anchor = {0, 0}});
    if (const auto line = getLine(kPlayersAnswer))
        write({0.05f, 0.7f, 0.9f, 0.22f}, getMyRole()->getName(), line->getDesc());
}

void ProlusionTalk::showAdviser() {
    if (Sprite* home = addScene("AdrMain/xinshouyindaobeijing03.pvr.ccz")) {
        // The ruins give way to what she tells of.
        home->setOpacity(0);
        home->run(fadeIn(1.5f));
    }
    add(Sprite::create("AdrMain/merisse.pvr.ccz"), {.at = {0, 0}, .anchor = {0.14f, 0.1f}, .scale = 0.7f});
    if (const auto line = getLine(kAdvisersSpeech))
        write({0.36f, 0.05f, 0.62f, 0.27f}, line->getRoleName(), line->getDesc());
}

void ProlusionTalk::write(const Rect& place, const std::string& speaker, const std::string& text) {
    Node* paper =
        add(NineSlice::create("AdrMain/duihuakuang.pvr.ccz", {place.width * getWidth(), place.height * getHeight()},
                              Insets::all(BMLayout::toUnits(kCorner))),
            {.at = at(place.x, place.y), .anchor = {0, 0}});
    if (paper == nullptr) return;
    const float edge = BMLayout::toUnits(kEdge);
    const Ref<NamePlate> name = NamePlate::create(speaker, {.size = 30});
    paper->add(name, {.at = {edge + name->getWidth() / 2, paper->getHeight()}});
    const float line = paper->getHeight() - edge;
    m_pSubtitle = paper->add(SpacingText::create(text, {.font = "Arial",
                                                        .size = 26,
                                                        .color = kOnPanel.value,
                                                        .characterSpacing = 1,
                                                        .lineSpacing = 8,
                                                        .lineWidth = paper->getWidth() - 2 * edge}),
                             {.at = {edge, line}});
    for (const Ref<Node>& letter : m_pSubtitle->getChildren()) letter->setVisible(false);
    paper->add(createContinueSign(), {.at = {paper->getWidth() - edge, 0.7f * edge}, .anchor = {1, 0}, .scale = 0.5f});
}

void ProlusionTalk::showNextLetter() {
    Node* letter = m_pSubtitle != nullptr ? m_pSubtitle->getChildByTag(m_iLetters++) : nullptr;
    letter != nullptr ? letter->setVisible(true) : unscheduleAll();
}
