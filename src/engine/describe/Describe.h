#pragma once

#include "engine/describe/Operation.h"
#include "engine/describe/TypeInfo.h"
#include "engine/describe/Values.h"

// A record, component or data asset lists its fields once, beside the class. Saving, JSON, content, comparison and
// copying use that list:
//     struct Purchase { int32_t Id = 0; Text Name; DESCRIBED(Purchase); };        // Purchase.h
//     DESCRIBE(Purchase, FIELD(Id), FIELD_AS(Name, "name"));                      // Purchase.cpp
// The source must include the classes of the fields. Private and inherited members may be listed. A class may have
// methods BeforeWrite() and AfterRead(), which every codec calls.
#define DESCRIBED(Class)                     \
    friend struct ::engine::DescribedAccess; \
    using DescribedClass = Class;            \
    static const ::engine::RecordInfo s_Described

#define DESCRIBE(Class, ...)                                    \
    constinit const ::engine::RecordInfo Class::s_Described = { \
        .Name = #Class, .Ops = ::engine::detail::OpsOfRecord<DescribedClass>, .List = {__VA_ARGS__}}

// The stored key is the member's name, or with FIELD_AS another one. Options follow: FIELD(Cached, NotStored).
#define FIELD(Member, ...) FIELD_AS(Member, #Member, __VA_ARGS__)
#define FIELD_AS(Member, Key, ...)                                                                  \
    ::engine::Field {                                                                               \
        Key, &::engine::TypeOf<decltype(DescribedClass::Member)>, offsetof(DescribedClass, Member), \
            ::engine::detail::JoinMarks({__VA_ARGS__})                                              \
    }
// Inserts the parent's fields here.
#define BASE(Parent) \
    ::engine::Field { nullptr, &::engine::detail::BaseType<DescribedClass, Parent> }
// Stores the record as an array in the order of the list, without keys. JSON is written with keys, and read in both
// forms.
#define POSITIONAL \
    ::engine::Field { nullptr }

// Builds a unique name for a static that registers something, given __COUNTER__.
#define ENGINE_NAME(Start, Number) ENGINE_NAME_(Start, Number)
#define ENGINE_NAME_(Start, Number) Start##Number

namespace engine {

// A field that was found by its key, for code that is driven by data.
struct AnyField {
    const TypeInfo* Type = nullptr;
    void* Data = nullptr;

    explicit operator bool() const { return Data != nullptr; }
    // Returns the value, or null if the field has another type.
    template <class T>
    T* As() const {
        return Type == &TypeOf<T> ? static_cast<T*>(Data) : nullptr;
    }
};

AnyField GetField(const RecordInfo& info, void* record, std::string_view key);
template <class T>
AnyField GetField(T& record, std::string_view key) {
    return GetField(DescriptionOf<T>(), &record, key);
}

// Compares by value, including nested records. References and assets are compared by identity.
bool EqualFields(const TypeInfo& type, const void* a, const void* b);
template <class T>
bool EqualFields(const T& a, const T& b) {
    return EqualFields(TypeOf<T>, &a, &b);
}

// For AfterRead: throws if a mandatory field is null.
//     Required(SettingFlag, "SettingFlag");
template <class T>
void Required(const T& value, std::string_view key) {
    bool isAbsent;
    if constexpr (requires { value.IsAbsent(); }) isAbsent = value.IsAbsent();
    else isAbsent = !value;
    if (isAbsent) ThrowAbsent(key);
}

// Maps references to those of the copy.
class CopiedRefs {
public:
    virtual Object* CopyOf(Object* object) const = 0;

protected:
    ~CopiedRefs() = default;
};

// Copies all fields, including nested records and containers. Assets are shared. References point to the same object,
// unless "refs" maps them to another one.
void CopyFields(const TypeInfo& type, const void* from, void* to, const CopiedRefs* refs = nullptr);
template <class T>
void CopyFields(const T& from, T& to) {
    CopyFields(TypeOf<T>, &from, &to);
}

} // namespace engine
