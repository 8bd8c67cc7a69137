/*
 * Builds a form for sending troops: on top a picture of the way to the target, below it up to two
 * questions with a row of tiles for their answers. showTarget() has to come before showComing()
 * and showOdds(), which do nothing without that picture. Likewise ask() must have built a row
 * before the other methods touch it. A question is the index both of its places and of its row,
 * and the code of an answer is the tag of its tile as well as the offset of its explanation. A
 * press on a tile marks it first and then tells the caller.
 */
#include "uikit/maps/OrderForm.h"

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/scene/Mirror.h"
#include "engine/text/Label.h"
#include "engine/visuals/ColorLayer.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "uikit/BMLayout.h"
#include "uikit/BuildingStage.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Ground.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Choice.h"
#include "uikit/widgets/NamePlate.h"
#include "uikit/widgets/RadioMenu.h"

namespace {

constexpr float kLeft = 0.05f;
/// Of the screen's width, with the gap between two tiles.
constexpr float kTiles = 0.94f;
constexpr float kGap = 0.01f;

/// Heights, as fractions of the screen.
struct RowPlace {
    float caption;
    float tiles;
    float tileHeight;
    float meaning;
    float line;
    /// Of the answer with the code 0; the others follow.
    Text firstMeaning;
};
// In the order of the questions, as they are used as an index. The second row begins at 0.335,
// just below the last line of the first at 0.353.
constexpr RowPlace kPlaces[] = {{0.58f, 0.494f, 0.13f, 0.393f, 0.353f, Text::AboutScouting},
                                {0.335f, 0.265f, 0.106f, 0.174f, 0.13f, Text::AboutDiplomacy}};

// Of the picture that shows the troop's way to its target.
constexpr float kWayFoot = 0.2f;
constexpr Point kWayEnd{0.79f, 0.26f};
constexpr float kTargetHeight = 0.7f;
constexpr Point kOdds{0.5f, 0.925f};
constexpr float kWidestOdds = 0.9f;

// On a tile that can't be chosen.
constexpr float kReasonY = 0.58f;
constexpr float kReasonWidth = 0.96f;
constexpr float kReasonLetters = 22;
constexpr int kReasonTag = 1;

/// Those who set out, in the player's colours and in his land.
std::string getComing(std::string_view who) {
    return inSeason(formatStr("siege/%s_%d.png", who, static_cast<int>(getMyHouse())));
}

}  // namespace

bool OrderForm::init() {
    setContentSize(BMLayout::size());
    return Node::init();
}

void OrderForm::showTarget(const Ref<Sprite>& picture, std::string_view caption, std::string_view name) {
    Sprite* way = add(createGround(getComing("approach")),
                      {.at = {getWidth() / 2, getHeight() - kPageHead}, .anchor = {0.5f, 1}, .width = getWidth()});
    m_pWay = way;
    // They come from the left in all languages, whose texts are read as everywhere.
    setMirrored(*way, false);
    if (picture != nullptr)
        way->add(
            picture,
            {.at = way->at(kWayEnd.x, kWayEnd.y), .anchor = {0.5f, 0}, .height = kTargetHeight * way->getHeight()});
    const Size strip{way->getWidth(), kWayFoot * way->getHeight()};
    Node* plate = way->add(ColorLayer::create(paper(255), strip), {.at = {0, 0}, .z = 1});
    // The picture around it isn't mirrored, but this strip holds texts and so follows the form
    // again.
    setMirrored(*plate, isMirrored(*this));
    const TextStyle word{.size = 25, .color = kOnPanel.caption, .maxWidth = 0.19f * strip.width};
    plate->add(Label::create(caption, word), {.at = plate->at(0.035f, 0.5f), .anchor = {0, 0.5f}});
    const TextStyle style{.font = "Title", .size = 36, .color = kOnPanel.value, .maxWidth = 0.72f * strip.width};
    plate->add(Label::create(name, style), {.at = plate->at(0.6f, 0.5f)});
}

void OrderForm::showComing(std::string_view who) {
    if (m_pWay != nullptr) m_pWay->setPicture(getComing(who));
}

void OrderForm::showOdds(const Ref<Node>& plate, const Callback<>& way) {
    // The old plate goes even if there is no new one, so a null plate simply clears the odds.
    if (MenuItem* before = std::exchange(m_pOdds, nullptr)) before->removeFromParent();
    if (plate == nullptr || m_pWay == nullptr) return;
    m_pOdds = uiAddButton(m_pWay, makeButton({.normal = plate}, {this, [way] { way(); }}), kOdds.x, kOdds.y);
    // Only shrinks: on a picture 1000 wide, a plate of 1200 is scaled to 0.75, while one of 800
    // keeps its size.
    m_pOdds->setScale(std::min(1.0f, kWidestOdds * m_pWay->getWidth() / plate->getWidth()));
    // Without a way to go, the plate is there to be read and not pressed, as there is nothing to
    // call.
    if (!way) m_pOdds->setEnabled(false);
}

