#pragma once

#include <array>

struct Bitmap;
struct SDL_Renderer;
struct SDL_Texture;

/// A picture in half of its size, in a quarter and in an eighth. What is shown so small would look rough if only some
/// of its pixels were.
class Halves {
public:
    Halves() = default;
    Halves(const Halves&) = delete;
    Halves& operator=(const Halves&) = delete;
    ~Halves() { clear(); }

    /// What to draw where the picture is shown so many times as large as it is: itself, or a copy, which is made when
    /// it is first asked for.
    SDL_Texture* find(SDL_Renderer* renderer, SDL_Texture* picture, float shown);
    /// The same where graphics memory doesn't hold the picture. Null when no copy will do, or when it has yet to be
    /// made.
    SDL_Texture* findMade(float shown) const;
    /// Makes that copy, whose pixels come along. Null when none will do.
    SDL_Texture* make(SDL_Renderer* renderer, const Bitmap& picture, float shown, Bitmap& made);
    void clear();
    /// The renderer is gone, and what was made for it.
    void abandon() { m_vCopies = {}; }

private:
    std::array<SDL_Texture*, 3> m_vCopies{};
};
