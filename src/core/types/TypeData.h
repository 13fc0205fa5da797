#pragma once

#include "core/define/Common.h"
#include "engine/assets/Asset.h"
#include "engine/describe/Describe.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Bounds.h"
#include "engine/values/Color.h"
#include "engine/values/Curve.h"
#include "engine/values/Rect.h"
#include "engine/values/Vector4.h"

namespace Types {

// A named value that content declares. Only the member for its type is used.
struct TypeData {
    Text m_Name;
    Define::Common::DefineType m_Type = Define::Common::DefineType::Int;
    // One member for each DefineType, in the same order.
    int32_t m_Int = 0;
    float m_Float = 0;
    bool m_Bool = false;
    Text m_String;
    Vector2 m_Vector2;
    Vector3 m_Vector3;
    Vector4 m_Vector4;
    Rect m_Rect;
    Bounds m_Bounds;
    Color m_Color;
    Curve m_Curve;
    Shared<Asset> m_Object;
    Ref<SceneObject> m_SceneObjectData;
    Ref<Component> m_Component;
    Shared<Asset> m_DataAsset;

    // Returns the value. If it has another type, returns 0, null or an empty value.
    //     Get<float>(), Get<Text>(), Get<SceneObject>(), Get<Sprite>()
    //     Get<Image>()    the first image on the object of the component that is stored
    template <class T>
    auto Get() const;
    // Sets the value and its type.
    template <class T>
    void Set(const T& value) {
        if constexpr (std::is_convertible_v<T, Shared<Asset>>) Put<Shared<Asset>>(value);
        else if constexpr (std::is_convertible_v<T, Ref<SceneObject>>) Put<Ref<SceneObject>>(value);
        else if constexpr (std::is_convertible_v<T, Ref<Component>>) Put<Ref<Component>>(value);
        else Put<T>(value);
    }

    // Returns the member for the value's type. Empty if the type is unknown.
    AnyField Value() const;

    DESCRIBED(TypeData);

private:
    void SetKindFor(const TypeInfo& type);
    template <class T>
    void Put(const T& value) {
        SetKindFor(TypeOf<T>);
        *Value().template As<T>() = value;
    }
};

template <class T>
auto TypeData::Get() const {
    const AnyField field = Value();
    if constexpr (!std::is_polymorphic_v<T>) {
        const T* value = field.As<T>();
        return value ? *value : T();
    } else if constexpr (std::is_base_of_v<Asset, T>) {
        const Shared<Asset>* asset = field.As<Shared<Asset>>();
        return asset ? asset->template As<T>() : Shared<T>();
    } else if constexpr (std::is_same_v<T, SceneObject>) {
        const Ref<SceneObject>* object = field.As<Ref<SceneObject>>();
        return object ? *object : Ref<SceneObject>();
    } else {
        const Ref<Component>* component = field.As<Ref<Component>>();
        return component && *component ? (*component)->GetSceneObject()->template GetComponent<T>() : Ref<T>();
    }
}

} // namespace Types
