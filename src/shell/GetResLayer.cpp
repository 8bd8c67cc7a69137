/*
 * Shows a loading scene while PackageDownload fetches the resources, and goes on to the second
 * logo afterwards. Its callbacks move the bar and the labels, or end in onSuccess or onError. A
 * network failure asks the player whether to try again. File and unpacking failures replace the
 * scene with a new one by themselves, until a count kept outside the layer reaches its limit.
 */
#include "shell/GetResLayer.h"

#include "base/BMLog.h"
#include "base/GameConfigs.h"
#include "base/Host.h"
#include "engine/controls/Menu.h"
#include "engine/io/Files.h"
#include "engine/io/MessageBox.h"
#include "engine/render/Pictures.h"
#include "engine/scene/Stage.h"
#include "engine/text/Label.h"
#include "engine/visuals/ProgressBar.h"
#include "localdb/Texts.h"
#include "model/DataModel.h"
#include "uikit/BMLayout.h"
#include "uikit/Screens.h"
#include "uikit/panels/PanelParts.h"
#include "uikit/widgets/Buttons.h"

namespace {

/// Of the first attempt since the program has begun, in seconds.
constexpr float kFirstTimeOut = 3;
// Kept outside the layer, because each repeat builds a new one and only the very first attempt
// gets the short time-out.
bool s_bHasTried = false;

/// Attempts that failed one after the other for a reason that the player doesn't see.
int s_iFailures = 0;
constexpr int kMostFailures = 3;

std::string getSizeText(int64_t bytes) {
    // Divided as a double, so that fractions stay: 5242880 bytes make 5, and 1572864 make 1.5.
    return formatStr(TranslateUI(Text::DownloadedMegabytes), static_cast<double>(bytes) / 1024 / 1024);
}

}  // namespace

Ref<GetResLayer> GetResLayer::create() {
    return make<GetResLayer>();
}

bool GetResLayer::init() {
    if (!Layer::init()) return false;
    setUpUI();
    setUpAnims();
    getRes();
    return true;
}

void GetResLayer::setUpUI() {
    m_pBackground = addLoadingBackground(*this);
    const Point place{BMLayout::size().width * 0.5f, BMLayout::size().height * 0.1f};
    const Sprite* frame = add(Sprite::create("Loading/denglujindutiaodi.pvr.ccz"), {.at = place});
    m_pBar = add(ProgressBar::create("Loading/denglujindutiao.pvr.ccz"), {.at = place});
    // Without the frame picture the size is zero, and both labels stand at the middle of the bar.
    const Size size = frame != nullptr ? frame->getContentSize() : Size{};
    // Anchored at its left end, as the percent label is at its right end, so each keeps its outer
    // edge when the text grows.
    m_pSize = add(Label::create(getSizeText(0), {.font = "Arial", .size = 23}),
                  {.at = place + Point{-size.width * 0.48f, size.height * 0.5f}, .anchor = {0, 0}});
    m_pPercent = add(Label::create("0%", {.font = "Arial", .size = 23}),
                     {.at = place + Point{size.width * 0.48f, size.height * 0.5f}, .anchor = {1, 0}});
    addVersionLabel(*this);
}

void GetResLayer::setUpAnims() {
    // The loops are children of the background and placed by its size, so without it there is
    // nothing to add them to.
    if (m_pBackground == nullptr) return;
    const Size size = m_pBackground->getContentSize();
    addLoop(*m_pBackground, "smog_", {.at = {size.width * 0.5f, 0}, .anchor = {0.5f, 0}});
    addLoop(*m_pBackground, "spark_", {.at = {size.width * 0.5f, 0}, .anchor = {0.5f, 0}, .scale = 1.5f});
    addLoop(*m_pBackground, "dragonfire_", {.at = {size.width * 0.25f, size.height * 0.755f}, .anchor = {0, 1}});
}

