#pragma once

#include "engine/values/List.h"
#include "engine/values/Nullable.h"
#include "engine/values/Text.h"

#include <atomic>

// Declares an enumeration whose names are known at run time, in a namespace or in a class:
//     ENUM(Direction, int32_t, Up = 0, Down, Left = 10);
// If a name is reserved in C++, append an underscore, which its text omits: NULL_ is "NULL". Values may be numbers
// and earlier names, combined by + - * << & | ~ and parentheses.
#define ENUM(Name, Type, ...)                                                               \
    enum class Name : Type { __VA_ARGS__ };                                                 \
    struct Name##_Names : ::engine::detail::EnumLink<Name, Name##_Names> {                  \
        static constexpr ::engine::EnumSource Source{#Name, ENGINE_ENUM_LIST(__VA_ARGS__)}; \
    }
#define ENGINE_ENUM_LIST(...) #__VA_ARGS__

namespace engine {

struct EnumSource {
    const char* Name;
    const char* List;
};

struct EnumEntry {
    Text Name;
    int64_t Value;
};

// The names and values of an enumeration, parsed from its declaration on first use.
class EnumInfo {
public:
    constexpr EnumInfo(EnumSource source, bool isSigned, int size)
        : m_Source(source), m_Signed(isSigned), m_Size(size) {}

    const char* Name() const { return m_Source.Name; }
    // In ascending order of the unsigned values; names with the same value keep their order.
    const List<EnumEntry>& Entries() const {
        const List<EnumEntry>* entries = m_Entries.load(std::memory_order_acquire);
        return entries ? *entries : Build();
    }
    // Returns the first name of the value, or its digits if it has no name.
    Text NameOf(int64_t value) const;
    // Returns the value of an exact name, or of a number that fits the type; otherwise null.
    Nullable<int64_t> Parse(std::string_view text) const;

private:
    const List<EnumEntry>& Build() const;

    EnumSource m_Source;
    bool m_Signed;
    int m_Size;
    mutable std::atomic<const List<EnumEntry>*> m_Entries = nullptr;
};

namespace detail {

// Finds the list of an enumeration, wherever it was declared.
template <class E>
struct EnumKey {
    friend constexpr EnumSource SourceOfEnum(EnumKey<E>);
};
template <class E, class Names>
struct EnumLink {
    friend constexpr EnumSource SourceOfEnum(EnumKey<E>) { return Names::Source; }
};

} // namespace detail

template <class E>
requires std::is_enum_v<E>
inline constinit const EnumInfo EnumOf{SourceOfEnum(detail::EnumKey<E>()), std::is_signed_v<std::underlying_type_t<E>>,
                                       sizeof(E)};

template <class E>
Text EnumName(E value) {
    return EnumOf<E>.NameOf(static_cast<int64_t>(value));
}

// Parses an exact name or a number. The number needn't have a name.
template <class E>
Nullable<E> ParseEnum(std::string_view text) {
    const Nullable<int64_t> value = EnumOf<E>.Parse(text);
    return value.HasValue() ? Nullable<E>(static_cast<E>(value.Value())) : nullptr;
}

// Returns the value of each name, in ascending order of the unsigned values.
template <class E>
List<E> EnumValues() {
    List<E> values = List<E>::Empty();
    for (const EnumEntry& entry : EnumOf<E>.Entries()) values.Add(static_cast<E>(entry.Value));
    return values;
}

} // namespace engine
