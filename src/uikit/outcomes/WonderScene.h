#pragma once

#include <string>

#include "engine/render/Sprite.h"
#include "engine/scene/Node.h"
#include "uikit/outcomes/Outcome.h"

class BaseWonderDat;
class getWorldMapInfo;

/// A wonder in the evening after its battle: the flag of whoever held it falls, and the player's goes up. Below a
/// ribbon stands what it brings him, and how many his alliance holds now. As large as the window.
class WonderScene final : public Node {
public:
    /// Of whoever has won it, as a part of the width.
    static constexpr float kHeroX = 0.83f;
    static Ref<WonderScene> create(const Outcome& outcome, Size window) { return make<WonderScene>(outcome, window); }
    bool init(const Outcome& outcome, Size window);
    void onEnter() override;

private:
    void addFlags(const TakenWonder& wonder);
    void addLoser(const std::string& lord, int number);
    void addGifts(const BaseWonderDat& wonder);
    void addGift(const Ref<Sprite>& picture, int count, const std::string& name, float x);
    void respWonders(const getWorldMapInfo& reply);
};
