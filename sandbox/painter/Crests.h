#pragma once

#include <cstddef>

class Brush;

/// An alliance's coat of arms. Each number has a field and a charge of its own.
void crest(Brush& brush, size_t number);
