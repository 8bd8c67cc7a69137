#include "equipment/PieceChange.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/Animation.h"
#include "equipment/TextPlate.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"
#include "uikit/maps/NamePlate.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Of the width.
constexpr float kSideWidth = 0.465f;
constexpr float kHeadingWidth = 0.41f;
constexpr float kCaptionWidth = 0.2f;
constexpr float kNowX = 0.245f;
constexpr float kChangedX = 0.755f;

// In pixels.
constexpr float kBoardEdge = 12;
constexpr float kNameHeight = 58;
constexpr float kLineHeight = 46;
constexpr float kAroundLines = 12;
constexpr float kAroundPiece = 8;
/// Below the arrow.
constexpr float kCaptionRoom = 56;
/// Of the plate's width.
constexpr float kWidestPiece = 0.9f;
constexpr float kPieceOnDisc = 0.84f;
/// On its picture.
constexpr float kPlateLetters = 66;
constexpr float kPlateY = 0.09f;
/// What it is now is smaller than what it becomes.
constexpr float kNowShare = 0.8f;

struct LevelTexts {
    Text level;
    /// By the attribute.
    std::array<Text, 4> attributes;
};
constexpr LevelTexts kNow{Text::LevelNow, {Text::AttackNow, Text::DefenceNow, Text::CommandNow, Text::SpeedNow}};
constexpr LevelTexts kChanged{Text::LevelAfter,
                              {Text::AttackAfter, Text::DefenceAfter, Text::CommandAfter, Text::SpeedAfter}};

std::string describe(const AttributeValue& one, const LevelTexts& texts) {
    return formatStr(TranslateUI(texts.attributes.at(static_cast<size_t>(one.attribute))), one.value);
}

std::vector<AttributeValue> getValues(const Weapon& piece) {
    return getAttributes(*piece.getBaseWeapon(), piece.getLevel());
}

/// How much more it is.
std::string describeGain(const AttributeValue& now, const AttributeValue& changed) {
    return formatStr(now.attribute == Attribute::Speed ? "%+.1f" : "%+.0f", changed.value - now.value);
}

void writeName(Label& label, const BaseWeapon& kind) {
    label.setText(getFullName(kind));
    label.setColor(kOnBoard.ofQuality(kind.getQuality()));
}

/// As large as the forge shows it, on a disc in the colour of its quality; null if pictures are missing.
Ref<Sprite> createLargePiece(const BaseWeapon& kind) {
    Ref<Sprite> disc = Sprite::create(formatStr("forge/disc_%d.png", kind.getQuality()));
    if (disc != nullptr)
        disc->add(Sprite::create(formatStr("forge/piece_%d.png", kind.getBaseId())),
                  {.at = disc->at(0.5f, 0.5f), .scale = kPieceOnDisc});
    return disc;
}

}  // namespace

void addSmithy(Node* board) {
    const Ref<Sprite> smithy = Sprite::create("vista/smithy_inside.png");
    if (smithy == nullptr) return;
    const float edge = BMLayout::toUnits(kBoardEdge);
    const Size room{board->getWidth() - 2 * edge, board->getHeight() - 2 * edge};
    const Size whole = smithy->getContentSize();
    const float scale = std::max(room.width / whole.width, room.height / whole.height);
    const Size part{room.width / scale, room.height / scale};
    smithy->setTextureRect({(whole.width - part.width) / 2, 0, part.width, part.height});
    board->add(smithy, {.at = board->at(0.5f, 0.5f), .scale = scale});
}

Ref<Weapon> makePiece(int kind, int level) {
    Ref<Weapon> piece = Weapon::create();
    piece->setBaseId(kind);
    piece->setLevel(level);
    return piece;
}

PieceChange* PieceChange::addTo(Node* board, float height, int lines, const MenuItem::Call& touched) {
    const float edge = BMLayout::toUnits(kBoardEdge);
    return board->add(make<PieceChange>(Size{board->getWidth() - 2 * edge, height - edge}, lines, touched),
                      {.at = {edge, board->getHeight() - height}});
}

bool PieceChange::init(Size size, int lines, const MenuItem::Call& touched) {
    setContentSize(size);
    m_pName = add(Label::create("", {.font = "Title", .size = 38, .maxWidth = 0.9f * getWidth()}),
                  {.at = {getWidth() / 2, getHeight() - BMLayout::toUnits(kNameHeight / 2)}});
    m_oNow = addSide(kNowX, lines, touched);
    m_oChanged = addSide(kChangedX, lines, touched);
    m_pArrow = add(Sprite::create(), {.z = 2});
    m_pArrow->setPicture("vista/forge_arrow.png");
    m_pNextName = add(Label::create("", {.font = "Title", .size = 38, .maxWidth = kHeadingWidth * getWidth()}),
                      {.at = {kChangedX * getWidth(), m_pName->getPosition().y}});
    m_pCaption =
        add(Label::create(
                "", {.font = "Title", .size = 25, .color = kOnBoard.value, .box = {kCaptionWidth * getWidth(), 0}}),
            {.z = 2, .anchor = {0.5f, 1}});
    addOutline(*m_pCaption);
    return true;
}

