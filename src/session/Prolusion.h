#pragma once

/// The first steps of a new player, as the login finds them when he logs in anew on the way.
class Prolusion {
public:
    virtual ~Prolusion() = default;
    /// Whether he is where this step of the guide leads. Then everything stays as he has it.
    virtual bool isAt(int guideStep) const = 0;
};
