#pragma once

#include <string>

#include "engine/core/Ref.h"

/// Lets a visitor read values that travel as objects without knowing their types.
class ValueVisitor {
public:
    virtual ~ValueVisitor() = default;
    virtual void text(const std::string& value) = 0;
    virtual void integer(int64_t value) = 0;
    virtual void real(double value) = 0;
    virtual void other(const Object& value) = 0;
};

/// What a visitor can be shown.
class Value : public Object {
public:
    virtual void accept(ValueVisitor& visitor) const = 0;
};

/// A value that travels as an object: posted, or kept with a node.
template <class T>
class Boxed final : public Value {
public:
    explicit Boxed(T value) : m_oValue(std::move(value)) {}
    const T& value() const { return m_oValue; }

    void accept(ValueVisitor& visitor) const override {
        if constexpr (std::is_convertible_v<T, std::string>) {
            visitor.text(m_oValue);
        } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
            visitor.integer(static_cast<int64_t>(m_oValue));
        } else if constexpr (std::is_floating_point_v<T>) {
            visitor.real(m_oValue);
        } else {
            visitor.other(*this);
        }
    }

private:
    T m_oValue;
};

using BoxedInt64 = Boxed<int64_t>;

template <class T>
Ref<Boxed<T>> box(T value) {
    return Ref<Boxed<T>>::adopt(new Boxed<T>(std::move(value)));
}
inline Ref<Boxed<std::string>> box(const char* text) {
    return box(std::string(text));
}

/// The value in the box; null when the object is none, or a box of another type.
template <class T>
const T* unbox(const Object* object) {
    const auto* boxed = dynamic_cast<const Boxed<T>*>(object);
    return boxed != nullptr ? &boxed->value() : nullptr;
}

/// The value in the box, or the fallback.
template <class T>
T unboxOr(const Object* object, T fallback) {
    const T* value = unbox<T>(object);
    return value != nullptr ? *value : fallback;
}

/// Writes a boxed value as text: texts as they are, numbers in decimal, anything else as "".
std::string asText(const Object* object);
