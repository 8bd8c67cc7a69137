#pragma once

#include <algorithm>
#include <cmath>

struct Point {
    float x = 0;
    float y = 0;

    friend bool operator==(const Point&, const Point&) = default;
    friend Point operator+(Point a, Point b) { return {a.x + b.x, a.y + b.y}; }
    friend Point operator-(Point a, Point b) { return {a.x - b.x, a.y - b.y}; }
    friend Point operator-(Point a) { return {-a.x, -a.y}; }
    friend Point operator*(Point a, float factor) { return {a.x * factor, a.y * factor}; }
    friend Point operator/(Point a, float divisor) { return {a.x / divisor, a.y / divisor}; }
    Point& operator+=(Point other) { return *this = *this + other; }
    Point& operator-=(Point other) { return *this = *this - other; }
    float length() const { return std::hypot(x, y); }
};

struct Size {
    float width = 0;
    float height = 0;

    friend bool operator==(const Size&, const Size&) = default;
    friend Size operator*(Size a, float factor) { return {a.width * factor, a.height * factor}; }
    friend Size operator/(Size a, float divisor) { return {a.width / divisor, a.height / divisor}; }
};

struct Rect {
    float x = 0;
    float y = 0;
    float width = 0;
    float height = 0;

    friend bool operator==(const Rect&, const Rect&) = default;
    Size size() const { return {width, height}; }
    Point origin() const { return {x, y}; }
    float right() const { return x + width; }
    float top() const { return y + height; }
    /// Edges count as inside.
    bool contains(Point p) const { return p.x >= x && p.x <= right() && p.y >= y && p.y <= top(); }
    /// The smallest rectangle around both.
    Rect united(const Rect& o) const {
        const float left = std::min(x, o.x);
        const float bottom = std::min(y, o.y);
        return {left, bottom, std::max(right(), o.right()) - left, std::max(top(), o.top()) - bottom};
    }
    Rect intersection(const Rect& o) const {
        const float left = std::max(x, o.x);
        const float bottom = std::max(y, o.y);
        return {left, bottom, std::max(0.0f, std::min(right(), o.right()) - left),
                std::max(0.0f, std::min(top(), o.top()) - bottom)};
    }
};

/// x' = a x + c y + tx, y' = b x + d y + ty.
struct Affine {
    float a = 1;
    float b = 0;
    float c = 0;
    float d = 1;
    float tx = 0;
    float ty = 0;

    Point apply(Point p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    /// This transform after the inner one: what is in the inner one's space comes out in the space around this one.
    Affine around(const Affine& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    /// Whether what it shows is seen as in a mirror.
    bool isReversed() const { return a * d < b * c; }
    /// A transform that flattens everything has no inverse; it takes every point to the origin.
    Affine inverse() const {
        const float determinant = a * d - b * c;
        if (determinant == 0 || !std::isfinite(determinant)) return {0, 0, 0, 0, 0, 0};
        const float scale = 1 / determinant;
        return {d * scale, -b * scale, -c * scale, a * scale, (c * ty - d * tx) * scale, (b * tx - a * ty) * scale};
    }
    /// The smallest upright rectangle around the transformed one.
    Rect apply(const Rect& rect) const;
};

inline Rect Affine::apply(const Rect& rect) const {
    const Point corners[] = {apply(Point{rect.x, rect.y}), apply(Point{rect.right(), rect.y}),
                             apply(Point{rect.x, rect.top()}), apply(Point{rect.right(), rect.top()})};
    Point low = corners[0];
    Point high = corners[0];
    for (const Point& corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}
