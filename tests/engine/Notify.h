/*
 * Short forms for tests that hand each call on to notifications(), moving the handler along and
 * letting a post go without an object.
 */
#pragma once

#include "engine/core/Notifications.h"

// What programs write, with any names.

template <class Owner, class Function>
void observe(Owner* owner, std::string_view name, Function handler) {
    notifications().observe(name, {owner, std::move(handler)});
}
inline void unobserve(const Object* owner, std::string_view name) {
    notifications().unobserve(owner, name);
}
inline void post(std::string_view name, Object* object = nullptr) {
    notifications().post(name, object);
}