PieceChange::Side PieceChange::addSide(float x, int lines, const MenuItem::Call& touched) {
    const Size size{kSideWidth * getWidth(),
                    BMLayout::toUnits(static_cast<float>(lines) * kLineHeight + 2 * kAroundLines)};
    TextPlate* plate = add(TextPlate::create(size), {.at = {x * getWidth(), size.height / 2}});
    const float head = getHeight() - size.height - BMLayout::toUnits(kNameHeight);
    return {plate, uiAddButton(plate, makeButton({}, touched), 0.5f, 1 + head / 2 / size.height)};
}

void PieceChange::showPiece(const Side& side, const Weapon& piece, float share) {
    const Ref<Sprite> picture = createLargePiece(*piece.getBaseWeapon());
    if (picture == nullptr) return;
    picture->add(NamePlate::create(formatStr("Lv %d", piece.getLevel()), {.font = "Title", .size = kPlateLetters}),
                 {.at = picture->at(0.5f, kPlateY)});
    const float room = 2 * (side.piece->getPosition().y - side.plate->getHeight());
    const float size = std::min(room - BMLayout::toUnits(kAroundPiece), kWidestPiece * side.plate->getWidth());
    side.piece->setNormal(picture);
    side.piece->setScale(share * size / picture->getHeight());
}

void PieceChange::placeArrow(bool isCaptioned) {
    const Point middle{getWidth() / 2, toNode(m_oNow.piece->toWorld(m_oNow.piece->at(0.5f, 0.5f))).y};
    const float up = isCaptioned ? BMLayout::toUnits(kCaptionRoom / 2) : 0;
    m_pArrow->setPosition(middle + Point{0, up});
    m_pCaption->setPosition(middle + Point{0, up - 0.38f * m_pArrow->getHeight()});
}

void PieceChange::setAlone(bool isAlone) {
    m_pArrow->setVisible(!isAlone);
    m_oChanged.plate->setVisible(!isAlone);
    m_oNow.plate->setPositionX((isAlone ? 0.5f : kNowX) * getWidth());
}

void PieceChange::play(const char* pictures, int count) {
    std::vector<std::string> names;
    for (int i = 1; i <= count; ++i) names.push_back(formatStr(pictures, i));
    const Ref<Animation> animation = Animation::create(names, 0.125f);
    if (animation == nullptr) return;
    m_oNow.plate->add(Sprite::create(animation->getFrames().front()), {.at = m_oNow.piece->getPosition(), .z = 1})
        ->run(sequence(animate(animation), removeSelf()));
}

void PieceChange::show(const Weapon& last) {
    show(last, last);
    setAlone(true);
}

void PieceChange::show(const Weapon& now, const Weapon& changed, std::string_view caption) {
    const BaseWeapon& kind = *now.getBaseWeapon();
    const BaseWeapon& next = *changed.getBaseWeapon();
    const bool isSameKind = kind.getBaseId() == next.getBaseId();
    writeName(*m_pName, kind);
    writeName(*m_pNextName, next);
    m_pCaption->setText(caption);
    // One name stands above both.
    m_pNextName->setVisible(!isSameKind);
    m_pName->setPositionX((isSameKind ? 0.5f : kNowX) * getWidth());
    m_pName->setMaxWidth((isSameKind ? 0.9f : kHeadingWidth) * getWidth());
    setAlone(false);
    placeArrow(!caption.empty());
    showPiece(m_oNow, now, kNowShare);
    showPiece(m_oChanged, changed, 1);
    std::vector<std::string> before;
    std::vector<std::string> after;
    std::vector<std::string> gains;
    if (now.getLevel() != changed.getLevel()) {
        before.push_back(formatStr(TranslateUI(kNow.level), now.getLevel()));
        after.push_back(formatStr(TranslateUI(kChanged.level), changed.getLevel()));
        gains.emplace_back();
    }
    const auto values = getValues(now);
    const auto better = getValues(changed);
    for (size_t i = 0; i < std::min(values.size(), better.size()); ++i) {
        before.push_back(describe(values[i], kNow));
        after.push_back(describe(better[i], kChanged));
        gains.push_back(describeGain(values[i], better[i]));
    }
    m_oNow.plate->write(before);
    m_oChanged.plate->write(after, gains);
}
