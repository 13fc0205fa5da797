#pragma once

#include "engine/values/Error.h"

#include <concepts>
#include <cstddef>
#include <optional>

namespace engine {

// A value that may be null. Reading null throws.
template <class T>
class Nullable {
public:
    using Element = T;

    Nullable() = default;
    // A template, so that the number 0 isn't taken for null.
    template <std::same_as<std::nullptr_t> None>
    Nullable(None) {}
    Nullable(T value) : m_Value(std::move(value)) {}

    bool HasValue() const { return m_Value.has_value(); }
    T& Value() {
        if (!m_Value) ThrowAbsent("a nullable value");
        return *m_Value;
    }
    const T& Value() const { return const_cast<Nullable&>(*this).Value(); }
    T ValueOr(T otherwise) const { return m_Value.value_or(std::move(otherwise)); }
    void Reset() { m_Value.reset(); }

    friend bool operator==(const Nullable&, const Nullable&) = default;

private:
    std::optional<T> m_Value;
};

} // namespace engine
