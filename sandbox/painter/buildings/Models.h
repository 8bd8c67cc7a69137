#pragma once

#include <functional>
#include <memory>
#include <string>

#include "sandbox/painter/Grain.h"

/// Things that stand in many places: each is drawn once for all who show it.
namespace models {

/// The thing of this name, which tells it from all others.
std::shared_ptr<const Grain> find(const std::string& name, const std::function<Grain()>& draw);
/// Another picture begins. What many in a row have done without is forgotten.
void beginPicture();

}  // namespace models
