/*
 * Shows one piece of equipment, large, before a smithy, with lines below that compare it with what
 * it becomes. addTo() paints smithy and bench straight onto the board and then lays the panel over
 * them, which holds the name, the caption, the piece and the lines. Both kinds of show() go
 * through showLarge(), which empties the lines and starts their count anew, and then write
 * downwards from the top. The number of lines given to addTo() sets the height kept for them, so
 * it has to cover what show() will write.
 */
#include "equipment/PieceChange.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/GradientLayer.h"
#include "equipment/PieceText.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Parchment.h"
#include "uikit/people/EquipmentLook.h"
#include "uikit/widgets/Buttons.h"
#include "uikit/widgets/MultiText.h"
#include "uikit/widgets/NamePlate.h"

namespace {

// Of the width.
constexpr float kPieceX = 0.745f;
// Caps the piece where the board has more height than width to spare; see showPiece().
constexpr float kWidestPiece = 0.46f;
constexpr float kNameWidth = 0.48f;
constexpr float kNowX = 0.08f;
constexpr float kArrowX = 0.49f;
constexpr float kChangedX = 0.58f;

// In pixels.
constexpr float kBoardEdge = 12;
constexpr float kSheetEdge = 8;
constexpr float kNameHeight = 52;
constexpr float kCaptionHeight = 34;
constexpr float kArrowSize = 34;
constexpr float kAroundPiece = 4;
/// A row of a list may cover the facts, but not the level above them.
constexpr float kRowOverFacts = 146;
/// Of its disc.
constexpr float kPieceOnDisc = 0.84f;
// Measured on the picture of the piece: the plate is its child and is scaled with it.
constexpr float kPlateLetters = 66;
constexpr float kPlateY = 0.09f;
/// Of the smithy's height, down to the edge of his bench.
constexpr float kBenchDown = 0.337f;

struct LevelTexts {
    Text level;
    /// By the attribute.
    std::array<Text, 4> attributes;
};
// The texts must stand in the order of Attribute's numbers, because describe() picks them by that
// number.
constexpr LevelTexts kNow{Text::LevelNow, {Text::AttackNow, Text::DefenceNow, Text::CommandNow, Text::SpeedNow}};
constexpr LevelTexts kChanged{Text::LevelAfter,
                              {Text::AttackAfter, Text::DefenceAfter, Text::CommandAfter, Text::SpeedAfter}};

std::string describe(const AttributeValue& one, const LevelTexts& texts) {
    return formatStr(TranslateUI(texts.attributes.at(static_cast<size_t>(one.attribute))), one.value);
}

std::vector<AttributeValue> getValues(const Weapon& piece) {
    return getShownAttributes(piece);
}

/// Where the screen is high, they stand freely.
float getLineHeight() {
    return BMLayout::toUnits(BMLayout::choose(44, 74, 56));
}

// addTo() takes this off the smithy's height and init() gives it to m_pFacts, so both need the
// same number of lines for the text to stay on the bench.
float getFactsHeight(int lines) {
    return static_cast<float>(lines) * getLineHeight();
}

/// Fills a board's upper part, down to the edge of the smith's bench.
void addSmithy(Node* board, float height) {
    const Ref<Sprite> smithy = Sprite::create("vista/smithy_inside.png");
    if (smithy == nullptr) return;
    const Size room{board->getWidth(), height};
    const Size painted = smithy->getContentSize();
    // The larger ratio wins, so that the part above the bench covers the room both ways. A
    // painting of 1000 by 1000 has 337 above the bench; a room of 600 by 500 asks for 0.6 and
    // 1.48, and at 1.48 a part of about 404 by 337 is shown.
    const float scale = std::max(room.width / painted.width, room.height / (kBenchDown * painted.height));
    const Size part{room.width / scale, room.height / scale};
    // Cut evenly from both sides, but measured upwards from the bench, so that its edge meets the
    // lower end of the room even where the width decides the scale.
    smithy->setTextureRect(
        {(painted.width - part.width) / 2, kBenchDown * painted.height - part.height, part.width, part.height});
    Node* whole = board->add(Node::create(), {.at = {0, board->getHeight() - height}});
    whole->setContentSize(room);
    whole->add(smithy, {.at = whole->at(0.5f, 0.5f), .scale = scale});
    // The fire is too bright for the piece's name.
    const Size dusk{room.width, BMLayout::toUnits(kNameHeight + kCaptionHeight) * 1.5f};
    // One and a half times the height of name and caption, 129 pixels, so that it ends below both
    // of them.
    whole->add(GradientLayer::create(deepBlue(200), deepBlue(0), dusk))->setPosition({0, room.height - dusk.height});
}

/// The front of his bench fills what is left, and a sheet hangs there for all that is written.
void addBench(Node* board, float height) {
    const Point top{board->getWidth() / 2, height};
    board->add(Sprite::create("vista/counter.png"), {.at = top, .anchor = {0.5f, 1}, .width = board->getWidth()});
    const float edge = BMLayout::toUnits(kSheetEdge);
    board->add(createParchment({board->getWidth() - 2 * edge, height - edge}), {.at = top, .anchor = {0.5f, 1}});
}

}  // namespace

