/*
 * Fills one layer with captioned samples of the engine's nodes, from labels and sprites to tables
 * and running actions. init lays the backdrop and title, then calls six methods that each ask
 * addField for fields and put samples in them, counted from the field's lower left corner. What
 * they share is m_iFields, the number of grid columns used so far, so the order of the calls, and
 * of the fields within them, decides where everything lands. The table later calls back into
 * fillCell for its rows.
 */
#include "tools/gallery/Gallery.h"

#include <cmath>

#include "engine/actions/Actions.h"
#include "engine/controls/ControlButton.h"
#include "engine/controls/EditBox.h"
#include "engine/controls/Menu.h"
#include "engine/controls/Slider.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/SpriteBatch.h"
#include "engine/text/Label.h"
#include "engine/text/RichText.h"
#include "engine/views/LayoutFile.h"
#include "engine/views/TableView.h"
#include "engine/views/WidgetLayer.h"
#include "engine/visuals/Animation.h"
#include "engine/visuals/ColorLayer.h"
#include "engine/visuals/DimSheet.h"
#include "engine/visuals/GradientLayer.h"
#include "engine/visuals/Lines.h"
#include "engine/visuals/NineSlice.h"
#include "engine/visuals/Particles.h"
#include "engine/visuals/ProgressBar.h"
#include "engine/visuals/TileMap.h"

namespace {

// Four cells of 186 with a gap of 5 before each end at 764, which fits a layer 768 wide.
constexpr int kColumns = 4;
constexpr Size kCell{186, 128};
constexpr float kGap = 5;
// Kept free at the top for the title; the rows are counted down from here.
constexpr float kTop = 86;
/// Room for what a field shows, below its caption.
constexpr Size kRoom{kCell.width - 12, kCell.height - 30};
// 93 across and 53 up: the room is 174 x 98 and starts 4 above the field's lower edge.
constexpr Point kMiddle{kCell.width / 2, 4 + kRoom.height / 2};

/// Shows its children only inside its rectangle.
Ref<Node> opening(Size size) {
    auto node = Node::create();
    node->setContentSize(size);
    node->setClipping(true);
    return node;
}

Ref<Label> text(std::string_view text, float size, Color color = kWhite) {
    return Label::create(text, {.size = size, .color = color});
}

}  // namespace

Ref<Gallery> Gallery::create() {
    return make<Gallery>();
}

// The backdrop and title are added before the fields, which are drawn over them. The fields use 28
// columns, so seven rows of 133; with the 86 at the top that is 1017, and on a layer 1024 high an
// eighth row would fall off the bottom.
bool Gallery::init() {
    if (!Layer::init()) return false;
    add(NineSlice::create("SecondUIBG/dididi_tex.png", getContentSize()), {.at = {getWidth() / 2, getHeight() / 2}});
    add(Sprite::create("SecondUIBG/dididi_top.png"), {.at = {getWidth() / 2, getHeight()}, .anchor = {0.5f, 1}});
    add(text("Velmara · 维尔玛拉 · فيلمارا · Bộ sưu tập", 34, {255, 230, 170}),
        {.at = {getWidth() / 2, getHeight() - 40}});
    addTexts();
    addPictures();
    addSheets();
    addControls();
    addViews();
    addMoving();
    return true;
}

// Takes the next free columns of the grid and never breaks a row by itself: a field two columns
// wide that started in the last column would run past the right edge, so mind the order when
// adding one. With m_iFields at 8 the field gets row 2 and column 0, and its corner lies at x 5,
// 86 + 3 * 133 = 485 below the top.
Node* Gallery::addField(std::string_view caption, int columns) {
    const int row = m_iFields / kColumns;
    const auto column = static_cast<float>(m_iFields % kColumns);
    m_iFields += columns;
    // A field of two columns also covers the gap between them: 2 * 186 + 5 = 377.
    const Size size{kCell.width * static_cast<float>(columns) + kGap * static_cast<float>(columns - 1), kCell.height};
    // One row more is counted because this is the lower corner, while the rows go down from the
    // top.
    const Point corner{kGap + column * (kCell.width + kGap),
                       getHeight() - kTop - static_cast<float>(row + 1) * (kCell.height + kGap)};
    auto* field = add(ColorLayer::create({70, 52, 40, 255}, size), {.at = corner});
    field->add(ColorLayer::create({34, 22, 14, 255}, {size.width, 22}), {.at = {0, size.height - 22}});
    field->add(text(caption, 14, {235, 200, 130}), {.at = {size.width / 2, size.height - 11}});
    return field;
}

