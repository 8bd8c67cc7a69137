#include "uikit/widgets/Buttons.h"

#include "engine/text/Label.h"
#include "uikit/AudioMgr.h"
#include "uikit/BMLayout.h"
#include "uikit/panels/PanelParts.h"

namespace {

constexpr int kCaptionTag = 998'800;
/// Of the button.
constexpr float kCaptionWidth = 0.86f;

}  // namespace

Ref<MenuItem> makeButton(const MenuItemLooks& looks, const MenuItem::Call& act) {
    return MenuItem::create(looks, {act.owner(), [act](MenuItem* button) {
                                        AudioMgr::sharedInstance().musicButtonClick();
                                        act(button);
                                    }});
}

Label* setCaption(MenuItem* button, std::string_view text, float size) {
    auto* caption = button->child<Label>(kCaptionTag);
    if (caption == nullptr) {
        caption = button->add(Label::create({}, {.font = "Helvetica-Bold"}),
                              {.at = button->at(0.5f, 0.5f), .tag = kCaptionTag});
    }
    caption->setFontSize(size);
    caption->setText(text);
    fitWidth(caption, kCaptionWidth * button->getWidth());
    return caption;
}
