#pragma once

#include "core/types/TypeData.h"

namespace Types {

struct Variable;

// Named values of a template or a data asset, so that code finds the parts by name:
//     const Ref<RawImage> image = item->Get<RawImage>("BodyImage");
//     const float size = item->Get<float>("MinSize");
// Names are exact; of two equal ones the first counts.
class IVariable {
public:
    List<Text> Keys() const; // in the order of their declaration
    int Count() const { return m_Content.Count(); }
    bool IsDefined(const Text& variable_name) const { return Find(variable_name) != nullptr; }
    // See TypeData. Unknown names give 0, empty or none.
    template <class T>
    auto Get(const Text& variable_name) const {
        const TypeData* data = Find(variable_name);
        return data ? data->Get<T>() : decltype(data->Get<T>())();
    }
    // Whether there is such a value; 0 and false are values too.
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
    // Int for an unknown name.
    Define::Common::DefineType GetTypeName(const Text& variable_name) const;

    // Everything in its stored form, as MessagePack, compressed if asked, or as JSON. Objects and assets are left out.
    Variable ToData() const;
    Bytes ToBinary(bool zip) const;
    Text ToJson() const;
    // In place of all that was there.
    void FromData(const Variable& value);
    void FromBinary(const Bytes& bin, bool unzip);
    void FromJson(const Text& json);

protected:
    const TypeData* Find(const Text& variable_name) const;

    List<TypeData> m_Content = List<TypeData>::Empty();
};

} // namespace Types