void Gallery::addTexts() {
    auto* mixed = addField("Label: wrapped", 2);
    mixed->add(Label::create("The lord of Velmara rules three houses. 领主统治三大家族，修建城池。 "
                             "اللورد يحكم ثلاثة بيوت. Lãnh chúa cai trị ba gia tộc.",
                             {.size = 19, .box = {kCell.width * 2 - 16, 0}, .align = Align::Left}),
               {.at = {kCell.width + 2, kMiddle.y}});

    auto* aligned = addField("Label: aligned, outlined");
    const Align sides[] = {Align::Left, Align::Center, Align::Right};
    const char* words[] = {"Left 左", "Centre 中", "Right 右"};
    for (int i = 0; i < 3; ++i) {
        // All three share one box width and one middle, so only the alignment moves the words
        // sideways. They stand at 95, 77 and 59.
        aligned->add(Label::create(words[i], {.size = 16, .box = {kRoom.width, 0}, .align = sides[i]}),
                     {.at = {kMiddle.x, 95 - static_cast<float>(i) * 18}});
    }
    // z 1 keeps the title above its black copies, which are added after it.
    auto* title = aligned->add(text("Tiêu đề", 30, {255, 210, 90}), {.at = {kMiddle.x, 26}, .z = 1});
    title->setShadow({3, -3}, 2, 0.8f);
    // The outline is four black sprites of the title's own picture, each moved 1.5 to one side.
    // The title covers all but their rims.
    for (const Point shift : {Point{1.5f, 0}, Point{-1.5f, 0}, Point{0, 1.5f}, Point{0, -1.5f}}) {
        aligned->add(Sprite::create(title->getPicture()), {.at = title->getPosition() + shift})->setColor(kBlack);
    }

    auto* rich = addField("RichText");
    // The pieces run on in this order, the picture among the words, until the break starts a new
    // line.
    rich->add(RichText::create({RichPiece{.text = "Pay ", .size = 20},
                                RichPiece{.text = "1,200 ", .font = "Helvetica-Bold", .size = 24, .color = kYellow},
                                RichPicture{.name = "SecondUIIcon/icon_zyjinbi.png", .scaleX = 0.6f, .scaleY = 0.6f},
                                RichBreak{}, RichPiece{.text = "升级 ", .size = 20, .color = {120, 255, 160}},
                                RichPiece{.text = "الآن", .size = 22, .color = {255, 160, 120}}},
                               {.box = {kRoom.width, 0}, .lineSpacing = 4}),
              {.at = kMiddle});
}

void Gallery::addPictures() {
    auto* sprites = addField("Sprite: flipped, grey, tinted, turned", 2);
    const char* hero = "CardHero/s_101.png";
    // Places are 73 apart, from 42 to 334, even about the middle of the field. The scale comes
    // from the picture's own height, so another hero picture would also end up about 71 high (98 *
    // 0.72).
    const auto sprite = [&](int place) {
        auto* added = sprites->add(Sprite::create(hero), {.at = {42 + static_cast<float>(place) * 73, kMiddle.y}});
        added->setScale(kRoom.height * 0.72f / added->getHeight());
        return added;
    };
    sprite(0);
    sprite(1)->setFlipY(true);
    sprite(2)->setGrey(true);
    sprite(3)->setColor({255, 130, 130});
    sprite(4)->setRotation(20);

    auto* slices = addField("NineSlice");
    // One picture at three sizes: the insets of 14 keep its corners unstretched. The lower two
    // reach from 8 to 68 and from 74 to 178, side by side without touching.
    slices->add(NineSlice::create("SecondUIBG/xialaliebiaodi.png", {kRoom.width, 34}, Insets::all(14)),
                {.at = {kMiddle.x, 84}});
    slices->add(NineSlice::create("SecondUIBG/xialaliebiaodi.png", {60, 58}, Insets::all(14)), {.at = {38, 34}});
    slices->add(NineSlice::create("SecondUIBG/xialaliebiaodi.png", {104, 58}, Insets::all(14)), {.at = {126, 34}});

    auto* batch = addField("SpriteBatch");
    auto* goods = batch->add(SpriteBatch::create("SecondUIIcon/icon_zyjinbi.png"));
    for (int i = 0; i < 15; ++i) {
        // Each sprite uses the picture the batch was made with, since a batch draws from one
        // texture. They follow a sine wave, 26 up and down, from x 22 to 162.
        goods->add(Sprite::create("SecondUIIcon/icon_zyjinbi.png"),
                   {.at = {22 + static_cast<float>(i) * 10, kMiddle.y + 26 * std::sin(static_cast<float>(i) * 0.7f)}});
    }

    auto* bars = addField("ProgressBar at 65 %");
    const Point along{kMiddle.x, 84};
    // Added before the bar and with the same place and scale, so the bar lies exactly on it.
    bars->add(Sprite::create("SecondUIBG/jindutiaodi01.png"), {.at = along, .scale = 0.4f});
    auto* bar = bars->add(ProgressBar::create("SecondUIBG/jindutiao01.png"), {.at = along, .scale = 0.4f});
    bar->setPercent(65);
    auto* round = bars->add(ProgressBar::create("SecondUIIcon/icon_diam.png", ProgressBar::Fill::Clockwise),
                            {.at = {kMiddle.x, 34}, .scale = 0.8f});
    round->setPercent(65);

    auto* texture = addField("RenderTexture, flipped");
    const auto picture = RenderTexture::create({80, 80});
    // Doesn't join the scene: it is drawn into the 80 x 80 picture, so its position counts from
    // that picture's corner and 40, 40 is the middle.
    const auto drawn = Sprite::create("icon_zyliangshi.png");
    drawn->setPosition({40, 40});
    drawn->setScale(1.5f);
    picture->draw({drawn}, {60, 40, 120, 255});
    // The same texture twice, by the render texture's own sprite and by a plain sprite made from
    // it, so a difference in which way is up shows side by side.
    texture->add(picture->getSprite(), {.at = {48, kMiddle.y}});
    texture->add(Sprite::create(picture->getTexture()), {.at = {138, kMiddle.y}});
}

