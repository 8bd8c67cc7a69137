#pragma once

#include "engine/scene/Node.h"
#include "uikit/panels/LevelEffect.h"

/// Something that the next level opens: a building stands in its own land, all else on a dark ground.
class NewsCard final : public Node {
public:
    static Ref<NewsCard> create(const LevelNews& news, Size size) { return make<NewsCard>(news, size); }
    bool init(const LevelNews& news, Size size);

private:
    void showLand(const std::string& picture, const Rect& place);
    void write(const LevelNews& news, const Rect& place);
};
