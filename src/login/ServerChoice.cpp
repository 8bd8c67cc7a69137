/*
 * Shows the servers it was given as a scrolling table in a frame, and reports the player's choice
 * through callbacks. The options are kept for the layer's whole life, because the table asks
 * fillRow for rows by their position in that vector. The layer doesn't close itself: choose and
 * leave only tell its owner.
 */
#include "login/ServerChoice.h"

#include <algorithm>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/touch/Touch.h"
#include "engine/views/TableView.h"
#include "engine/visuals/NineSlice.h"
#include "localdb/Texts.h"
#include "login/ServerLabel.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

// The broken number leaves a row cut off at the edge, which shows that the list goes on.
constexpr float kRowsInSight = 7.48f;
/// What the frame has above and below the list, in the pixels of pictures.
constexpr float kHead = 105;
constexpr float kFoot = 38;
constexpr Size kRow{646, 70};

Ref<NineSlice> makeRow() {
    return NineSlice::create("SpecialUI/tile.png", {BMLayout::toUnits(kRow.width), BMLayout::toUnits(kRow.height)});
}

}  // namespace

bool ServerChoice::init(const ServerChoiceOptions& options) {
    if (!Layer::init()) return false;
    // Has to be set before addList, which reads the servers and the place from it.
    m_oOptions = options;
    addList();
    setTouchEnabled(true);
    return true;
}

void ServerChoice::addList() {
    // This row is made only to be measured.
    const Size row = makeRow()->getBoundingBox().size();
    // Three servers give a list three rows high, twenty give 7.48 rows, and none still leaves room
    // for one.
    const float rows = std::min(kRowsInSight, static_cast<float>(std::max<size_t>(m_oOptions.servers.size(), 1)));
    const Size size{row.width, rows * row.height};
    const float head = BMLayout::toUnits(kHead);
    const float foot = BMLayout::toUnits(kFoot);
    const Ref<NineSlice> frame = NineSlice::create("Loading/uwuqixuanzedi.pvr.ccz");
    frame->setContentSize({frame->getWidth(), head + size.height + foot});
    // Held by its lower edge, so a longer list grows upwards from the given place.
    m_pFrame = add(frame, {.at = {getWidth() / 2, m_oOptions.bottom}, .anchor = {0.5f, 0}});
    const TextStyle style{.font = "Title", .size = 30, .color = kOnCloth.caption, .maxWidth = 0.9f * size.width};
    m_pFrame->add(Label::create(TranslateUI(Text::ChooseServer), style),
                  {.at = {m_pFrame->getWidth() / 2, m_pFrame->getHeight() - 0.55f * head}});
    m_pList = m_pFrame->add(
        TableView::create({.size = size,
                           .cellSize = row,
                           .fill = {this, &ServerChoice::fillRow},
                           .touched = {this,
                                       [this](int index) {
                                           // The table tells a row, but the owner knows servers by
                                           // their own index, so it is translated here.
                                           m_oOptions.choose(
                                               m_oOptions.servers[static_cast<size_t>(index)]->getServerIndex());
                                       }}}),
        {.at = {(m_pFrame->getWidth() - size.width) / 2, foot}});
    m_pList->reload(static_cast<int>(m_oOptions.servers.size()));
    showChosen();
}

void ServerChoice::fillRow(TableCell* row, int index) {
    const ServerInfo& server = *m_oOptions.servers[static_cast<size_t>(index)];
    const Point middle = row->at(0.5f, 0.5f);
    Node* plate = row->add(makeRow(), {.at = middle});
    if (server.getServerIndex() == m_oOptions.chosen) {
        plate->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", plate->getContentSize()),
                   {.at = plate->at(0.5f, 0.5f)});
        row->add(Sprite::create("state/free.png"), {.at = row->at(0.045f, 0.5f), .z = 1, .scale = 0.8f});
    }
    row->add(ServerLabel::create(server, ServerLabel::Look::OnList, row->getContentSize()), {.at = middle});
}

// Heights count from the bottom. With 20 rows of 70 and the fifth server chosen, 16 rows reach
// from its own down to the end, so its middle is at 15.5 * 70 = 1085. In a list 523.6 high the
// offset becomes 261.8 - 1085 = -823.2, within the limits of -876.4 and 0. For the first server it
// would be -1103.2, and is held at -876.4.
void ServerChoice::showChosen() {
    const auto& servers = m_oOptions.servers;
    const auto chosen = std::ranges::find(servers, m_oOptions.chosen, &ServerInfo::getServerIndex);
    const float row = m_pList->getContainer()->getHeight() / static_cast<float>(servers.size());
    const float middle = (static_cast<float>(servers.end() - chosen) - 0.5f) * row;
    const float top = m_pList->getTopOffset().y;
    // The larger of top and 0 keeps the upper limit from falling below the lower one, which clamp
    // demands.
    m_pList->setOffset({0, std::clamp(m_pList->getHeight() / 2 - middle, top, std::max(top, 0.0f))});
}

// Claims every touch it is offered, so that touchEnded hears of those beside the frame too.
bool ServerChoice::touchBegan(const Touch& /*touch*/) {
    return true;
}

void ServerChoice::touchEnded(const Touch& touch) {
    // Where the touch began decides: a drag that starts on the list and ends outside doesn't leave
    // it.
    if (!m_pFrame->containsWorldPoint(touch.start)) m_oOptions.leave();
}
