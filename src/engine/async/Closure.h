#pragma once

#include <cstddef>
#include <cstring>
#include <memory>
#include <type_traits>
#include <utility>

namespace engine::detail {

// A method of an object as a function object.
template <class Object, class Pointer>
struct Method {
    Object Of;
    Pointer Code;

    template <class... Arguments>
    requires std::is_invocable_v<Pointer, Object, Arguments...>
    void operator()(Arguments&&... arguments) const { (Of->*Code)(std::forward<Arguments>(arguments)...); }
};

// A handler may name a method of its owner.
template <class O, class F>
auto Bind(const O& owner, F handler) {
    if constexpr (std::is_member_function_pointer_v<F>) return Method<O, F>{owner, handler};
    else return handler;
}

// A handler takes all arguments or none.
template <class F, class... Arguments>
decltype(auto) CallWith(F& function, Arguments&&... arguments) {
    if constexpr (std::is_invocable_v<F&, Arguments...>) {
        return function(std::forward<Arguments>(arguments)...);
    } else {
        static_assert(std::is_invocable_v<F&>, "a handler takes the arguments as they are, or none");
        return function();
    }
}

// A function object whose type is forgotten. The caller names the parameters again, the same ones that it was made for.
class Closure {
public:
    // The function takes these parameters or none.
    template <class... Parameters, class F>
    static Closure For(F function) {
        Closure closure;
        closure.m_Code = reinterpret_cast<void (*)()>(&Run<F, Parameters...>);
        if constexpr (std::is_trivially_copyable_v<F> && sizeof(F) <= sizeof(m_Captured)) {
            std::memcpy(closure.m_Captured, static_cast<const void*>(&function), sizeof(F));
        } else {
            closure.m_Destroy = [](void* captured) { delete static_cast<F*>(captured); };
            void* const captured = new F(std::move(function));
            std::memcpy(closure.m_Captured, &captured, sizeof(captured));
        }
        return closure;
    }
    Closure(Closure&& other) noexcept { *this = std::move(other); }
    Closure& operator=(Closure&& other) noexcept {
        std::swap(m_Code, other.m_Code);
        std::swap(m_Destroy, other.m_Destroy);
        std::swap(m_Captured, other.m_Captured);
        return *this;
    }
    ~Closure() { Release(); }

    template <class... Parameters>
    void Call(const Parameters&... arguments) {
        reinterpret_cast<void (*)(void*, const Parameters&...)>(m_Code)(Captured(), arguments...);
    }
    // Frees the captures; it must not be called any more.
    void Release() {
        if (!m_Destroy) return;
        void* const captured = Captured();
        std::exchange(m_Destroy, nullptr)(captured);
    }
    // The same method of the same object.
    bool IsSame(const Closure& other) const {
        return m_Code == other.m_Code && !m_Destroy &&
               std::memcmp(m_Captured, other.m_Captured, sizeof(m_Captured)) == 0;
    }

private:
    Closure() = default;
    void* Captured() {
        if (!m_Destroy) return m_Captured;
        void* captured;
        std::memcpy(&captured, m_Captured, sizeof(captured));
        return captured;
    }
    template <class F, class... Parameters>
    static void Run(void* captured, const Parameters&... arguments) {
        CallWith(*static_cast<F*>(captured), arguments...);
    }

    void (*m_Code)() = nullptr;
    void (*m_Destroy)(void*) = nullptr; // none when the captures lie here
    alignas(std::max_align_t) std::byte m_Captured[32] = {};
};

} // namespace engine::detail
