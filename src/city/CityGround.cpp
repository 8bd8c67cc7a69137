/*
 * Lays out the ground of a city from two painted halves with a strip beyond either side, and
 * exchanges it when the town's level reaches another stage. grow starts a repeated look for the
 * new picture, and change then fades the new land in over the old. While the ground is drawn it
 * also gathers signs that drawsLater hands over, and its Signs child draws them together at its
 * own depth.
 */
#include "city/CityGround.h"

#include <utility>

#include "base/NumberText.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"
#include "model/ModelTypes.h"
#include "model/city/Building.h"
#include "model/city/CityHelper.h"
#include "uikit/BuildingStage.h"

namespace {

/// Below all that moves on it.
constexpr int kLandZ = -2;
/// How often it looks for its new picture, and how long it takes to change.
constexpr float kLookSeconds = 0.1f;
constexpr float kChangeSeconds = 0.8f;

std::string getLeft(std::string_view half, int level) {
    return getBackgroundFile(inSeason(getStageOf(half, level)));
}

std::string getRight(std::string_view half, int level) {
    return inSeason(getStageOf(half, level)) + ".pvr.ccz";
}

/// As it has grown, or else as it is at first.
Ref<Sprite> createHalf(std::string (*getFile)(std::string_view, int), std::string_view half, int level) {
    const Ref<Sprite> grown = Sprite::create(getFile(half, level));
    return grown != nullptr ? grown : Sprite::create(getFile(half, 1));
}

}  // namespace

/// Where they are drawn among all that the land holds.
class CityGround::Signs final : public Node {
public:
    // It must be a direct child of the ground: the cast to a reference throws for another parent.
    void visit(Renderer& renderer, const Affine& /*parentToWorld*/, float /*passedOpacity*/) override {
        dynamic_cast<CityGround&>(*getParent()).drawSigns(renderer);
    }
};

bool CityGround::init(const Kind& kind, int level) {
    m_oKind = kind;
    m_iLevel = level;
    m_pLand = addLand();
    if (m_pLand == nullptr) return false;
    add(make<Signs>(), {.z = kSignsZ});
    // A game begins with the first ones.
    forget(1);
    // Neither the strips beyond the sides nor the sky belong to the size. With halves of 2000 and
    // 500 the land is 3500 wide and the city 2500.
    setContentSize({m_pLand->getWidth() - 2 * m_fBeyond, m_pLand->getHeight() - m_oKind.sky});
    return true;
}

Node* CityGround::addLand() {
    // makeLand comes first because it sets m_fBeyond, by which the land is then moved left; so the
    // left half begins at 0.
    const Ref<Node> land = makeLand();
    return land != nullptr ? add(land, {.at = {-m_fBeyond, 0}, .z = kLandZ, .anchor = {0, 0}}) : nullptr;
}

Ref<Node> CityGround::makeLand() {
    const Ref<Sprite> left = createHalf(getLeft, m_oKind.left, m_iLevel);
    const Ref<Sprite> right = createHalf(getRight, m_oKind.right, m_iLevel);
    if (left == nullptr || right == nullptr) return nullptr;
    m_fBeyond = right->getWidth();
    const Ref<Node> land = Node::create();
    const auto lay = [&](const Sprite& half, float x, float width, bool isMirrored) {
        const auto addPart = [&](float y, float height) {
            Sprite* part = land->add(Sprite::create(half.getFrame()), {.at = {x, y}, .anchor = {0, 0}});
            part->setTextureRect({0, 0, width, height});
            part->setFlipX(isMirrored);
            return part;
        };
        addPart(0, half.getHeight());
        // The sky is a strip of the picture one unit high, stretched to the height that is wanted.
        if (m_oKind.sky > 0) addPart(half.getHeight(), 1)->setScaleY(m_oKind.sky);
    };
    const float width = left->getWidth() + 3 * m_fBeyond;
    const auto findEdge = [this](std::string_view name) {
        return name.empty() ? nullptr : createHalf(getRight, name, m_iLevel);
    };
    const Ref<Sprite> before = findEdge(m_oKind.before);
    // Without a picture of its own, the strip is the beginning of the left half mirrored, so that
    // equal edges meet at the seam.
    lay(before != nullptr ? *before : *left, 0, m_fBeyond, before == nullptr);
    lay(*left, m_fBeyond, left->getWidth(), false);
    lay(*right, width - 2 * m_fBeyond, m_fBeyond, false);
    const Ref<Sprite> beyond = findEdge(m_oKind.beyond);
    lay(beyond != nullptr ? *beyond : *right, width - m_fBeyond, m_fBeyond, beyond == nullptr);
    land->setContentSize({width, left->getHeight() + m_oKind.sky});
    return land;
}

