#include "login/ServerLabel.h"

#include <algorithm>
#include <array>

#include "base/Format.h"
#include "engine/text/Label.h"
#include "localdb/TextConfig.h"
#include "uikit/BMLayout.h"

namespace {

constexpr Color kNumber{255, 127, 0};
constexpr Color kForestGreen{34, 139, 34};
constexpr float kServerGap = 8;
/// Of the whole width.
constexpr float kRoom = 0.9f;

struct State {
    int text;
    Color onList;
    Color onBar;
};
constexpr State kGood{21, kGreen, kForestGreen};
constexpr State kBusy{22, kRed, kRed};

const State& getState(const ServerInfo& server) {
    return server.getStatus() == 1 || server.getStatus() == 2 ? kGood : kBusy;
}

}  // namespace

bool ServerLabel::init(const ServerInfo& server, Look look, Size size) {
    setContentSize(size);
    setAnchor({0.5f, 0.5f});
    const State& state = getState(server);
    const bool isOnList = look == Look::OnList;
    const std::array texts = {
        add(Label::create(formatStr("%d%s", server.getServerIndex(), TranslateUI(115005)), {.color = kNumber})),
        add(Label::create(server.getServerName(), {.color = isOnList ? kWhite : kBlack})),
        add(Label::create(TextConfig::getText(TextFile::StrPool, state.text),
                          {.color = isOnList ? state.onList : state.onBar})),
    };
    const float gap = BMLayout::toUnits(kServerGap);
    float width = -gap;
    for (Label* text : texts) {
        text->setFont("Helvetica-Bold", 26);
        width += text->getWidth() + gap;
    }
    // Names can be long.
    const float scale = std::min(1.0f, kRoom * size.width / width);
    float left = (size.width - width * scale) / 2;
    for (Label* text : texts) {
        text->setAnchor({0, 0.5f});
        text->setScale(scale);
        text->setPosition({left, size.height / 2});
        left += (text->getWidth() + gap) * scale;
    }
    return true;
}
