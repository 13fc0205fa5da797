/*
 * Builds the TypeInfo of a type at compile time. Specializations of TypeMaker match families of
 * types and fill just the members that the kind needs, leaving the others null or zero. Containers
 * and holders point to the TypeOf of what they hold, so a nested type becomes a chain of constants
 * to follow at run time. The function pointers take untyped addresses, which must point to the
 * very type they were made for.
 */
#pragma once

// Defines how TypeOf describes each type; included by TypeInfo.h. Lists, sets, dictionaries and shared objects need no
// code per type, since their layout doesn't depend on their elements.

namespace engine {
class Asset;
}

namespace engine::detail {

constexpr uint32_t JoinMarks(std::initializer_list<FieldMark> marks) {
    uint32_t joined = 0;
    for (const FieldMark mark : marks) joined |= mark;
    return joined;
}

template <class T>
consteval RecordOps OpsFor() {
    RecordOps ops{.Size = sizeof(T),
                  .BeforeWrite = DescribedAccess::BeforeWrite<T>(),
                  .AfterRead = DescribedAccess::AfterRead<T>()};
    // Construct and Destroy both stay null for a class that can't be made this way, such as an
    // abstract one.
    if constexpr (std::is_default_constructible_v<T> && std::is_destructible_v<T>) {
        ops.Construct = [](void* memory) { new (memory) T(); };
        ops.Destroy = [](void* record) { static_cast<T*>(record)->~T(); };
    }
    return ops;
}
template <class T>
inline constexpr RecordOps OpsOfRecord = OpsFor<T>();

// Stands for a parent in the list of a record. AddFields calls GetHeld on a dummy address to learn
// where the parent lies within T, so the cast must adjust the pointer, as it does for a second
// base class.
template <class T, class Parent>
inline constexpr TypeInfo BaseType{.Kind = TypeKind::Record,
                                   .Size = sizeof(Parent),
                                   .Record = &DescriptionOf<Parent>(),
                                   .GetHeld = [](const void* record) -> void* {
                                       return static_cast<Parent*>(static_cast<T*>(const_cast<void*>(record)));
                                   }};

template <class T>
consteval TypeKind NumberKind() {
    // These three must be ruled out first: the table looks only at sign and size, so it would take
    // float for Int32 and bool for UInt8.
    if constexpr (std::is_same_v<T, bool>) return TypeKind::Bool;
    if constexpr (std::is_same_v<T, float>) return TypeKind::Float;
    if constexpr (std::is_same_v<T, double>) return TypeKind::Double;
    const TypeKind kinds[2][4] = {{TypeKind::UInt8, TypeKind::UInt16, TypeKind::UInt32, TypeKind::UInt64},
                                  {TypeKind::Int8, TypeKind::Int16, TypeKind::Int32, TypeKind::Int64}};
    return kinds[std::is_signed_v<T>][sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 1 : sizeof(T) == 4 ? 2 : 3];
}

template <class T>
requires(std::is_arithmetic_v<T> || std::is_enum_v<T> || DescribedRecord<T>) struct TypeMaker<T> {
    // Only the address of a record's description is taken, so this stays a constant even if the
    // description is defined in another source file, as in Values.cpp.
    static consteval TypeInfo Make() {
        if constexpr (std::is_arithmetic_v<T>) return {.Kind = NumberKind<T>(), .Size = sizeof(T)};
        else if constexpr (std::is_enum_v<T>)
            return {.Kind = TypeKind::Enum,
                    .Size = sizeof(T),
                    .Element = &TypeOf<std::underlying_type_t<T>>,
                    .Enum = &EnumOf<T>};
        else return {.Kind = TypeKind::Record, .Size = sizeof(T), .Record = &DescriptionOf<T>()};
    }
};

template <>
struct TypeMaker<Text> {
    static consteval TypeInfo Make() { return {.Kind = TypeKind::Text, .Size = sizeof(Text)}; }
};
template <>
struct TypeMaker<JsonValue> {
    static consteval TypeInfo Make() { return {.Kind = TypeKind::Value, .Size = sizeof(JsonValue)}; }
};
template <>
struct TypeMaker<DateTime> {
    static consteval TypeInfo Make() { return {.Kind = TypeKind::DateTime, .Size = sizeof(DateTime)}; }
};

template <class T>
struct TypeMaker<Nullable<T>> {
    // Replaces a former value by a default one and returns its address inside the Nullable.
    static void* MakeValue(void* at) { return &(*static_cast<Nullable<T>*>(at) = Nullable<T>(T())).Value(); }
    static void* Get(const void* at) {
        auto& nullable = *static_cast<Nullable<T>*>(const_cast<void*>(at));
        return nullable.HasValue() ? &nullable.Value() : nullptr;
    }
    static void Reset(void* at) { static_cast<Nullable<T>*>(at)->Reset(); }
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::Nullable,
                .Size = sizeof(Nullable<T>),
                .Element = &TypeOf<T>,
                .GetHeld = Get,
                .MakeHeld = MakeValue,
                .ResetHeld = Reset};
    }
};

