/*
 * Draws a picture of three steps and stands a column on each, with a figure, a sign and lines of
 * text running down from the step's edge. addTo centres the podium in its row; init hands the
 * places one by one to addPlace, and a place's position in the vector decides its step. Each call
 * of addPlace adds one entry to both member vectors, also for an unnamed place, so getPlace and
 * getTexts take the same index as the vector given.
 */
#include "social/Podium.h"

#include <algorithm>

#include "engine/text/Label.h"
#include "engine/visuals/NineSlice.h"
#include "uikit/BMLayout.h"

namespace {

constexpr const char* kPodiumPicture = "lord/podium.png";

/// Of the picture's width: the middle of each step; of its height: the step's top, and how high who stands there is.
struct PodiumStep {
    float middle;
    float top;
    float figure;
};
constexpr PodiumStep kPodiumSteps[] = {{0.5f, 0.448f, 0.5f}, {0.172f, 0.366f, 0.43f}, {0.828f, 0.366f, 0.43f}};
constexpr float kPodiumStepWidth = 0.32f;
/// Somebody without a frame is so many times larger than one.
constexpr float kFree = 1.4f;
// In the pixels of pictures.
constexpr float kBelowEdge = 20;
constexpr float kPodiumSign = 58;
constexpr float kNoteSign = 32;
constexpr float kBetweenLines = 3;

}  // namespace

float Podium::getFullHeight() {
    const Ref<Sprite> steps = Sprite::create(kPodiumPicture);
    return steps != nullptr ? steps->getHeight() : 0;
}

Podium* Podium::addTo(Node* row, const std::vector<PodiumPlace>& places) {
    const Ref<Podium> podium = make<Podium>(places);
    return podium != nullptr ? row->add(podium, {.at = {(row->getWidth() - podium->getWidth()) / 2, 0}}) : nullptr;
}

// Places beyond the third are ignored. Fewer than three make fewer columns, so a caller who wants
// to ask for any step by index must pass empty places too.
bool Podium::init(const std::vector<PodiumPlace>& places) {
    const Ref<Sprite> steps = Sprite::create(kPodiumPicture);
    if (steps == nullptr) return false;
    setContentSize(steps->getContentSize());
    add(steps, {.at = at(0.5f, 0.5f)});
    for (size_t i = 0; i < std::min(places.size(), std::size(kPodiumSteps)); ++i) addPlace(places[i], i);
    return true;
}

void Podium::addPlace(const PodiumPlace& place, size_t index) {
    const PodiumStep& step = kPodiumSteps[index];
    Node* column = add(Node::create());
    column->setContentSize({kPodiumStepWidth * getWidth(), getHeight()});
    column->setPosition({step.middle * getWidth() - column->getWidth() / 2, 0});
    m_vecPlaces.push_back(column);
    Texts& texts = m_vecTexts.emplace_back();
    // Leaves after both vectors have grown; the texts of such a place stay null.
    if (place.name.empty()) return;
    const float top = step.top * getHeight();
    const float size = step.figure * getHeight();
    if (place.picture != nullptr) {
        column->add(
            place.picture,
            {.at = {column->getWidth() / 2, top}, .anchor = {0.5f, 0}, .height = place.isFree ? kFree * size : size});
    }
    if (const Ref<Sprite> sign = place.sign.empty() ? nullptr : Sprite::create(place.sign)) {
        const float high = BMLayout::toUnits(kPodiumSign);
        // The sign's centre lies on the left edge of a framed picture, but not so far left that
        // the sign leaves the column: with a column of 200, a size of 150 and a sign of 60 it is
        // max(25, 33) = 33.
        const float side = std::max(column->getWidth() / 2 - size / 2, 0.55f * high);
        column->add(sign, {.at = {side, top + size - high / 3}, .height = high});
    }
    // The upper edge of the next line. Each written line moves it down, so the order of the calls
    // to write is the order on the podium, and an empty text takes no room.
    float y = top - BMLayout::toUnits(kBelowEdge);
    const auto write = [&](const std::string& text, const char* font, float letters, Color color,
                           const std::string& before = {}) -> Label* {
        if (text.empty()) return nullptr;
        const Ref<Sprite> sign = before.empty() ? nullptr : Sprite::create(before);
        const float aside = sign != nullptr ? BMLayout::toUnits(kNoteSign) : 0;
        // Text and sign are centred together: with a column of 200 and 30 kept for the sign, the
        // text's middle moves from 100 to 115.
        Label* line = column->add(
            Label::create(
                text, {.font = font, .size = letters, .color = color, .maxWidth = 0.94f * column->getWidth() - aside}),
            {.at = {(column->getWidth() + aside) / 2, y}, .anchor = {0.5f, 1}});
        if (sign != nullptr) {
            const Rect box = line->getBoundingBox();
            column->add(sign, {.at = {box.x - 0.55f * aside, box.y + box.height / 2}, .height = aside});
        }
        y -= line->getHeight() + BMLayout::toUnits(kBetweenLines);
        return line;
    };
    const bool isFirst = index == 0;
    texts.name = write(place.name, "Title", isFirst ? 32 : 28, place.color);
    write(place.measure, "Helvetica", 22, kOnBoard.caption);
    write(place.worth, "Title", isFirst ? 38 : 32, place.isOwn ? kOnCloth.caption : kOnBoard.value);
    texts.note = write(place.note, "Helvetica-Bold", 24, kOnBoard.caption, place.noteSign);
    write(place.title, "Helvetica", 24, kOnBoard.ofQuality(5));
    if (place.isMarked) {
        column->add(NineSlice::create("SecondUIBG/liebiaoxuanzhongkuang.png", column->getContentSize()),
                    {.at = column->at(0.5f, 0.5f)});
    }
    if (!place.act) return;
    // The touched area runs from the column's foot to the top of a framed picture, whatever the
    // size of the one shown.
    const Ref<Node> touched = Node::create();
    touched->setContentSize({column->getWidth(), top + size});
    uiAddButton(column, makeButton({.normal = touched}, place.act), 0.5f, (top + size) / 2 / getHeight());
}
