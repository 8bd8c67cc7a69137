#pragma once

#include <memory>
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
class Boxed : public Value {
public:
    const T& value() const { return *m_pValue; }

    void accept(ValueVisitor& visitor) const override {
        if constexpr (std::is_convertible_v<T, std::string>) {
            visitor.text(value());
        } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
            visitor.integer(static_cast<int64_t>(value()));
        } else if constexpr (std::is_floating_point_v<T>) {
            visitor.real(value());
        } else {
            visitor.other(*this);
        }
    }

protected:
    explicit Boxed(const T* value) : m_pValue(value) {}

private:
    const T* m_pValue;
};

/// Holds the value itself.
template <class T>
class BoxedValue final : public Boxed<T> {
public:
    explicit BoxedValue(T value) : Boxed<T>(&m_oValue), m_oValue(std::move(value)) {}

private:
    T m_oValue;
};

/// Holds a value that others may hold too.
template <class T>
class BoxedShared final : public Boxed<T> {
public:
    explicit BoxedShared(std::shared_ptr<const T> value) : Boxed<T>(value.get()), m_pShared(std::move(value)) {}

private:
    std::shared_ptr<const T> m_pShared;
};

using BoxedInt64 = Boxed<int64_t>;

template <class T>
Ref<Boxed<T>> box(T value) {
    return Ref<Boxed<T>>::adopt(new BoxedValue<T>(std::move(value)));
}
template <class T>
Ref<Boxed<T>> box(std::shared_ptr<const T> value) {
    return Ref<Boxed<T>>::adopt(new BoxedShared<T>(std::move(value)));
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
