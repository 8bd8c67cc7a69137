#include "training/FakeSelectLayer.h"

#include <algorithm>

#include "training/WarHints.h"
#include "uikit/Things.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/RowList.h"

namespace {

/// By their texts.
struct Listed {
    int name;
    int soldiers;
    int place;
};
/// Who can go at a step of a lesson, and who should.
struct Muster {
    WgType type;
    WgStage stage;
    std::vector<Listed> troops;
    int wanted;
};

const std::vector<Muster> kMusters{
    {WgType::Defence, 9, {{701, 20, 702}, {704, 20, 705}}, 0},
    {WgType::Defence, 12, {{704, 20, 705}}, 0},
    {WgType::Rob, 2, {{708, 20, 204}, {707, 200, 705}, {706, 1, 705}}, 2},
    {WgType::Rob, 6, {{708, 20, 204}, {707, 200, 705}}, 1},
    {WgType::Rob, 9, {{708, 20, 204}, {707, 200, 705}}, 0},
    {WgType::Occupation, 1, {{709, 18, 705}, {710, 20, 705}, {711, 20, 702}}, 0},
    {WgType::Occupation, 5, {{709, 15, 705}, {710, 20, 705}, {711, 20, 702}}, 1},
    {WgType::Occupation, 9, {{709, 15, 705}, {710, 17, 713}, {711, 20, 702}}, 2},
    {WgType::Garrison, 1, {{712, 20, 702}}, 0},
    {WgType::Garrison, 5, {{712, 20, 705}}, 0},
};

constexpr int kGarrisoned = 703;

}  // namespace

bool FakeSelectLayer::init(const tNodeData& node, const Callback<>& done) {
    const auto muster = std::ranges::find_if(
        kMusters, [&node](const Muster& one) { return one.type == node.eWgType && one.stage == node.eWgStage; });
    if (muster == kMusters.end() || !Layer::init()) return false;
    m_oDone = done;
    m_iWanted = muster->wanted;
    for (const Listed& troop : muster->troops) {
        m_vecTroops.push_back(
            {getWarText(troop.name), troop.soldiers, getWarText(troop.place), getWarText(kGarrisoned)});
    }
    const Page page = uiAddPage(this, {.title = getWarText(730), .back = {this, showWarHint}});
    m_pList = RowList::addTo(page.board, {.columns = {{getWarText(731), 0.15f},
                                                      {getWarText(732), 0.4f},
                                                      {getWarText(733), 0.65f},
                                                      {getWarText(734), 0.875f}},
                                          .fill = {this, &FakeSelectLayer::fillRow},
                                          .touched = {this, &FakeSelectLayer::callTroop},
                                          .below = 0.1f});
    m_pConfirm = uiAddButton(page.board, getWarText(736), 0.5f, 0.05f, {this, &FakeSelectLayer::callLastStep});
    m_pList->reload(static_cast<int>(m_vecTroops.size()));
    return true;
}

void FakeSelectLayer::fillRow(TableCell* row, int index) {
    const tTroop& troop = m_vecTroops[static_cast<size_t>(index)];
    m_pList->write(row, {troop.strName, std::to_string(troop.iQuantity), troop.strLocation, troop.strStatus});
    if (index == m_iChosen)
        row->add(Sprite::create("SecondUIBG/liebiaoxuanzhongkuang.png"), {.at = row->at(0.5f, 0.5f)});
    nameThing(*row, index == m_iWanted && !m_bPicked ? Thing::Lesson : Thing::None);
}

void FakeSelectLayer::callTroop(int index) {
    if (m_bPicked || index != m_iWanted) return showWarHint();
    m_iChosen = index;
    m_bPicked = true;
    m_pList->reload(m_pList->getCount());
    nameThing(*m_pConfirm, Thing::Lesson);
}

void FakeSelectLayer::callLastStep() {
    m_bPicked ? (void)m_oDone() : showWarHint();
}
