/*
 * Shows news on a board, either notices handed over with setDataText or, when there are none on
 * entering, one fetched from the game server. Both ways build the board with addBoard, which
 * returns the sheet, and put their texts on it with addTexts, which adds scrolling and the
 * indicator. The board is built only once there is something to show; a failed, missing or empty
 * answer closes the layer through callBack, as the buttons do.
 */
#include "login/SysNoticeBoardLayer.h"

#include <algorithm>
#include <numeric>

#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "engine/views/ScrollView.h"
#include "localdb/Texts.h"
#include "login/LoginPanel.h"
#include "login/ScrollIndicator.h"
#include "model/DataModel.h"
#include "model/Front.h"
#include "net/Notices.h"
#include "net/Request.h"
#include "protocol/VLProtocol.pb.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/Frames.h"
#include "uikit/panels/Ground.h"
#include "uikit/widgets/LabelRich.h"
#include "uikit/widgets/MultiText.h"

namespace {

/// Of the plate for the texts.
constexpr float kTextWidth = 0.84f;
constexpr float kTextHeight = 0.7f;
constexpr float kNoticeGap = 10;
// Of the panel.
constexpr float kSceneY = 0.4163f;
constexpr float kHeadlineY = 0.762f;
/// Of the ribbon above the scene.
constexpr float kRibbonWords = 0.8f;
constexpr float kRibbonWordsY = 0.58f;
constexpr Size kSheet{0.945f, 0.303f};
constexpr float kSheetY = 0.257f;
constexpr float kConfirmRow = 0.062f;
/// Texts are black unless they say otherwise.
const std::string kWhiteText = "#c00";

/// One below the other, in a node as high as all of them.
Ref<Node> stack(const std::vector<Ref<Node>>& pieces, float width) {
    const float gap = BMLayout::toUnits(kNoticeGap);
    // A gap is counted for every piece, the last one too. Pieces of 100 and 50 with gaps of 10
    // make 170: the first hangs from 170, the second from 60, and 10 stay free at the bottom.
    const float height = std::accumulate(pieces.begin(), pieces.end(), 0.0f, [gap](float sum, const Ref<Node>& piece) {
        return sum + piece->getHeight() + gap;
    });
    const Ref<Node> all = Node::create();
    all->setContentSize({width, height});
    float top = height;
    for (const Ref<Node>& piece : pieces) {
        all->add(piece, {.at = {0, top}, .anchor = {0, 1}});
        top -= piece->getHeight() + gap;
    }
    return all;
}

Ref<Node> makeTitle(const std::string& title, float width) {
    const Ref<Sprite> feather = createGround("SpecialUI/yumaobi.png");
    feather->setScale(0.5f);
    // The bounding box is taken because it counts the scale of 0.5; the text gets the width that
    // is left beside the feather.
    const float left = feather->getBoundingBox().width + BMLayout::toUnits(kNoticeGap);
    const Ref<Node> text = LabelRich::create(title, "Arial", 30, {width - left, 0});
    const Ref<Node> line = Node::create();
    line->setContentSize({width, std::max(text->getHeight(), feather->getBoundingBox().height)});
    line->add(feather, {.at = line->at(0, 0.5f), .anchor = {0, 0.5f}});
    line->add(text, {.at = {left, line->getHeight() / 2}, .anchor = {0, 0.5f}});
    return line;
}

Ref<Node> makeDivider(float width) {
    const Ref<Sprite> line = createGround("SecondUIBG/fengexianhuang01.png");
    line->setScale(width / line->getWidth());
    // The picture is scaled, and stack adds up plain heights. The wrapper has the scaled height as
    // its own, so the sum comes out right.
    const Ref<Node> divider = Node::create();
    divider->setContentSize({width, line->getBoundingBox().height});
    divider->add(line, {.at = divider->at(0.5f, 0.5f)});
    return divider;
}

void addTexts(Node* plate, const Ref<Node>& texts) {
    const Size size{kTextWidth * plate->getWidth(), kTextHeight * plate->getHeight()};
    const Point corner{(plate->getWidth() - size.width) / 2, (plate->getHeight() - size.height) / 2};
    // Made before the view, because the view needs it as the target of its scroll callback.
    auto* indicator = plate->add(ScrollIndicator::create(size.height), {.at = {corner.x + size.width, corner.y}});
    const auto view =
        ScrollView::create({.size = size, .container = texts, .scrolled = {indicator, &ScrollIndicator::follow}});
    plate->add(view, {.at = corner})->scrollToTop();
    // Sets the thumb for the first time without relying on scrollToTop to report a scroll; for
    // short texts this call hides the bar.
    indicator->follow(view.get());
}

}  // namespace

