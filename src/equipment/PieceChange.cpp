#include "equipment/PieceChange.h"

#include <array>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "equipment/TextPlate.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"

namespace {

constexpr float kSideWidth = 0.42f;
constexpr float kNowX = 0.265f;
constexpr float kChangedX = 0.735f;

struct LevelTexts {
    Text level;
    /// By the attribute.
    std::array<Text, 4> attributes;
};
constexpr LevelTexts kNow{Text::LevelNow, {Text::AttackNow, Text::DefenceNow, Text::CommandNow, Text::SpeedNow}};
constexpr LevelTexts kChanged{Text::LevelAfter,
                              {Text::AttackAfter, Text::DefenceAfter, Text::CommandAfter, Text::SpeedAfter}};

std::vector<std::string> describe(const Weapon& piece, const LevelTexts& texts) {
    std::vector<std::string> lines = {formatStr(TranslateUI(texts.level), piece.getLevel())};
    for (const AttributeValue& each : getAttributes(*piece.getBaseWeapon(), piece.getLevel())) {
        const Text text = texts.attributes.at(static_cast<size_t>(each.attribute));
        lines.push_back(formatStr(TranslateUI(text), each.value));
    }
    return lines;
}

}  // namespace

Ref<Weapon> makePiece(int kind, int level) {
    Ref<Weapon> piece = Weapon::create();
    piece->setBaseId(kind);
    piece->setLevel(level);
    return piece;
}

PieceChange* PieceChange::addTo(Node* page, float height) {
    return page->add(make<PieceChange>(page->getContentSize()), {.at = page->at(0.5f, height), .anchor = {0.5f, 0.5f}});
}

bool PieceChange::init(Size page) {
    setContentSize({page.width, kHeight * page.height});
    const Size plate{kSideWidth * page.width, getHeight()};
    m_pNow = add(TextPlate::create(plate), {.at = at(kNowX, 0.5f)});
    m_pChanged = add(TextPlate::create(plate), {.at = at(kChangedX, 0.5f)});
    m_pArrow = add(Sprite::create("uiEffects/weapon/zhuangbei_zhixiang_qianghua.png"), {.at = at(0.5f, 0.5f)});
    return true;
}

void PieceChange::show(const Weapon& now, const Weapon& changed) {
    m_pNow->write(describe(now, kNow));
    m_pChanged->write(describe(changed, kChanged));
}

void PieceChange::show(const Weapon& now) {
    m_pNow->write(describe(now, kNow));
    m_pNow->setPositionX(getWidth() / 2);
    m_pChanged->setVisible(false);
    m_pArrow->setVisible(false);
}