template <class T>
struct TypeMaker<Shared<T>> {
    static void* MakeValue(void* at) { return (*static_cast<Shared<T>*>(at) = New<T>()).Get(); }
    static void SetAsset(void* at, const Shared<Asset>& asset) {
        *static_cast<Shared<T>*>(at) = asset.template As<T>();
    }
    // The order of the cases matters. An Asset falls through to the third, even if it is
    // described. A described class needs no MakeHeld, since its RecordInfo can make one;
    // containers and plain values have no RecordInfo and bring their own. The sizeof test asks
    // whether T has a TypeMaker at all; a class without one is known by its typeid alone.
    static consteval TypeInfo Make() {
        if constexpr (DescribedRecord<T> && !std::is_base_of_v<Asset, T>)
            return {.Kind = TypeKind::Shared, .Size = sizeof(Shared<T>), .Element = &TypeOf<T>};
        else if constexpr (!std::is_base_of_v<Asset, T> && requires { sizeof(TypeMaker<T>); })
            return {.Kind = TypeKind::Shared, .Size = sizeof(Shared<T>), .Element = &TypeOf<T>, .MakeHeld = MakeValue};
        else if constexpr (std::is_base_of_v<Asset, T>)
            return {.Kind = TypeKind::Asset, .Size = sizeof(Shared<T>), .Class = &typeid(T), .SetAsset = SetAsset};
        else return {.Kind = TypeKind::Asset, .Size = sizeof(Shared<T>), .Class = &typeid(T)};
    }
};

template <class T>
struct TypeMaker<Ref<T>> {
    // T may be an interface that isn't derived from Object, hence the dynamic cast.
    static Object* Get(const void* at) { return dynamic_cast<Object*>(static_cast<const Ref<T>*>(at)->Get()); }
    static bool Set(void* at, Object* object) {
        T* target = dynamic_cast<T*>(object);
        // A null object passes and clears the reference; one of the wrong class leaves it as it
        // was.
        if (object && !target) return false;
        *static_cast<Ref<T>*>(at) = target;
        return true;
    }
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::Ref, .Size = sizeof(Ref<T>), .Class = &typeid(T), .GetRef = Get, .SetRef = Set};
    }
};

template <class T>
struct TypeMaker<List<T>> {
    static consteval TypeInfo Make() {
        // A list of bytes is a kind of its own, without Element or Stride, so code that walks over
        // lists must handle it apart.
        if constexpr (std::is_same_v<T, uint8_t>) return {.Kind = TypeKind::Bytes, .Size = sizeof(Bytes)};
        else return {.Kind = TypeKind::List, .Size = sizeof(List<T>), .Element = &TypeOf<T>, .Stride = sizeof(T)};
    }
};

// Makes the hash of KeyRule callable for a key whose type is known only at run time.
template <class K>
size_t HashKey(const void* key) {
    return KeyRule<K>::Hash(*static_cast<const K*>(key));
}

template <class T>
struct TypeMaker<Set<T>> {
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::Set,
                .Size = sizeof(Set<T>),
                .Element = &TypeOf<T>,
                .Stride = sizeof(T),
                .Hash = HashKey<T>};
    }
};

template <class K, class V>
struct TypeMaker<Dict<K, V>> {
    using Entry = typename Dict<K, V>::Entry;
    // The value of entry i lies at i * Stride + ValueOffset. The latter needs offsetof, since
    // padding may separate key and value.
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::Dict,
                .Size = sizeof(Dict<K, V>),
                .Element = &TypeOf<V>,
                .Key = &TypeOf<K>,
                .Stride = sizeof(Entry),
                .ValueOffset = offsetof(Entry, Value),
                .Hash = HashKey<K>};
    }
};

} // namespace engine::detail
