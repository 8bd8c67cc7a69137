/*
 * Shows the piece being forged in front of a circle, with a plate for its name and further texts
 * on the right. addTo lays the scene exactly over the smithy picture, init builds the empty parts,
 * and show gives them a piece. play then runs its pictures over the place where the piece stands.
 */
#include "equipment/ForgeScene.h"

#include "base/Format.h"
#include "engine/actions/Actions.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/visuals/Animation.h"
#include "localdb/rows/BaseWeapon.h"
#include "uikit/panels/EquipmentLook.h"
#include "uikit/panels/Vista.h"
#include "uikit/widgets/Buttons.h"

namespace {

// Of the scene.
constexpr Point kPieceMiddle{0.225f, 0.5f};
constexpr float kPieceHeight = 0.58f;
constexpr float kCircleHeight = 0.96f;

}  // namespace

ForgeScene* ForgeScene::addTo(Node* board, const char* circle, const MenuItem::Call& touched) {
    const Vista* smithy = Vista::addOnTop(board, "vista/smithy.png");
    const Rect place = smithy->getBoundingBox();
    return board->add(make<ForgeScene>(place.size(), circle, touched), {.at = {place.x, place.y}});
}

bool ForgeScene::init(Size size, const char* circle, const MenuItem::Call& touched) {
    // The size comes first, since at() and the heights below are fractions of it.
    setContentSize(size);
    const Ref<Sprite> ring = Sprite::create(circle);
    if (ring == nullptr) return false;
    add(ring, {.at = at(kPieceMiddle.x, kPieceMiddle.y), .scale = kCircleHeight * getHeight() / ring->getHeight()});
    // The button has no picture until show sets one; it shares its middle with the circle.
    m_pPiece = uiAddButton(this, makeButton({}, touched), kPieceMiddle.x, kPieceMiddle.y);
    m_pPlate = add(Node::create(), {.at = at(0.46f, 0.06f)});
    m_pPlate->setContentSize({0.51f * getWidth(), 0.88f * getHeight()});
    m_pName = m_pPlate->add(Label::create("", {.font = "Title", .size = 34, .maxWidth = 0.95f * m_pPlate->getWidth()}),
                            {.at = m_pPlate->at(0.5f, 0.87f)});
    return true;
}

void ForgeScene::show(const Weapon& piece) {
    const BaseWeapon& kind = *piece.getBaseWeapon();
    m_pName->setText(getFullName(kind));
    m_pName->setColor(kOnBoard.ofQuality(kind.getQuality()));
    const Ref<Sprite> picture = createPiece(piece);
    m_pPiece->setNormal(picture);
    // Scaled by the height of the new picture, so pieces look equally tall whatever their pictures
    // measure. It has to follow each change of picture.
    m_pPiece->setScale(kPieceHeight * getHeight() / picture->getHeight());
}

void ForgeScene::play(const char* pictures, int count) {
    std::vector<std::string> names;
    // The pictures count from 1, so count is also the number of the last one.
    for (int i = 1; i <= count; ++i) names.push_back(formatStr(pictures, i));
    const Ref<Animation> animation = Animation::create(names, 0.125f);
    if (animation == nullptr) return;
    // Lies above the piece and removes itself after one run, so repeated calls leave nothing
    // behind.
    add(Sprite::create(animation->getFrames().front()), {.at = m_pPiece->getPosition(), .z = 1})
        ->run(sequence(animate(animation), removeSelf()));
}
