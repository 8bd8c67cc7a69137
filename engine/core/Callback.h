#pragma once

#include <array>
#include <cstring>
#include <string>
#include <type_traits>
#include <typeinfo>

#include "engine/core/Boxed.h"
#include "engine/core/Weak.h"

/// Tells two callbacks of one owner apart. A member function is its own key; a lambda has the name it was given.
struct CallbackKey {
    const std::type_info* m_pType = nullptr;
    std::array<std::byte, 2 * sizeof(void*)> m_arrMember{};
    std::string m_oStrName;

    /// Empty for a lambda.
    template <class Function>
    static CallbackKey of(const Function& function) {
        CallbackKey key;
        if constexpr (std::is_member_function_pointer_v<Function>) {
            static_assert(sizeof(Function) <= sizeof(m_arrMember));
            key.m_pType = &typeid(Function);
            std::memcpy(key.m_arrMember.data(), &function, sizeof(Function));
        }
        return key;
    }
    static CallbackKey named(std::string_view name) { return {nullptr, {}, std::string(name)}; }

    bool isEmpty() const { return m_pType == nullptr && m_oStrName.empty(); }
    friend bool operator==(const CallbackKey& left, const CallbackKey& right) {
        if ((left.m_pType == nullptr) != (right.m_pType == nullptr)) return false;
        if (left.m_pType != nullptr && *left.m_pType != *right.m_pType) return false;
        return left.m_arrMember == right.m_arrMember && left.m_oStrName == right.m_oStrName;
    }
};

namespace callback {

/// The single parameter of a handler that reads a posted object: the object, a more special one, or a boxed value.
template <class Function>
struct Parameter;
template <class R, class C, class P>
struct Parameter<R (C::*)(P)> {
    using type = P;
};
template <class R, class C, class P>
struct Parameter<R (C::*)(P) const> {
    using type = P;
};
template <class Function>
requires requires {
    &Function::operator();
}
struct Parameter<Function> : Parameter<decltype(&Function::operator())> {};

/// Says in the log that a function could not be called.
void logMisfit(const std::type_info& function, const Object* object);

template <class Function, class Call, class T>
void callWithObject(Call& call, Object* object, std::type_identity<T*>) {
    auto* special = dynamic_cast<T*>(object);
    if (special == nullptr && object != nullptr) return logMisfit(typeid(Function), object);
    call(special);
}
template <class Function, class Call, class T>
void callWithObject(Call& call, Object* object, std::type_identity<T>) {
    const auto* value = unbox<std::remove_cvref_t<T>>(object);
    if (value == nullptr) return logMisfit(typeid(Function), object);
    call(*value);
}

/// Calls with all arguments, with none, or with what an object is or holds, whichever the function takes. A function
/// that takes something else than the object is, is not called, and the log says so.
template <class Function, class Call, class... Arguments>
void adapt(Call& call, const Arguments&... arguments) {
    if constexpr (std::is_invocable_v<Call, Arguments...>) {
        call(arguments...);
    } else if constexpr (std::is_invocable_v<Call>) {
        call();
    } else {
        static_assert(sizeof...(Arguments) == 1 && (std::is_convertible_v<Arguments, Object*> && ...),
                      "this function does not fit what the callback is given");
        callWithObject<Function>(call, arguments..., std::type_identity<typename Parameter<Function>::type>());
    }
}

}  // namespace callback

/// A function with its owner: {this, &Shop::callClose} or {this, lambda}. The call is not made when the owner is gone;
/// the owner and the function itself live at least as long as the call.
template <class... Arguments>
class Callback {
public:
    Callback() = default;
    Callback(std::nullptr_t) {}
    template <class Owner, class Function>
    Callback(Owner* owner, Function function) : Callback(owner, {}, std::move(function)) {}
    template <class Owner, class Function>
    Callback(Owner* owner, std::string_view name, Function function)
        : m_pBound(owner != nullptr ? Ref<Bound>::adopt(new BoundTo<Owner, Function>(owner, name, std::move(function)))
                                    : nullptr) {}

    explicit operator bool() const { return m_pBound != nullptr; }
    Object* owner() const { return m_pBound != nullptr ? m_pBound->m_oOwner.object() : nullptr; }
    CallbackKey key() const { return m_pBound != nullptr ? m_pBound->key() : CallbackKey(); }

    /// Makes the call; false when there is no function or its owner is gone.
    bool operator()(Arguments... arguments) const {
        Bound* const bound = m_pBound.get();
        if (bound == nullptr) return false;
        const Ref<Object> owner(bound->m_oOwner.object());
        if (owner == nullptr) return false;
        bound->call(arguments...);
        return true;
    }

private:
    struct Bound : Object {
        explicit Bound(Object* owner) : m_oOwner(owner) {}
        virtual void call(Arguments... arguments) = 0;
        virtual CallbackKey key() const = 0;
        WatchHolder m_oOwner;
    };
    template <class Owner, class Function>
    struct BoundTo final : Bound {
        BoundTo(Owner* owner, std::string_view name, Function function)
            : Bound(const_cast<std::remove_const_t<Owner>*>(owner)),
              m_pSelf(owner),
              m_oFunction(std::move(function)),
              m_oStrName(name) {}
        void call(Arguments... arguments) override {
            if constexpr (std::is_member_function_pointer_v<Function>) {
                auto member = [this]<class... A>(A&&... a) -> decltype((m_pSelf->*m_oFunction)(std::forward<A>(a)...)) {
                    return (m_pSelf->*m_oFunction)(std::forward<A>(a)...);
                };
                callback::adapt<Function>(member, arguments...);
            } else {
                // Whoever keeps the callback may replace it meanwhile.
                const Ref<Bound> held(this);
                callback::adapt<Function>(m_oFunction, arguments...);
            }
        }
        CallbackKey key() const override {
            return m_oStrName.empty() ? CallbackKey::of(m_oFunction) : CallbackKey::named(m_oStrName);
        }
        Owner* m_pSelf;
        Function m_oFunction;
        std::string m_oStrName;
    };

    Ref<Bound> m_pBound;
};