// To be called before the layer is entered, once for each notice and in the order they are to be
// read. The texts are copied, so the caller's may go away.
void SysNoticeBoardLayer::setDataText(std::string_view title, std::string_view content) {
    m_vecNotices.push_back({std::string(title), std::string(content)});
}

void SysNoticeBoardLayer::onEnter() {
    Layer::onEnter();
    // Paired with the event that onExit posts; whoever changes one has to keep the other in step.
    post("event_del_click_event_listenter");
    if (m_vecNotices.empty()) {
        reqGetNoticeInfo();
    } else {
        upSpriteUI();
    }
}

void SysNoticeBoardLayer::onExit() {
    post("event_add_click_event_listenter");
    Layer::onExit();
}

void SysNoticeBoardLayer::upSpriteUI() {
    // There is a front, since onEnter comes here only with at least one notice.
    Node* plate = addBoard(m_vecNotices.front().title);
    const float width = kTextWidth * plate->getWidth();
    std::vector<Ref<Node>> pieces;
    for (const ServerNotice& notice : m_vecNotices) {
        // The first one's title is the headline.
        if (!pieces.empty()) {
            pieces.push_back(makeDivider(width));
            pieces.push_back(makeTitle(notice.title, width));
        }
        pieces.push_back(LabelRich::create(notice.content, "Arial", 26, {width, 0}));
    }
    addTexts(plate, stack(pieces, width));
}

void SysNoticeBoardLayer::reqGetNoticeInfo() {
    // Without an answer there is no board yet and so no button to close the layer with, which is
    // why it closes itself.
    request(this, "getNoticeInfo", {getMyRoleId()}, &SysNoticeBoardLayer::respGetNoticeInfo,
            {.unanswered = [this] { callBack(); }});
}

void SysNoticeBoardLayer::respGetNoticeInfo(const getNoticeInfo& notice) {
    if (notice.operatestatus() != iSUCCESS) {
        alertRespInfo(notice.operatestatus());
        return callBack();
    }
    // Of several contents only the last is shown. The check for none comes first, as there would
    // be no last element to read.
    const std::string content = notice.content().empty() ? "" : *notice.content().rbegin();
    // One of the two is enough for a board; only when both are missing is there nothing to tell.
    if (notice.title().empty() && content.empty()) return callBack();
    setMultiText(notice.title(), content);
}

void SysNoticeBoardLayer::setMultiText(const std::string& title, const std::string& content) {
    Node* plate = addBoard(title);
    const float width = kTextWidth * plate->getWidth();
    const auto text = MultiText::create(content, {.box = {width, 0}, .verticalSpace = 6});
    // The view scrolls by its container's height, so the node has to be as high as the text laid
    // out in it.
    text->setContentSize({width, text->getRichText()->getHeight()});
    addTexts(plate, text);
}

// Returns the sheet and not the window, so that callers measure their texts by it. What is added
// later lies above what came before: the scene, the button, the ribbon, then the sheet.
Node* SysNoticeBoardLayer::addBoard(const std::string& headline) {
    Node* window = uiAddWindow(this, {.title = TranslateUI(Text::News),
                                      .emblem = "emblem/speech.png",
                                      .close = {this, &SysNoticeBoardLayer::callBack},
                                      .size = WindowSize::Tall})
                       .panel;
    Node* panel = window->add(Node::create());
    panel->setContentSize(window->getContentSize());
    panel->add(Sprite::create("login/news.png"), {.at = panel->at(0.5f, kSceneY)});
    uiAddButton(panel, TranslateUI(Text::Confirm), 0.5f, kConfirmRow, {this, &SysNoticeBoardLayer::callBack},
                ButtonSize::LL, ButtonRank::Main);
    Sprite* ribbon = panel->add(createGround("moment/ribbon.png"), {.at = panel->at(0.5f, kHeadlineY)});
    // The colour code stands in front, so a code within the headline can still change it further
    // on.
    const Ref<Node> words = LabelRich::create(kWhiteText + headline, "Title", 36, {});
    // Long headlines shrink to 0.8 of the ribbon: words of 800 on a ribbon of 500 get 400 / 800 =
    // 0.5. Short ones aren't enlarged, and the lower limit of 1 keeps an empty one from dividing
    // by zero.
    const float scale = std::min(1.0f, kRibbonWords * ribbon->getWidth() / std::max(words->getWidth(), 1.0f));
    ribbon->add(words, {.at = ribbon->at(0.5f, kRibbonWordsY), .anchor = {0.5f, 0.5f}, .scale = scale});
    const Size size{kSheet.width * panel->getWidth(), kSheet.height * panel->getHeight()};
    return panel->add(createScroll(size), {.at = panel->at(0.5f, kSheetY)});
}

void SysNoticeBoardLayer::callBack() {
    closeScreen(this);
}
