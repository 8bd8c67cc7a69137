#include "uikit/panels/TroopRow.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/text/Marks.h"
#include "engine/visuals/NineSlice.h"
#include "model/heroes/HeroHelper.h"
#include "model/troops/Troop.h"
#include "uikit/panels/ItemCards.h"

namespace {

// Of the row.
constexpr float kLeaderX = 0.075f;
constexpr float kLeaderHeight = 0.88f;
constexpr float kNameLeft = 0.15f;
constexpr float kNameRight = 0.47f;
constexpr float kNameAbove = 0.86f;
constexpr float kSoldiersHeight = 0.68f;

Ref<Node> makeEmptyFrame() {
    const Ref<Sprite> frame = Sprite::create("SecondUIBG/buduiyingxiongkuang.png");
    frame->add(Sprite::create("SecondUIBG/kongbaiyingxiong.png"), {.at = frame->at(0.5f, 0.5f)});
    return frame;
}

void addLeader(Node* row, const Ref<Node>& card) {
    if (card == nullptr) return;
    row->add(card, {.at = row->at(kLeaderX, 0.5f),
                    .anchor = {0.5f, 0.5f},
                    .scale = kLeaderHeight * row->getHeight() / card->getHeight()});
}

void addName(Node* row, std::string_view name, float height) {
    const TextStyle style{.font = "Title", .size = 26, .maxWidth = (kNameRight - kNameLeft) * row->getWidth()};
    row->add(Label::create(asWritten(name), style), {.at = row->at(kNameLeft, height), .anchor = {0, 0.5f}});
}

void addLight(Node* row) {
    row->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", row->getContentSize()),
             {.at = row->at(0.5f, 0.5f)});
}

/// Side by side; a little over one another where there are many.
void addSoldiers(Node* row, const Troop& troop) {
    const auto& teams = troop.getTeamArray();
    const float room = (kNameRight - kNameLeft) * row->getWidth();
    float x = kNameLeft * row->getWidth();
    for (const Ref<Team>& team : teams) {
        const Ref<Node> card = createTeamCard(*team);
        const float scale = kSoldiersHeight * row->getHeight() / card->getHeight();
        const float width = scale * card->getWidth();
        row->add(card, {.at = {x, 0.03f * row->getHeight()}, .anchor = {0, 0}, .scale = scale});
        const auto others = static_cast<float>(teams.size() - 1);
        x += others > 0 ? std::min(width, (room - width) / others) : 0;
    }
}

}  // namespace

void uiAddTroop(Node* row, std::string_view name, const Troop* troop, bool isChosen) {
    const bool hasSoldiers = troop != nullptr && !troop->getTeamArray().empty();
    addLeader(row, troop != nullptr ? createLeaderCard(*troop) : makeEmptyFrame());
    addName(row, name, hasSoldiers ? kNameAbove : 0.5f);
    if (hasSoldiers) addSoldiers(row, *troop);
    if (isChosen) addLight(row);
}

void uiAddTroop(Node* row, std::string_view name, const Ref<Node>& card, bool isChosen) {
    addLeader(row, card);
    addName(row, name, 0.5f);
    if (isChosen) addLight(row);
}

Ref<Node> createLeaderCard(const Troop& troop) {
    if (troop.getHeroId() == 0) return makeEmptyFrame();
    const Hero* hero = HeroHelper::getHeroById(troop.getHeroId());
    return hero != nullptr && hero->getIsGroup() ? createHeroItem(*hero) : nullptr;
}

Ref<Node> createTeamCard(const Team& team) {
    return createTeamCard(team.getSoldierType(), team.getQuantity());
}

Ref<Node> createTeamCard(int soldierType, int count) {
    const Ref<Sprite> card = Sprite::create("SecondUIBG/buduibingkuang.png");
    card->add(getSoldierSprite(soldierType, count, false), {.at = card->at(0.5f, 0.5f)});
    return card;
}
