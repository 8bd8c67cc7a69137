#pragma once

#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/core/Ref.h"

/// Numbers and flags are read by value, everything else by reference.
template <class T>
using FieldValue = std::conditional_t<std::is_scalar_v<T>, T, const T&>;

/// A field of a record with its getter and setter: FIELD(int64_t, MillisEnd, 0) is getMillisEnd and setMillisEnd.
#define FIELD(Type, Name, ...) FIELD_AS(Type, Name, get##Name, set##Name, __VA_ARGS__)

/// The same where getter and setter are called otherwise.
#define FIELD_AS(Type, Name, getter, setter, ...) \
public:                                           \
    FieldValue<Type> getter() const {             \
        return m_##Name;                          \
    }                                             \
    void setter(Type value) {                     \
        m_##Name = std::move(value);              \
    }                                             \
                                                  \
private:                                          \
    Type m_##Name{__VA_ARGS__};                   \
                                                  \
public:

// NOLINTBEGIN(bugprone-macro-parentheses): types can't stand in parentheses.

/// A list of records that belong to this one: getTeamArray().
#define RECORDS(Type, Name)                           \
public:                                               \
    std::vector<Ref<Type>>& get##Name() {             \
        return m_vec##Name;                           \
    }                                                 \
    const std::vector<Ref<Type>>& get##Name() const { \
        return m_vec##Name;                           \
    }                                                 \
                                                      \
private:                                              \
    std::vector<Ref<Type>> m_vec##Name;               \
                                                      \
public:

// NOLINTEND(bugprone-macro-parentheses)
