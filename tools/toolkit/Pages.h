#pragma once

#include <span>

class FieldSheet;

/// What the toolkit offers, some of it on each page.
struct Page {
    const char* name;
    void (*build)(FieldSheet& sheet);
    /// How long it lives before it is painted.
    float seconds = 1.2f;
};

std::span<const Page> allPages();
