#include "equipment/PieceChange.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "equipment/TextPlate.h"
#include "localdb/Texts.h"
#include "localdb/rows/BaseWeapon.h"
#include "model/heroes/EquipmentRules.h"
#include "uikit/widgets/MultiText.h"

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
    add(Sprite::create("uiEffects/weapon/zhuangbei_zhixiang_qianghua.png"), {.at = at(0.5f, 0.5f)});
    return true;
}

void PieceChange::show(const Weapon& now, const Weapon& changed) {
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
    m_pNow->write(before);
    m_pChanged->write(after, gains);
}