// Kind and level are enough for its name, picture and values. It belongs to no list of the
// player's, so it can stand for a state that is past or still to come.
Ref<Weapon> makePiece(int kind, int level) {
    Ref<Weapon> piece = Weapon::create();
    piece->setBaseId(kind);
    piece->setLevel(level);
    return piece;
}

// The quality picks the disc and the kind's id the picture on it: id 12 of quality 3 takes disc_3
// and piece_12.
Ref<Sprite> createLargePiece(const BaseWeapon& kind) {
    Ref<Sprite> disc = Sprite::create(formatStr("forge/disc_%d.png", kind.getQuality()));
    if (disc != nullptr)
        disc->add(Sprite::create(formatStr("forge/piece_%d.png", kind.getBaseId())),
                  {.at = disc->at(0.5f, 0.5f), .scale = kPieceOnDisc});
    return disc;
}

PieceChange* PieceChange::addTo(Node* board, float height, int lines, const MenuItem::Call& touched) {
    const float edge = BMLayout::toUnits(kBoardEdge);
    // With a height of 700, an edge of 12 and two lines of 44, the smithy gets 600. The panel
    // begins 12 below the board's top, so its lines start 12 below the edge of the bench.
    const float smithy = height - edge - getFactsHeight(lines);
    addSmithy(board, smithy);
    addBench(board, board->getHeight() - smithy);
    return board->add(make<PieceChange>(Size{board->getWidth() - 2 * edge, height - edge}, lines, touched),
                      {.at = {edge, board->getHeight() - height}});
}

bool PieceChange::init(Size size, int lines, const MenuItem::Call& touched) {
    setContentSize(size);
    m_pFacts = add(Node::create());
    m_pFacts->setContentSize({size.width, getFactsHeight(lines)});
    const auto write = [this](float size, float down) {
        return add(Label::create("", {.font = "Title", .size = size, .maxWidth = kNameWidth * getWidth()}),
                   {.at = {kPieceX * getWidth(), getHeight() - BMLayout::toUnits(down)}});
    };
    m_pName = write(38, kNameHeight / 2);
    m_pCaption = write(25, kNameHeight + kCaptionHeight / 2);
    // The button starts without a picture; showPiece() gives it one and then its scale and height.
    m_pPiece = uiAddButton(this, makeButton({}, touched), kPieceX, 0.5f);
    return true;
}

