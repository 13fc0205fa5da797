#pragma once

#include <cstddef>
#include <type_traits>
#include <utility>

namespace engine::detail {

// Calls a handler, which takes all arguments or none.
template <class F, class... Arguments>
decltype(auto) CallWith(F& function, Arguments&... arguments) {
    if constexpr (requires { function(arguments...); }) {
        return function(arguments...);
    } else {
        static_assert(
            requires { function(); }, "a handler takes the arguments as they are, or none");
        return function();
    }
}

// Wraps a method of an object as a function object.
template <class Object, class Pointer>
struct Method {
    Object Of;
    Pointer Code;

    template <class... Arguments>
    void operator()(Arguments&... arguments) const {
        if constexpr (requires { (Of->*Code)(arguments...); }) (Of->*Code)(arguments...);
        else (Of->*Code)();
    }
};

// A type-erased function object. The caller must name the same parameters as its creator did. Code that doesn't depend
// on the type is kept out of this header, since nearly every source includes it.
class Closure {
public:
    // The function takes these parameters or none.
    template <class... Parameters, class F>
    static Closure For(F function) {
        const auto code = reinterpret_cast<void (*)()>(&Run<F, Parameters...>);
        if constexpr (std::is_trivially_copyable_v<F> && sizeof(F) <= sizeof(m_Captured)) {
            return Closure(code, &function, sizeof(F));
        } else {
            return Closure(code, new F(std::move(function)), [](void* captured) { delete static_cast<F*>(captured); });
        }
    }
    // The handler may be a method of its owner.
    template <class... Parameters, class O, class F>
    static Closure Of(const O& owner, F handler) {
        if constexpr (std::is_member_function_pointer_v<F>) return For<Parameters...>(Method<O, F>{owner, handler});
        else return For<Parameters...>(std::move(handler));
    }
    Closure(Closure&& other) noexcept;
    Closure& operator=(Closure&& other) noexcept;
    ~Closure() {
        if (m_Destroy) Release();
    }

    template <class... Parameters>
    void Call(const Parameters&... arguments) {
        reinterpret_cast<void (*)(void*, const Parameters&...)>(m_Code)(m_Destroy ? m_Far : m_Captured, arguments...);
    }
    // Destroys the captures. The closure must not be called afterwards.
    void Release();
    // True if both wrap the same method of the same object.
    bool IsSame(const Closure& other) const;

private:
    Closure(void (*code)(), const void* captured, size_t size);
    Closure(void (*code)(), void* captured, void (*destroy)(void*));
    template <class F, class... Parameters>
    static void Run(void* captured, const Parameters&... arguments) {
        CallWith(*static_cast<F*>(captured), arguments...);
    }

    void (*m_Code)();
    void (*m_Destroy)(void*) = nullptr; // null if the captures are stored in this object
    union {
        void* m_Far;
        alignas(std::max_align_t) std::byte m_Captured[32];
    };
};

} // namespace engine::detail
