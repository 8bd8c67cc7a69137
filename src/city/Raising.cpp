#include "city/Raising.h"

#include "city/CityLife.h"
#include "engine/actions/Actions.h"
#include "engine/render/Pictures.h"
#include "engine/render/Sprite.h"

namespace {

/// How far the works have come, as their pictures are numbered.
enum Works { Scaffold = 1, Walls, Rafters, Cloth };

constexpr float kWallsStand = 0.35f;
constexpr float kRaftersStand = 0.75f;
constexpr float kIsCovered = 1.15f;
constexpr float kClothFalls = 0.28f;

/// Of the frame's width.
constexpr float kDust = 0.7f;

/// Where buildings stand in their pictures, from below.
constexpr Point kFoot{0.5f, 0.2f};

std::string getPicture(Works works, const std::string& look) {
    return "works/" + std::to_string(works) + "/" + look;
}

}  // namespace

bool Raising::init(const Plan& plan, const Rect& frame) {
    m_oFrame = frame;
    setUp(getPicture(Scaffold, plan.before), 0);
    if (!plan.keepsWalls) setUp(getPicture(Walls, plan.after), kWallsStand);
    setUp(getPicture(Rafters, plan.after), plan.keepsWalls ? kWallsStand : kRaftersStand);
    setUp(plan.after, kIsCovered);
    m_pCloth = addPicture(getPicture(Cloth, plan.after));
    if (m_pCloth != nullptr) m_pCloth->run(sequence(delay(kIsCovered), ::show()));
    return true;
}

void Raising::readAhead(const Plan& plan) {
    pictures().readAhead(getPicture(Scaffold, plan.before));
    if (!plan.keepsWalls) pictures().readAhead(getPicture(Walls, plan.after));
    for (const Works works : {Rafters, Cloth}) pictures().readAhead(getPicture(works, plan.after));
    pictures().readAhead(plan.after);
}

void Raising::onExit() {
    for (const std::string& picture : m_vecPassing) pictures().dropTexture(picture);
    Node::onExit();
}

Sprite* Raising::addPicture(const std::string& name) {
    Sprite* picture = add(Sprite::create(name), {.anchor = kFoot});
    if (picture == nullptr) return nullptr;
    if (name.starts_with("works/")) m_vecPassing.push_back(name);
    picture->setPosition(m_oFrame.origin() + Point{kFoot.x * m_oFrame.width, kFoot.y * m_oFrame.height});
    picture->setScale(m_oFrame.width / picture->getWidth());
    picture->setVisible(false);
    return picture;
}

void Raising::setUp(const std::string& name, float wait) {
    Sprite* step = addPicture(name);
    if (step == nullptr) return;
    const float scale = step->getScale();
    step->run(sequence(delay(wait), call({this, &Raising::takePlace}), scaleTo(0, scale, 0.94f * scale),
                       sineOut(scaleTo(0.08f, scale, 1.03f * scale)), sineInOut(scaleTo(0.08f, scale))));
}

void Raising::takePlace(Node* step) {
    if (m_pStep != nullptr) m_pStep->setVisible(false);
    m_pStep = step;
    step->setVisible(true);
}

void Raising::uncover() {
    if (m_pStep != nullptr) m_pStep->setVisible(false);
    addDust(*this, kDust * m_oFrame.width, 1);
    if (m_pCloth == nullptr) return;
    const float scale = m_pCloth->getScale();
    m_pCloth->setVisible(true);
    m_pCloth->run(sequence(sineIn(scaleTo(kClothFalls, 1.04f * scale, 0.1f * scale)), removeSelf()));
}
