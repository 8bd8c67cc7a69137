#pragma once

#include <algorithm>
#include <span>
#include <string_view>

#include "engine/core/Boxed.h"

// What tables need that say which type comes with which name.

using Names = std::span<const std::string_view>;

/// Whether a table has the name.
constexpr bool isListed(Names names, std::string_view name) {
    return !name.empty() && std::find(names.begin(), names.end(), name) != names.end();
}

/// Stands in the compiler's message where a name and the type beside it don't fit together.
void theNameStandsForAnotherType();

/// The notifications that bring a value or an object of this type. Those of the simple types, and of no type at all,
/// stand in net/Notices.h, all others beside their type.
template <class T>
inline constexpr std::string_view kNoticesWith[] = {""};

/// What comes with a name: an object, given by a pointer, or a value, which travels in a box.
template <class T>
struct Carried {
    using Type = T;
    static Ref<Object> pack(const T& value) { return box(value); }
};
template <class T>
struct Carried<T*> {
    using Type = std::remove_const_t<T>;
    static Ref<Object> pack(T* object) { return Ref<Object>(object); }
};
template <class T>
struct Carried<Ref<T>> : Carried<T*> {};
