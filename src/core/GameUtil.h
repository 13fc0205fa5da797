#pragma once

#include "core/DateTimeUtil.h"
#include "engine/async/Observable.h"
#include "engine/objects/Transform.h"

namespace Define::Common {
enum class DefineType : int32_t;
}

// Helpers for scene objects, screens, times and enumerations. Those for materials, textures and animations have headers
// of their own.
namespace GameUtil {

// At the parent's origin and on its layer, with its own scale of 1. It does not turn with the parent.
Ref<SceneObject> CreateSceneObject(Text name, Ref<Transform> parent = {});
// The object itself, then all below it, depth first. Without the inactive ones all below those is left out too.
List<Ref<SceneObject>> GetAllChildren(Ref<SceneObject> obj, bool includeInactive);
void GetChildren(Ref<SceneObject> obj, List<Ref<SceneObject>>& allChildren, bool includeInactive);
void DestroyAllChildren(Ref<SceneObject> obj);
// Where there are components of the class on objects with that name, or with that part in it; inactive ones too.
template <class T>
List<Ref<Transform>> FindChildren(Ref<Transform> obj, const Text& objName, bool isContains) {
    List<Ref<Transform>> found = List<Ref<Transform>>::Empty();
    for (const Ref<T>& component : obj->GetSceneObject()->template GetComponents<T>(Search::Below, true)) {
        const Text& name = component->Name();
        if (isContains ? name.Contains(objName) : name == objName) found.Add(component->GetTransform());
    }
    return found;
}
template <class T>
Ref<Transform> FindChild(Ref<Transform> obj, const Text& objName, bool isContains) {
    const List<Ref<Transform>> found = FindChildren<T>(obj, objName, isContains);
    return found.IsEmpty() ? Ref<Transform>() : found.First();
}

inline constexpr float IPX_SAFEAREA_PADDING_LEFT = 50, IPX_SAFEAREA_PADDING_RIGHT = 50,
                       IPX_SAFEAREA_PADDING_BOTTOM = 20;
constexpr float DeviceFitScale() { return 1; }
constexpr bool IsiPhoneX() { return false; }
constexpr float GetiPhoneXSafeAreaFitScale() { return 1; }
// More than twice as wide as it is high.
bool IsSpecialAspectLikeIPX();

// This frame's time, measured in thirtieths of a second.
float frameDeltaMul();

// "(1,2.5,0)"
Text DetailLogStringVector(Vector3 _v3);
// What Define::Common::DefineTypeHelper::ConvertTypeString reads.
Text GetTypeString(Define::Common::DefineType arg);
// "Last log-in: 3 days ago"; it knows today and 1, 2, 3, 5, 7, 15 and 30 days.
Text GenerateLoginTimeText(DateTime utc);
// What is left until then; nothing for the past. Hours go on past 24.
DateTimeUtil::HMS GetRemainTimeHMS(int64_t target_timestamp);
DateTimeUtil::HMS GetRemainTimeHMS(DateTime target_time, bool from_local);
TimeSpan GetRemainTime(int64_t target_timestamp);
TimeSpan GetRemainTime(DateTime target_time, bool from_local);
// A keyed digest in capital letters, by which a downloaded catalog is known; empty without data.
Text GenerateHash(const Bytes& data);

void ClearArray_Int(List<int32_t>& _array, int32_t _val);
void ClearArray_Bool(List<bool>& _array, bool _val);
inline List<int32_t> CopyArray_Int(const List<int32_t>& _array) { return _array; }
inline List<bool> CopyArray_Bool(const List<bool>& _array) { return _array; }

// The values of an enumeration, ascending by the unsigned number.
template <class T>
bool ContainsKey(const Text& key) {
    return EnumOf<T>.Entries().Find([&](const EnumEntry& entry) { return entry.Name == key; });
}
template <class T>
int EnumHasCount() {
    return EnumOf<T>.Entries().Count();
}
template <class T>
struct EnumItem {
    T Value;
    Text Name;
    int Index;
};
// All of them at once, for each subscriber.
template <class T>
Observable<EnumItem<T>> ForEachEnum() {
    return Observable<EnumItem<T>>::From([](Subscriber<EnumItem<T>> to) {
        int index = 0;
        for (const EnumEntry& entry : EnumOf<T>.Entries()) to.Next({static_cast<T>(entry.Value), entry.Name, index++});
        to.Complete();
    });
}
template <class T>
Observable<T> ForEachEnumType() {
    return ForEachEnum<T>().Map([](const EnumItem<T>& item) { return item.Value; });
}
template <class T>
Observable<Text> ForEachEnumName() {
    return ForEachEnum<T>().Map([](const EnumItem<T>& item) { return item.Name; });
}
template <class T>
Observable<int> ForEachEnumIndex() {
    return ForEachEnum<T>().Map([](const EnumItem<T>& item) { return item.Index; });
}

} // namespace GameUtil
