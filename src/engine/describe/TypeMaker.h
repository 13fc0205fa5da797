#pragma once

// How TypeOf comes to know each type; included by TypeInfo.h.

namespace engine {

template <class K, class V>
bool DescribedAccess::Index(Dict<K, V>& dict, bool replace) {
    dict.m_Index.Clear();
    dict.m_Index.Reserve(dict.m_Entries.Count());
    for (const auto& entry : dict.m_Entries) {
        if (dict.Contains(entry.Key)) { // among the entries before it
            List<typename Dict<K, V>::Entry> entries = std::move(dict.m_Entries);
            dict = Dict<K, V>::Empty();
            if (!replace) return false;
            for (auto& each : entries) dict.Put(std::move(each.Key), std::move(each.Value));
            return true;
        }
        dict.m_Index.Append(KeyRule<K>::Hash(entry.Key));
    }
    return true;
}

template <class T>
bool DescribedAccess::Index(Set<T>& set, bool) {
    List<T> values = std::move(set.m_Values);
    set = Set<T>({});
    for (T& value : values) set.Add(std::move(value));
    return true;
}

namespace detail {

constexpr uint32_t JoinMarks(std::initializer_list<FieldMark> marks) {
    uint32_t joined = 0;
    for (const FieldMark mark : marks) joined |= mark;
    return joined;
}

template <class T>
std::shared_ptr<void> MakeRecord() {
    return std::make_shared<T>();
}
template <class T>
consteval RecordOps OpsFor() {
    RecordOps ops{nullptr, DescribedAccess::BeforeWrite<T>(), DescribedAccess::AfterRead<T>()};
    if constexpr (std::is_default_constructible_v<T>) ops.Make = MakeRecord<T>;
    return ops;
}
template <class T>
inline constexpr RecordOps OpsOfRecord = OpsFor<T>();

// Leads from a record to its parent, by the address that Get answers.
template <class T, class Parent>
inline constexpr HolderOps ParentOps{
    [](const void* record) -> void* {
        return static_cast<Parent*>(static_cast<T*>(const_cast<void*>(record)));
    }};
template <class T, class Parent>
inline constexpr TypeInfo BaseType{.Kind = TypeKind::Record,
                                   .Size = sizeof(Parent),
                                   .Record = &DescribedAccess::Info<Parent>(),
                                   .Holder = &ParentOps<T, Parent>};

template <class T>
consteval TypeKind NumberKind() {
    if constexpr (std::is_same_v<T, bool>) return TypeKind::Bool;
    else if constexpr (std::is_same_v<T, float>) return TypeKind::Float;
    else if constexpr (std::is_same_v<T, double>) return TypeKind::Double;
    else {
        const TypeKind kinds[2][4] = {{TypeKind::UInt8, TypeKind::UInt16, TypeKind::UInt32, TypeKind::UInt64},
                                      {TypeKind::Int8, TypeKind::Int16, TypeKind::Int32, TypeKind::Int64}};
        return kinds[std::is_signed_v<T>][sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 1 : sizeof(T) == 4 ? 2 : 3];
    }
}

template <class T>
    requires(std::is_arithmetic_v<T> || std::is_enum_v<T> || DescribedRecord<T>)
struct TypeMaker<T> {
    static consteval TypeInfo Make() {
        TypeInfo type{.Kind = TypeKind::Record, .Size = sizeof(T)};
        if constexpr (std::is_arithmetic_v<T>) {
            type.Kind = NumberKind<T>();
        } else if constexpr (std::is_enum_v<T>) {
            type.Kind = TypeKind::Enum;
            type.Element = &TypeOf<std::underlying_type_t<T>>;
            type.Enum = &EnumOf<T>;
        } else {
            type.Record = &DescriptionOf<T>();
        }
        return type;
    }
};

template <>
struct TypeMaker<Text> {
    static consteval TypeInfo Make() { return {.Kind = TypeKind::Text, .Size = sizeof(Text)}; }
};
template <>
struct TypeMaker<DateTime> {
    static consteval TypeInfo Make() { return {.Kind = TypeKind::DateTime, .Size = sizeof(DateTime)}; }
};
template <>
struct TypeMaker<Bytes> {
    static consteval TypeInfo Make() { return {.Kind = TypeKind::Bytes, .Size = sizeof(Bytes)}; }
};

template <class T>
struct TypeMaker<Nullable<T>> {
    static constexpr HolderOps Ops{
        [](const void* at) -> void* {
            auto& nullable = *static_cast<Nullable<T>*>(const_cast<void*>(at));
            return nullable.HasValue() ? &nullable.Value() : nullptr;
        },
        [](void* at) -> void* { return &(*static_cast<Nullable<T>*>(at) = Nullable<T>(T())).Value(); },
        [](void* at) { static_cast<Nullable<T>*>(at)->Reset(); }};
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::Nullable, .Size = sizeof(Nullable<T>), .Element = &TypeOf<T>, .Holder = &Ops};
    }
};

