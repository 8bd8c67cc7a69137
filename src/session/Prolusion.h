#pragma once

/// The first steps of a new player, as the login finds them when he logs in anew on the way.
class Prolusion {
public:
    virtual ~Prolusion() = default;
    /// Whether the story that leads to this scene is being played. Then everything stays as he has it.
    virtual bool isAt(int scene) const = 0;
};
