#pragma once

#include "engine/async/Closure.h"
#include "engine/tween/Motion.h"
#include "engine/tween/Tween.h"

namespace engine {

namespace detail {

// Changes a value through a getter, which returns the start value, and a setter. T is float, double, int32_t, int64_t,
// Vector2, Vector3, Vector4 or Color.
template <class T>
class ValueMotion : public Motion {
public:
    ValueMotion(T end, Closure get, Closure set) : m_End(end), m_Get(std::move(get)), m_Set(std::move(set)) {}

    void Begin(bool relative) override;
    void Apply(float share, int rounds) override;
    float Length(bool relative) override;

protected:
    T Read() {
        T value{};
        m_Get.Call<T*>(&value);
        return value;
    }

    T m_Start{};
    T m_End;
    Closure m_Get;
    Closure m_Set;
};

template <auto Get, class Object>
Closure GetterOf(Object* object) {
    using Value = std::decay_t<std::invoke_result_t<decltype(Get), Object*>>;
    return Closure::For<Value*>([object](Value* to) { *to = (object->*Get)(); });
}
template <auto Set, class Value, class Object>
Closure SetterOf(Object* object) {
    return Closure::For<Value>([object](const Value& value) { (object->*Set)(value); });
}

} // namespace detail

// Creates a tween that starts at the value returned by "get" when it first moves.
//     TweenTo(this, 1.0f, 0.5f, [this] { return m_Bar->Fill(); }, [this](float fill) { m_Bar->SetFill(fill); });
template <class T, class Get, class Set>
Tween TweenTo(const Owner& target, T end, float seconds, Get get, Set set) {
    using Value = std::decay_t<std::invoke_result_t<Get&>>;
    auto read = detail::Closure::For<Value*>([get = std::move(get)](Value* to) { *to = get(); });
    auto write = detail::Closure::For<Value>(std::move(set));
    return Tween(target, std::make_unique<detail::ValueMotion<Value>>(end, std::move(read), std::move(write)), seconds);
}

// Creates a tween of a property from its current value, or of one component of it:
//     TweenProperty<&Image::GetColor, &Image::SetColor, &Color::a>(image, 0.5f, seconds)
template <auto Get, auto Set, auto Part = nullptr, class Object, class Value>
Tween TweenProperty(Ref<Object> target, Value end, float seconds) {
    Object* const object = &*target;
    if constexpr (Part == nullptr) {
        auto motion = std::make_unique<detail::ValueMotion<Value>>(end, detail::GetterOf<Get>(object),
                                                                   detail::SetterOf<Set, Value>(object));
        return Tween(target, std::move(motion), seconds);
    } else {
        const auto set = [object](const Value& value) {
            auto whole = (object->*Get)();
            whole.*Part = value;
            (object->*Set)(whole);
        };
        return TweenTo(
            target, end, seconds, [object] { return (object->*Get)().*Part; }, set);
    }
}

// Creates a tween between two given values. Name the type, because 0 and 1 are integers:
//     TweenValue<float>(this, 0, 1, 0.5f, [this](float share) { Place(share); });
template <class T, class Set>
Tween TweenValue(const Owner& target, std::type_identity_t<T> start, std::type_identity_t<T> end, float seconds,
                 Set set) {
    return TweenTo(
        target, end, seconds, [start] { return start; }, std::move(set));
}

} // namespace engine