void Gallery::addSheets() {
    auto* gradient = addField("GradientLayer, ColorLayer");
    gradient->add(GradientLayer::create({255, 220, 120, 255}, {120, 20, 20, 255}, kRoom), {.at = {6, 4}});
    // An alpha of 128 is about half, so the gradient shows through.
    gradient->add(ColorLayer::create({0, 60, 200, 128}, {80, 50}), {.at = {50, 30}});

    auto* clip = addField("A node that clips");
    // The sprite's place counts from the opening's corner; 55, 35 is the middle of its 110 x 70.
    clip->add(opening({110, 70}), {.at = {38, 20}})->add(Sprite::create("battle_city_corvane.png"), {.at = {55, 35}});
    auto* border = clip->add(Lines::create());
    // A child of the field, not of the opening, which would cut off the outer half of the line.
    // The corners repeat the opening's, 38 + 110 = 148 and 20 + 70 = 90, so change both together.
    // The last point closes the frame.
    border->add({{38, 20}, {148, 20}, {148, 90}, {38, 90}, {38, 20}}, 2, {255, 210, 90, 255});

    auto* dim = addField("DimSheet with a hole");
    dim->add(Sprite::create("battle_village.png"), {.at = kMiddle, .scale = 0.9f});
    auto* sheet = dim->add(DimSheet::create({0, 0, 0, 190}), {.at = {6, 4}});
    sheet->setContentSize(kRoom);
    std::vector<Point> star;
    for (int i = 0; i < 10; ++i) {
        // Ten corners a tenth of a turn apart, in turn far out and near, make a star of five
        // points. Sine for x and cosine for y start it at the top: corner 0 is 50 above the
        // middle, corner 1 is 24 away at 36 degrees. The points count within the sheet, hence half
        // of kRoom and not kMiddle.
        const float angle = static_cast<float>(i) * 0.6283f;
        const float radius = i % 2 == 0 ? 50.0f : 24.0f;
        star.push_back({kRoom.width / 2 + radius * std::sin(angle), kRoom.height / 2 + radius * std::cos(angle)});
    }
    sheet->setHole(star);

    auto* lines = addField("Lines");
    auto* drawn = lines->add(Lines::create());
    for (int i = 0; i < 4; ++i) {
        const float y = 18 + static_cast<float>(i) * 20;
        // The widths are 1, 3.5, 6 and 8.5. Green goes 90, 140, 190, 240; a fifth line would pass
        // 255 and wrap around in the cast.
        drawn->add({{14, y}, {60, y + 14}, {110, y - 4}, {170, y + 12}}, 1 + static_cast<float>(i) * 2.5f,
                   {255, static_cast<uint8_t>(90 + i * 50), 60, 220});
    }

    auto* map = addField("TileMap with a castle on it", 2);
    auto* window = map->add(opening({kCell.width * 2 - 8, kRoom.height}), {.at = {6, 4}});
    auto* land = window->add(TileMap::create("land.tmx"), {.scale = 0.62f});
    // Placed in the map's own space, so the map's scale applies as well: it shows at about 205, 62
    // of the window, at 0.7 * 0.62 = 0.43 of its size.
    land->add(Sprite::create("battle_city_sidrath.png"), {.at = {330, 100}, .scale = 0.7f});
}

