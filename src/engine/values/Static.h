#pragma once

#include <type_traits>
#include <utility>

namespace engine {

// Resets all Static<T> of the program to their initial values, before the first scene and before every test.
class Statics {
public:
    static void Reset();

protected:
    Statics();
    virtual ~Statics();
    Statics(const Statics&) = delete;
    Statics& operator=(const Statics&) = delete;

private:
    virtual void Restart() = 0;

    Statics* m_Next;
};

// A static variable that is reset to its initial value, and is used like the value itself:
//     static inline Static<Ref<Door>> s_Open;          s_Open->Close();
//     static inline Static<int> s_Count{1};            s_Count += 2;
//     static inline Static<List<int>> s_Steps{{1, 2}}; for (int step : s_Steps) ...
// A Shared must start as null: an existing object would keep its changes.
template <class T>
class Static final : public T, Statics {
public:
    Static(T start = T()) : T(start), m_Start(std::move(start)) {}
    using T::operator=;
    // Disabled, so that `s_Names = {}` and `s_A = s_B` assign the values.
    void operator=(const Static&) requires std::is_void_v<T>;

private:
    void Restart() override { T::operator=(m_Start); }

    const T m_Start;
};

// Numbers, enumerations and pointers can't be base classes, so they are wrapped.
template <class T>
requires(!std::is_class_v<T>) class Static<T> final : Statics {
public:
    Static(T start = T()) : m_Value(start), m_Start(start) {}

    operator T&() { return m_Value; }
    operator const T&() const { return m_Value; }
    T operator->() const { return m_Value; }
    T& operator=(const Static& other) { return m_Value = other.m_Value; }
    T& operator=(T value) { return m_Value = value; }
    T& operator+=(auto more) { return m_Value += more; }
    T& operator-=(auto less) { return m_Value -= less; }
    T& operator*=(auto factor) { return m_Value *= factor; }
    T& operator|=(auto bits) { return m_Value |= bits; }
    T& operator&=(auto bits) { return m_Value &= bits; }

private:
    void Restart() override { m_Value = m_Start; }

    T m_Value;
    const T m_Start;
};

} // namespace engine