void GetResLayer::getRes() {
    const GameConfigs& configs = GameConfigs::shareConfigs();
    // The folder is the one whose audio folder AppLauncher looks for, and which it adds to the
    // search paths.
    PackageOptions options{
        .package = configs.getDownResDataURL(), .version = configs.getDownResVerURL(), .folder = jntGetExtResPath()};
    // The player waits at the first start; later it is known that the network is slow.
    if (!std::exchange(s_bHasTried, true)) options.connectSeconds = kFirstTimeOut;
    // onProgress and askToRetry use this member, so no callback may arrive before the assignment
    // is done.
    m_pDownload = PackageDownload::create(options, {.percent = {this, &GetResLayer::onProgress},
                                                    .done = {this, &GetResLayer::onSuccess},
                                                    .failed = {this, &GetResLayer::onError}});
}

void GetResLayer::onProgress(int percent) {
    const int64_t size = m_pDownload->getTotalBytes();
    // The new total is stored each time, but the label is rewritten only when it differs. It
    // begins at 0, which matches the text from setUpUI.
    if (std::exchange(m_lSize, size) != size) m_pSize->setText(getSizeText(size));
    if (m_pBar != nullptr) m_pBar->setPercent(static_cast<float>(percent));
    m_pPercent->setText(formatStr("%d%%", percent));
}

void GetResLayer::onSuccess() {
    // The count outlives the layer, so it is cleared for any later download.
    s_iFailures = 0;
    showRoot("LoadingSecondLogoLayer");
}

void GetResLayer::onError(PackageError error) {
    switch (error) {
        case PackageError::NoFile:
            LOG_ERROR("Failed to create a file to store downloaded data");
            showNativeMessage("Error", "The game can't keep its data in " + jntGetExtResPath());
            return restart();
        case PackageError::Network:
            LOG_ERROR("Network unavailable or timeout");
            return askToRetry();
        case PackageError::NothingNew:
            LOG_DEBUG("No new version");
            // Comes through the failure callback, but there is nothing left to load, so the game
            // goes on as after a download.
            return onSuccess();
        case PackageError::Unpacking:
            LOG_ERROR("Error caused in uncompressing stage");
            return restart();
    }
}

void GetResLayer::restart() {
    // The first and second failure start the scene again at once; the third reaches kMostFailures
    // and falls through to the question.
    if (++s_iFailures < kMostFailures) return repeatGetResLayer();
    // It won't pass by itself, and each attempt may load the whole package.
    s_iFailures = 0;
    // The count is back at 0, so after the player's own retry two more failures in a row are again
    // passed over without asking.
    askToRetry();
}

void GetResLayer::askToRetry() {
    // The scene stays until the player presses the button, so the download is stopped and not left
    // running behind the question.
    m_pDownload->stop();
    pictures().loadSheet("SecondUIBG/sheet_ui.plist", "SecondUIBG/sheet_ui.pvr.ccz");
    Sprite* panel = add(Sprite::create("tanchukuang02.png"),
                        {.at = {BMLayout::size().width * 0.5f, BMLayout::size().height * 0.5f}});
    if (panel == nullptr) return;
    panel->add(
        Label::create(TranslateUI(Text::DownloadFailed),
                      {.font = "Arial", .size = 28, .color = kOnBoard.value, .maxWidth = 0.85f * panel->getWidth()}),
        {.at = panel->at(0.5f, 0.55f)});

    MenuItem* retry = panel->add(Menu::create())
                          ->add(MenuItem::create({.normal = "SecondUIBtn/tongyonganniumn.png",
                                                  .pressed = "SecondUIBtn/tongyonganniump.png"},
                                                 {this, &GetResLayer::repeatGetResLayer}),
                                {.at = panel->at(0.5f, 0.25f)});
    setCaption(retry, TranslateUI(Text::DownloadAgain));
}

void GetResLayer::repeatGetResLayer() {
    const std::string audio = jntGetExtResPath() + "audio";
    // The folder is looked up only for the log; the scene is started again in both cases.
    if (files().folderExists(audio)) {
        LOG_DEBUG("%s is exist!", audio);
    } else {
        LOG_ERROR("%s is NOT exist!", audio);
    }
    // This layer's hold on the old download is given up before the new scene creates one for the
    // same folder.
    m_pDownload = nullptr;
    LOG_ERROR("Repeat GetResLayer::scene()");
    // Builds a new layer whose init starts the download again. Of this file's state only the two
    // statics carry over.
    showRoot("GetResLayer");
}