void Gallery::addControls() {
    auto* items = addField("Menu");
    auto* menu = items->add(Menu::create());
    auto* upgrade =
        menu->add(MenuItem::create({.normal = "SecondUIBtn/tongyonganniumn.png"}), {.at = {72, 76}, .scale = 0.9f});
    // The caption is a child of the item, so it is centred in the item's own size and scaled along
    // with it.
    upgrade->add(text("升级", 24), {.at = {upgrade->getWidth() / 2, upgrade->getHeight() / 2}});
    auto* sell = menu->add(
        MenuItem::create({.normal = "SecondUIBtn/tongyonganniumn.png", .disabled = "SecondUIBtn/tongyonganniumd.png"}),
        {.at = {72, 28}, .scale = 0.9f});
    sell->add(text("Bán", 24), {.at = {sell->getWidth() / 2, sell->getHeight() / 2}});
    sell->setEnabled(false);
    menu->add(MenuItem::create({.normal = "SecondUIBtn/guanbin.png"}), {.at = {158, kMiddle.y}, .scale = 0.8f});

    auto* controls = addField("ControlButton, Slider");
    controls->add(
        ControlButton::create(
            {.size = {130, 44}, .background = "SecondUIBG/xialaliebiaodi.png", .title = text("اضغط هنا", 22)}),
        {.at = {kMiddle.x, 78}});
    controls->add(Slider::create({.background = "SecondUIBG/huadongdi.png",
                                  .progress = "SecondUIBG/huadongdi.png",
                                  .thumb = "SecondUIBtn/huadongn.png",
                                  .maximum = 10,
                                  .value = 7}),
                  {.at = {kMiddle.x, 28}, .scale = 0.42f});

    auto* boxes = addField("EditBox", 2);
    // Takes the options by value and fills in what the three boxes share, overwriting any
    // background, size or font size the caller gave. At 176 wide and centred on 96 and 280, two
    // fit side by side.
    const auto box = [&](EditBoxOptions options, Point at) {
        options.background = "SecondUIBG/shurukuang01.png";
        options.size = {176, 44};
        options.fontSize = 21;
        boxes->add(EditBox::create(options), {.at = at});
    };
    box({.text = "Nguyễn 王"}, {96, 78});
    box({.placeholder = "输入名字"}, {280, 78});
    box({.text = "secret", .password = true}, {96, 28});
}

void Gallery::addViews() {
    auto* scrolling = addField("ScrollView, halfway");
    auto* view = scrolling->add(ScrollView::create({.size = kRoom}), {.at = {6, 4}});
    view->getContainer()->setContentSize({kRoom.width, 300});
    view->getContainer()->add(Sprite::create("outer_city_ambrel.png"), {.at = {kRoom.width / 2, 150}, .scale = 0.8f});
    // The content is 300 high in a view of 98, so it can move by 202; 100 is about half of that.
    view->setOffset({0, -100});

    auto* table = addField("TableView");
    // The table reaches fillCell through this gallery, which holds the table in its own tree. Rows
    // of 30 in a room of 98 show three whole ones and part of a fourth.
    table
        ->add(TableView::create({.size = kRoom, .cellSize = {kRoom.width, 30}, .fill = {this, &Gallery::fillCell}}),
              {.at = {6, 4}})
        ->reload(40);
}

void Gallery::fillCell(TableCell* cell, int index) {
    // One less than the cell's height of 30, which leaves a thin line between rows.
    cell->add(ColorLayer::create(index % 2 == 0 ? ColorAlpha{100, 74, 50, 255} : ColorAlpha{60, 42, 30, 255},
                                 {kRoom.width, 29}));
    cell->add(text(std::to_string(index + 1) + ". 玩家", 18), {.at = {kRoom.width / 2, 15}});
}

void Gallery::addMoving() {
    auto* spring = addField("Particles");
    spring->add(Particles::create("spring.plist"), {.at = {kMiddle.x, 12}});

    auto* frames = addField("Frame animation");
    const std::vector<std::string> names{"hunluan001.png", "hunluan003.png", "hunluan005.png", "hunluan007.png"};
    const auto burst = Animation::create(names, 0.1f);
    burst->setTimes(kForever);
    // Starts with the first frame's picture. The four frames take 0.4 seconds a round and repeat
    // without end.
    frames->add(Sprite::create(names[0]), {.at = kMiddle})->run(animate(burst));

    auto* actions = addField("Actions: after 2 of 4 seconds", 2);
    // One action for each sprite, all 4 seconds long. main lets 2 seconds pass before it saves,
    // which the caption relies on: the first sprite is then 30 above its start at 26, near the
    // middle of the field, and the second has turned by 45 degrees.
    const Ref<Action> shown[] = {moveBy(4, {0, 60}), rotateBy(4, 90), scaleTo(4, 0.4f), fadeOut(4), turn(4, 0, 120)};
    for (int i = 0; i < 5; ++i) {
        actions
            ->add(Sprite::create("SecondUIIcon/icon_diam.png"),
                  {.at = {42 + static_cast<float>(i) * 73, i == 0 ? 26 : kMiddle.y}, .scale = 0.8f})
            ->run(shown[i]);
    }

    auto* layout = addField("Widgets of a layout file", 2);
    layout->add(WidgetLayer::create())->add(loadLayout("reward.json"));
}