// The level is given apart from the piece, since a comparison shows the later piece with its
// present level. Without a picture the button keeps what it showed before.
void PieceChange::showPiece(const Weapon& piece, int level) {
    const Ref<Sprite> picture = createLargePiece(*piece.getBaseWeapon());
    if (picture == nullptr) return;
    picture->add(NamePlate::create(formatStr("Lv %d", level), {.font = "Title", .size = kPlateLetters}),
                 {.at = picture->at(0.5f, kPlateY)});
    // The square between caption and facts, as far as the width allows. In a panel of 620 by 600
    // with facts of 88, top is 510 and foot 146; of the 364 between them the width leaves 285, and
    // the middle lies at about 367.
    const float top = getHeight() - BMLayout::toUnits(kNameHeight + kCaptionHeight + kAroundPiece);
    const float foot = std::max(m_pFacts->getHeight(), BMLayout::toUnits(kRowOverFacts));
    const float side = std::min(top - foot, kWidestPiece * getWidth());
    m_pPiece->setNormal(picture);
    m_pPiece->setScale(side / picture->getHeight());
    m_pPiece->setPositionY(top - side / 2);
}

void PieceChange::play(const char* pictures, int count) {
    std::vector<std::string> names;
    // The pictures are numbered from 1, and the pattern has to take that one number.
    for (int i = 1; i <= count; ++i) names.push_back(formatStr(pictures, i));
    const Ref<Animation> animation = Animation::create(names, 0.125f);
    if (animation == nullptr) return;
    add(Sprite::create(animation->getFrames().front()), {.at = m_pPiece->getPosition(), .z = 1})
        ->run(sequence(animate(animation), removeSelf()));
}

void PieceChange::writeLine(std::string_view now, std::string_view changed) {
    // The middle of the next line, counted from the top: two lines of 44 in a height of 88 stand
    // at 66 and 22. The count goes up here, so each call moves one line down.
    const float y = m_pFacts->getHeight() - (static_cast<float>(m_iLines++) + 0.5f) * getLineHeight();
    const auto place = [&](float x) { return Point{x * getWidth(), y}; };
    m_pFacts->add(MultiText::create(now, {.box = {}}), {.at = place(kNowX), .anchor = {0, 0.5f}});
    if (changed.empty()) return;
    if (Sprite* arrow = m_pFacts->add(Sprite::create("vista/forge_arrow.png"), {.at = place(kArrowX)}))
        arrow->setScale(BMLayout::toUnits(kArrowSize) / arrow->getHeight());
    m_pFacts->add(MultiText::create(changed, {.box = {}}), {.at = place(kChangedX), .anchor = {0, 0.5f}});
}

void PieceChange::showLarge(const Weapon& piece, int level, std::string_view caption) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    m_pName->setText(getFullName(kind));
    m_pName->setColor(kOnBoard.ofQuality(kind.getQuality()));
    m_pCaption->setText(caption);
    showPiece(piece, level);
    // Lines and count are reset together; otherwise new lines would begin below the place of the
    // old ones.
    m_pFacts->removeAll();
    m_iLines = 0;
}

void PieceChange::show(const Weapon& last) {
    showLarge(last, last.getLevel(), {});
    for (const AttributeValue& value : getValues(last)) writeLine(describe(value, kNow));
}

// Name, colour and picture are those of the changed piece, while the plate keeps the level of now.
// The level gets a line of its own if it differs, and that line counts among those reserved in
// addTo().
void PieceChange::show(const Weapon& now, const Weapon& changed, std::string_view caption) {
    showLarge(changed, now.getLevel(), caption);
    if (now.getLevel() != changed.getLevel())
        writeLine(formatStr(TranslateUI(kNow.level), now.getLevel()),
                  formatStr(TranslateUI(kChanged.level), changed.getLevel()));
    const auto values = getValues(now);
    const auto better = getValues(changed);
    // Values are matched by their position, so both pieces should give the same attributes in the
    // same order, as two of one type do; what one has beyond the other is left out.
    for (size_t i = 0; i < std::min(values.size(), better.size()); ++i)
        writeLine(describe(values[i], kNow), describe(better[i], kChanged));
}
