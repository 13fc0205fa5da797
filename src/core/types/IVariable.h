#pragma once

#include "core/types/TypeData.h"

namespace Types {

struct Variable;

// Named values of a template or a data asset, by which code finds them:
//     const Ref<RawImage> image = item->Get<RawImage>("BodyImage");
//     const float size = item->Get<float>("MinSize");
// Names are case-sensitive. If a name occurs twice, the first value is used.
class IVariable {
public:
    List<Text> Keys() const; // in the order of declaration
    int Count() const { return m_Content.Count(); }
    bool IsDefined(const Text& variable_name) const { return Find(variable_name) != nullptr; }
    // Returns a value; see TypeData::Get. Returns 0, null or an empty value if there is no such name.
    template <class T>
    auto Get(const Text& variable_name) const {
        const TypeData* data = Find(variable_name);
        return data ? data->Get<T>() : decltype(data->Get<T>())();
    }
    // Returns false if there is no such value. Values of 0 and false count as present.
    template <class T, class Result>
    bool TryGet(const Text& variable_name, Result& result) const {
        result = Get<T>(variable_name);
        if constexpr (std::is_polymorphic_v<T>) {
            return static_cast<bool>(result);
        } else {
            const TypeData* data = Find(variable_name);
            return data && data->Value().template As<T>();
        }
    }
    // Returns Int if there is no such name.
    Define::Common::DefineType GetTypeName(const Text& variable_name) const;

    // These return all values except objects and assets: as a record, as MessagePack (compressed if zip is set), or as
    // JSON.
    Variable ToData() const;
    Bytes ToBinary(bool zip) const;
    Text ToJson() const;
    // These replace all values.
    void FromData(const Variable& value);
    void FromBinary(const Bytes& bin, bool unzip);
    void FromJson(const Text& json);

protected:
    const TypeData* Find(const Text& variable_name) const;

    List<TypeData> m_Content = List<TypeData>::Empty();
};

} // namespace Types
