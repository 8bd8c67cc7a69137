#pragma once

#include "engine/scene/Node.h"
#include "localdb/TextConfig.h"

/// Of several equals, one that is better now says so in a word or two. The middle is a fraction of the row's size.
void uiAddTag(Node* row, Text text, Point middle);