void CityGround::forget(int level) const {
    // Levels of one stage share their pictures, which are still in use then.
    if (getStage(level) == getStage(m_iLevel)) return;
    pictures().dropTexture(getLeft(m_oKind.left, level));
    pictures().dropTexture(getRight(m_oKind.right, level));
}

void CityGround::readAhead(int level) const {
    pictures().readAhead(getLeft(m_oKind.left, level));
}

// Nothing changes on the spot. Within the same stage no look is started, and the land stays as it
// is.
void CityGround::grow(int level) {
    m_iNext = level;
    if (getStage(level) != getStage(m_iLevel))
        schedule({this, &CityGround::change}, {.every = kLookSeconds, .delay = 0});
}

void CityGround::change() {
    // Only the left half is read ahead and waited for; the right one is loaded when the land is
    // made.
    if (!pictures().isAtHand(getLeft(m_oKind.left, m_iNext))) return;
    unschedule({this, &CityGround::change});
    const int before = std::exchange(m_iLevel, m_iNext);
    Node* land = addLand();
    if (land == nullptr) return;
    // Only after m_iLevel has changed: forget compares with it and would otherwise keep the old
    // pictures.
    forget(before);
    land->setPassesOpacity(true);
    land->setOpacity(0);
    land->run(fadeIn(kChangeSeconds));
    // The old land stays beneath until the new one is opaque, or the background would shine
    // through.
    m_pLand->run(sequence(delay(kChangeSeconds), removeSelf()));
    m_pLand = land;
}

void CityGround::visit(Renderer& renderer, const Affine& parentToWorld, float passedOpacity) {
    m_bGathersSigns = true;
    Node::visit(renderer, parentToWorld, passedOpacity);
}

void CityGround::drawSigns(Renderer& renderer) {
    // Cleared before the signs are visited, so that drawsLater answers false for them and they are
    // drawn instead of gathered again. The list is taken out whole and is empty for the next
    // frame.
    m_bGathersSigns = false;
    for (const Sign& sign : std::exchange(m_vecSigns, {}))
        sign.node->visit(renderer, sign.parentToWorld, sign.passedOpacity);
}

// True when the nearest ground above has taken the sign for later. Its address is kept until
// drawSigns, so the sign has to live that long. Outside a ground, or once the signs are being
// drawn, the answer is false.
bool CityGround::drawsLater(Node& sign, const Affine& parentToWorld, float passedOpacity) {
    for (Node* below = sign.getParent(); below != nullptr; below = below->getParent()) {
        auto* ground = dynamic_cast<CityGround*>(below);
        if (ground == nullptr) continue;
        if (ground->m_bGathersSigns) ground->m_vecSigns.push_back({&sign, parentToWorld, passedOpacity});
        return ground->m_bGathersSigns;
    }
    return false;
}

// Counted in stages, not levels; without a town hall there is no such wall.
bool hasStoneWall() {
    constexpr int kFirstStage = 4;
    const Building* hall = CityHelper::getBuildingByType(iTYPE_TOWN_HALL);
    return hall != nullptr && getStage(hall->getLevel()) >= kFirstStage;
}
