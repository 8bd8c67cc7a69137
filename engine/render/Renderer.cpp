#include "engine/render/Renderer.h"

void Renderer::open(Window&) {}
void Renderer::close() {}
bool Renderer::begin() {
    return true;
}
void Renderer::end() {}
void Renderer::quad(Texture&, const Rect&, const Rect&, const Affine&, ColorAlpha, Blend) {}
void Renderer::fill(const Rect&, const Affine&, ColorAlpha, Blend) {}
void Renderer::triangles(Texture*, std::span<const Vertex>, std::span<const int>, Blend) {}
void Renderer::pushClip(const Rect&) {}
void Renderer::popClip() {}
