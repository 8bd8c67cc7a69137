#pragma once

#include "base/Search.h"
