#pragma once

#include "engine/describe/Enum.h"
#include "engine/describe/JsonValue.h"
#include "engine/objects/Ref.h"
#include "engine/values/DateTime.h"
#include "engine/values/Dict.h"
#include "engine/values/List.h"
#include "engine/values/Nullable.h"
#include "engine/values/Set.h"
#include "engine/values/Shared.h"
#include "engine/values/Text.h"

#include <cstddef>
#include <initializer_list>
#include <span>
#include <typeinfo>

namespace engine {

class Asset;
struct OperationValue;
struct RecordInfo;
struct RecordPlan;

enum class TypeKind : uint8_t {
    Bool,
    Int8,
    Int16,
    Int32,
    Int64,
    UInt8,
    UInt16,
    UInt32,
    UInt64,
    Float,
    Double,
    Enum,
    Text,
    DateTime,
    Bytes,
    Record, // stored in place, never null
    Shared, // a described class, a container or a plain value with its own memory; may be null
    Nullable,
    List,
    Set,
    Dict,
    Value,     // a JsonValue
    Ref,       // a scene object, a component or an interface of one
    Asset,     // a shared asset, or another object of a class without a description
    Operation, // a method; records list these apart from their fields
};

// The type of a field, for code that walks over records. Each type has exactly one TypeInfo, so their addresses can be
// compared.
struct TypeInfo {
    TypeKind Kind;
    uint32_t Size;
    // The type of the value in a Shared, Nullable, List or Set, of the values of a Dict, or of the numbers of an Enum.
    const TypeInfo* Element = nullptr;
    const TypeInfo* Key = nullptr; // the key type of a Dict
    const RecordInfo* Record = nullptr;
    const EnumInfo* Enum = nullptr;
    const std::type_info* Class = nullptr; // the class that a Ref or Asset points to

    // The other members are for AnyValue.h.
    uint32_t Stride = 0;      // from one entry of a List, Set or Dict to the next
    uint32_t ValueOffset = 0; // the offset of the value in an entry of a Dict
    size_t (*Hash)(const void* key) = nullptr;
    void* (*GetHeld)(const void* holder) = nullptr;
    void* (*MakeHeld)(void* holder) = nullptr;
    void (*ResetHeld)(void* holder) = nullptr;
    Object* (*GetRef)(const void* ref) = nullptr;
    bool (*SetRef)(void* ref, Object* object) = nullptr;
    void (*SetAsset)(void* shared, const Shared<Asset>& asset) = nullptr; // null for other classes
    void (*Call)(void* object, const OperationValue& value) = nullptr;
};

enum FieldMark : uint32_t {
    NotStored = 1, // not saved and not in JSON, but copied and compared
    NotInJson = 2,
};

struct Field {
    const char* Key = nullptr;
    const TypeInfo* Type = nullptr;
    uint32_t Offset = 0;
    uint32_t Marks = 0;

    void* In(void* record) const { return static_cast<char*>(record) + Offset; }
    const void* In(const void* record) const { return static_cast<const char*>(record) + Offset; }
};

struct RecordOps {
    uint32_t Size;
    void (*Construct)(void* memory); // null for a class without a default constructor
    void (*Destroy)(void* record);
    void (*BeforeWrite)(void* record);
    void (*AfterRead)(void* record);
};

// The description of a class, defined by DESCRIBE.
struct RecordInfo {
    const char* Name;
    const RecordOps& Ops;
    std::initializer_list<Field> List; // in the order of the source
    mutable std::atomic<const RecordPlan*> Plan = nullptr;

    // Throws if the class has no default constructor.
    void Construct(void* memory) const;
    std::shared_ptr<void> Make() const;
    bool IsPositional() const;
    // All fields including those of the parents, in the order in which they are stored.
    std::span<const Field> Fields() const;
    const Field* Find(std::string_view key) const;
    bool HasOperation(std::string_view operation) const;
    // Calls the operation with this name; those of the class come before its parents'. Returns false if there is none.
    bool Call(void* object, std::string_view operation, const OperationValue& value) const;
};

// Replaces the description for classes that have none.
template <class T>
struct ValueDescription {};

// Gives descriptions access to private members.
struct DescribedAccess {
    template <class T>
    static constexpr bool Has = requires {
        requires std::is_same_v<typename T::DescribedClass, T>;
    };
    template <class T>
    static constexpr const RecordInfo& Info() {
        if constexpr (Has<T>) return T::s_Described;
        else return ValueDescription<T>::s_Described;
    }

    template <class T>
    static constexpr auto BeforeWrite() {
        void (*call)(void*) = nullptr;
        if constexpr (requires(T & record) { record.BeforeWrite(); })
            call = [](void* record) { static_cast<T*>(record)->BeforeWrite(); };
        return call;
    }
    template <class T>
    static constexpr auto AfterRead() {
        void (*call)(void*) = nullptr;
        if constexpr (requires(T & record) { record.AfterRead(); })
            call = [](void* record) { static_cast<T*>(record)->AfterRead(); };
        return call;
    }
};

template <class T>
concept DescribedRecord = DescribedAccess::Has<T> || requires {
    ValueDescription<T>::s_Described;
};

namespace detail {
template <class T>
struct TypeMaker;
}
template <class T>
inline constexpr TypeInfo TypeOf = detail::TypeMaker<T>::Make();

template <DescribedRecord T>
constexpr const RecordInfo& DescriptionOf() {
    return DescribedAccess::Info<T>();
}

} // namespace engine

#include "engine/describe/TypeMaker.h"