template <class T>
struct TypeMaker<Shared<T>> {
    static void Reset(void* at) { *static_cast<Shared<T>*>(at) = nullptr; }
    static void* Get(const void* at) { return static_cast<const Shared<T>*>(at)->Get(); }
    static void* MakeValue(void* at) {
        auto& shared = *static_cast<Shared<T>*>(at);
        if constexpr (DescribedRecord<T>) shared = std::static_pointer_cast<T>(DescriptionOf<T>().Make());
        else shared = New<T>();
        return shared.Get();
    }
    static constexpr HolderOps Holder{Get, MakeValue, Reset};

    static const std::type_info& Class() { return typeid(T); }
    static std::shared_ptr<void> GetAsset(const void* at) { return static_cast<const Shared<T>*>(at)->Pointer(); }
    static void SetAsset(void* at, std::shared_ptr<void> object) {
        *static_cast<Shared<T>*>(at) = std::static_pointer_cast<T>(std::move(object));
    }
    static constexpr AssetOps Asset{Class, GetAsset, SetAsset};

    static consteval TypeInfo Make() {
        TypeInfo type{.Kind = TypeKind::Shared, .Size = sizeof(Shared<T>)};
        if constexpr (requires { sizeof(TypeMaker<T>); }) {
            type.Element = &TypeOf<T>;
            type.Holder = &Holder;
        } else {
            type.Kind = TypeKind::Asset;
            type.Asset = &Asset;
        }
        return type;
    }
};

template <class T>
struct TypeMaker<Ref<T>> {
    static const std::type_info& Class() { return typeid(T); }
    static Object* Get(const void* at) { return dynamic_cast<Object*>(static_cast<const Ref<T>*>(at)->Get()); }
    static bool Set(void* at, Object* object) {
        T* target = dynamic_cast<T*>(object);
        if (object && !target) return false;
        *static_cast<Ref<T>*>(at) = target;
        return true;
    }
    static constexpr RefOps Ops{Class, Get, Set};
    static consteval TypeInfo Make() { return {.Kind = TypeKind::Ref, .Size = sizeof(Ref<T>), .Ref = &Ops}; }
};

template <class T>
    requires(!std::is_same_v<T, uint8_t>) // those are Bytes
struct TypeMaker<List<T>> {
    static RowOps::View Get(const void* at) {
        auto& list = *static_cast<List<T>*>(const_cast<void*>(at));
        return {list.Data(), static_cast<size_t>(list.Count()), !list.IsAbsent()};
    }
    static void Reset(void* at) { *static_cast<List<T>*>(at) = nullptr; }
    static void* Resize(void* at, size_t count) {
        auto& list = *static_cast<List<T>*>(at);
        list.Resize(count);
        return list.Data();
    }
    static constexpr RowOps Ops{sizeof(T), 0, Get, Reset, Resize, nullptr};
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::List, .Size = sizeof(List<T>), .Element = &TypeOf<T>, .Row = &Ops};
    }
};

// Sets and dictionaries are written to through the lists that hold their entries.
template <class Container, class Entry>
struct IndexedRow {
    static RowOps::View Get(const void* at) {
        return TypeMaker<List<Entry>>::Get(DescribedAccess::Entries(*static_cast<const Container*>(at)));
    }
    static void Reset(void* at) { *static_cast<Container*>(at) = nullptr; }
    static void* Resize(void* at, size_t count) {
        return TypeMaker<List<Entry>>::Resize(DescribedAccess::Entries(*static_cast<Container*>(at)), count);
    }
    static bool Index(void* at, bool replace) {
        return DescribedAccess::Index(*static_cast<Container*>(at), replace);
    }
};

template <class T>
struct TypeMaker<Set<T>> {
    using Row = IndexedRow<Set<T>, T>;
    static constexpr RowOps Ops{sizeof(T), 0, Row::Get, Row::Reset, Row::Resize, Row::Index};
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::Set, .Size = sizeof(Set<T>), .Element = &TypeOf<T>, .Row = &Ops};
    }
};

template <class K, class V>
struct TypeMaker<Dict<K, V>> {
    using Entry = typename Dict<K, V>::Entry;
    using Row = IndexedRow<Dict<K, V>, Entry>;
    static constexpr RowOps Ops{sizeof(Entry), offsetof(Entry, Value), Row::Get, Row::Reset, Row::Resize, Row::Index};
    static consteval TypeInfo Make() {
        return {.Kind = TypeKind::Dict,
                .Size = sizeof(Dict<K, V>),
                .Element = &TypeOf<V>,
                .Key = &TypeOf<K>,
                .Row = &Ops};
    }
};

} // namespace detail

} // namespace engine