void OrderForm::ask(Question question, const Options& options) {
    const RowPlace& place = kPlaces[question];
    Row& row = m_arrRows[question];
    row.caption = uiAddLbl(this, options.caption, kLeft, place.caption, kOnPanel.caption);
    const TextStyle style{.font = "Arial", .size = 26, .color = kOnPanel.caption, .box = {0.95f * getWidth(), 0}};
    row.meaning = add(Label::create({}, style), {.at = at(0.5f, place.meaning)});
    row.meaning->setVisible(options.explains);
    row.menu = add(RadioMenu::create());
    row.menu->setPassesOpacity(true);
    // There must be at least one answer: their number divides the room here, and the first is
    // chosen at the end.
    const float step = kTiles / static_cast<float>(options.answers.size());
    const Size size{(step - kGap) * getWidth(), place.tileHeight * getHeight()};
    // The middle of the first tile. Four answers give a step of 0.235 and tiles 0.225 wide, with
    // middles from 0.1475 to 0.8525, so the row is centred on the screen.
    float x = (1 - kTiles + step) / 2;
    for (const Answer& answer : options.answers) {
        // The callback is copied into the tile's action, because the options may be gone by the
        // time somebody presses it.
        const auto call = [this, question, code = answer.code, chosen = options.chosen] {
            choose(question, code);
            chosen(code);
        };
        row.menu->add(makeTile(answer.picture, TranslateUI(answer.name), size, {this, call}),
                      {.at = at(x, place.tiles), .tag = answer.code});
        x += step;
    }
    // This marks the first answer without calling back, so the caller has to start from that
    // answer himself.
    choose(question, options.answers.front().code);
}

void OrderForm::choose(Question question, int code) {
    // Has to come first, as it takes away every mark in the row; the chosen tile is marked after
    // it.
    suggest(question, code);
    m_arrRows[question].menu->setSelectedRadioItem(getTile(question, code));
}

// Explains an answer while none is chosen.
void OrderForm::suggest(Question question, int code) {
    const Row& row = m_arrRows[question];
    row.menu->setSelectedRadioItem(nullptr);
    // The explanations must stand in the table of texts in the order of the codes: code 2 is the
    // second text after the first meaning.
    explain(question, TranslateUI(kPlaces[question].firstMeaning + code));
}

void OrderForm::explain(Question question, std::string_view text, Color color) {
    m_arrRows[question].meaning->setText(text);
    m_arrRows[question].meaning->setColor(color);
}

// An empty reason opens the tile again. The old plate is removed in both cases, so a new reason
// replaces the last one instead of covering it.
void OrderForm::close(Question question, int code, std::string_view reason) {
    MenuItem* tile = getTile(question, code);
    setPale(*tile, !reason.empty());
    tile->removeByTag(kReasonTag);
    if (reason.empty()) return;
    tile->add(NamePlate::create(reason, {.size = kReasonLetters}),
              {.at = tile->at(0.5f, kReasonY), .z = 1, .tag = kReasonTag})
        ->fit(kReasonWidth * tile->getWidth());
}

void OrderForm::setNeeded(Question question, bool isNeeded, const std::string& scene, std::string_view reason) {
    Row& row = m_arrRows[question];
    for (Node* part : {static_cast<Node*>(row.caption), static_cast<Node*>(row.menu), static_cast<Node*>(row.meaning)})
        part->setVisible(isNeeded);
    remove(row.instead);
    // Forgotten at once, or the next call would remove the same node again.
    row.instead = nullptr;
    // Choosing the marked answer again brings back its own explanation, which explain() may have
    // replaced meanwhile. Its tag is read for this, so an answer must be chosen when the question
    // returns.
    if (isNeeded) return choose(question, row.menu->getSelectedRadioItem()->getTag());
    const RowPlace& place = kPlaces[question];
    // The scene fills the row from its caption down to its last line: 0.58 - 0.353 = 0.227 of the
    // height for the first question, with its middle at 0.4665.
    const float room = place.caption - place.line;
    row.instead = add(Vista::fit(scene, room * getHeight(), "", reason),
                      {.at = at(0.5f, place.line + room / 2), .anchor = {0.5f, 0.5f}});
}

MenuItem* OrderForm::getTile(Question question, int code) const {
    return m_arrRows[question].menu->child<MenuItem>(code);
}
