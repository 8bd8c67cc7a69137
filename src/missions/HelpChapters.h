#pragma once

#include "engine/scene/Node.h"

// What the help book tells, chapter by chapter.

inline constexpr int kHelpChapters = 12;

/// The text on its tab.
std::string getChapterName(int chapter);
/// Its texts below one another: more than there is room for scroll.
Ref<Node> makeChapter(int chapter, Size size);
