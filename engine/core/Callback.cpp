/*
 * Writes the error line for a function that can't take the object a callback was given, together
 * with the name of the notification being posted.
 */
#include "engine/core/Callback.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

#include "engine/core/Log.h"
#include "engine/core/Notifications.h"

namespace {

struct FreeText {
    void operator()(char* text) const { std::free(text); }
};

std::string getName(const std::type_info& type) {
    // When demangling fails this is null, and the raw type name serves instead.
    const std::unique_ptr<char, FreeText> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr));
    return name != nullptr ? name.get() : type.name();
}

}  // namespace

void callback::logMisfit(const std::type_info& function, const Object* object) {
    const std::string given = object != nullptr ? getName(typeid(*object)) : "nothing";
    engineError("{} can't take {}, which came with \"{}\"", getName(function), given, notifications().getPosted());
}
