/*
 * Makes the texts for a server, measures them in their final font, and lines them up in one row,
 * shrunk when they are too wide. On a list the state is taken out of the row and put at the right
 * end; on the bar the whole row is centred, and a good state becomes a light instead of words.
 */
#include "login/ServerLabel.h"

#include <algorithm>
#include <vector>

#include "base/Format.h"
#include "engine/render/Sprite.h"
#include "engine/text/Label.h"
#include "localdb/Texts.h"
#include "uikit/BMLayout.h"
#include "uikit/TextLook.h"

namespace {

constexpr float kServerGap = 8;
/// Of the whole width.
constexpr float kRoom = 0.9f;
/// At both ends of a list's row.
constexpr float kListEdge = 0.085f;

}  // namespace

bool ServerLabel::init(const ServerInfo& server, Look look, Size size) {
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    const bool isGood = server.getStatus() == 1 || server.getStatus() == 2;
    const ValueLook& ground = look == Look::OnList ? kOnBoard : kOnPanel;
    std::vector<Label*> texts;
    if (look == Look::OnList) {
        texts.push_back(
            add(Label::create(formatStr("%d%s", server.getServerIndex(), TranslateUI(Text::AfterServerNumber)),
                              {.color = ground.ofQuality(5)})));
        texts.push_back(add(Label::create(server.getServerName(), {.color = ground.value})));
    } else {
        const std::string name =
            formatStr(TranslateUI(Text::WorldOnBar), server.getServerIndex(), server.getServerName());
        texts.push_back(add(Label::create(name, {.color = ground.value})));
    }
    // Where only one is named, a light says that all is well there.
    const bool hasLight = look == Look::OnBar && isGood;
    if (!hasLight) {
        texts.push_back(add(Label::create(TranslateUI(isGood ? Text::ServerIsGood : Text::ServerIsBusy),
                                          {.color = isGood ? ground.good : ground.bad})));
    }
    const float gap = BMLayout::toUnits(kServerGap);
    // Each text adds a gap, and the start at -gap takes the surplus one back: 60, 200 and 80 with
    // gaps of 8 make 356.
    float width = -gap;
    for (Label* text : texts) {
        // The font must be set before the width is read, or the sums would be those of another
        // font.
        text->setFont("Helvetica-Bold", 26);
        width += text->getWidth() + gap;
    }
    if (look == Look::OnList) {
        // Its state stands apart, so that it isn't read as part of the name.
        Label* state = texts.back();
        // Uses the full width, so it has to come before size.width is narrowed below.
        state->setPosition({(1 - kListEdge) * size.width, size.height / 2});
        state->setAnchor({1, 0.5f});
        texts.pop_back();
        width -= state->getWidth() + gap;
        size.width -= state->getWidth() + gap;
    }
    // Names can be long.
    const float scale = std::min(1.0f, kRoom * size.width / width);
    // getWidth() is still the whole row here, while size.width has lost the room of the state.
    float left = look == Look::OnList ? kListEdge * getWidth() : (size.width - width * scale) / 2;
    for (Label* text : texts) {
        text->setAnchor({0, 0.5f});
        text->setScale(scale);
        text->setPosition({left, size.height / 2});
        left += (text->getWidth() + gap) * scale;
    }
    // After the loop, left lies one gap behind the name. The light isn't part of the measured
    // width, so the name alone is centred.
    if (hasLight) add(Sprite::create("state/online.png"), {.at = {left, size.height / 2}, .anchor = {0, 0.5f}});
    return true;
}
