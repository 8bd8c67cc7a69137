#pragma once

#include <string>

#include "engine/scene/Node.h"

class Hero;
class Sprite;

/// A hero on the drill ground, before his man of straw.
class HeroDrill final : public Node {
public:
    static Ref<HeroDrill> create(const Hero& hero, Size size) { return make<HeroDrill>(hero, size); }
    bool init(const Hero& hero, Size size);

    /// Straw flies.
    void strike(int blows = 1);
    /// He has learnt enough for a new level, and this is what it makes of him.
    void celebrate(int level, const std::string& gains);

private:
    void addLand();
    void hold(const char* pose);
    void hit();

    int m_iHero = 0;
    /// How he stands when he has struck.
    const char* m_pRest = "crosses";
    /// Where he stands.
    Node* m_pPlace = nullptr;
    Sprite* m_pStrawMan = nullptr;
    /// What a new level has made of him, while it is told.
    Weak<Node> m_pWords;
};
