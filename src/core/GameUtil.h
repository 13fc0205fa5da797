#pragma once

#include "core/DateTimeUtil.h"
#include "engine/async/Observable.h"
#include "engine/objects/Transform.h"

namespace Define::Common {
enum class DefineType : int32_t;
}

// Helpers for scene objects, screens, times and enumerations. Materials, textures and animations have their own
// headers.
namespace GameUtil {

// Creates an object at the parent's origin and on its layer, with a local scale of 1. It doesn't take over the parent's
// rotation.
Ref<SceneObject> CreateSceneObject(Text name, Ref<Transform> parent = {});
// Returns the object and all its descendants, depth first. Without includeInactive, an inactive object is left out
// together with its descendants.
List<Ref<SceneObject>> GetAllChildren(Ref<SceneObject> obj, bool includeInactive);
void GetChildren(Ref<SceneObject> obj, List<Ref<SceneObject>>& allChildren, bool includeInactive);
void DestroyAllChildren(Ref<SceneObject> obj);
// Returns the transforms of the object and its descendants, also inactive ones, that have a component of class T and
// this name. With isContains, the name only has to contain objName.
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
// True if the screen is more than twice as wide as it is high.
bool IsSpecialAspectLikeIPX();

// Returns the duration of this frame in thirtieths of a second.
float frameDeltaMul();

// Writes "(1,2.5,0)".
Text DetailLogStringVector(Vector3 _v3);
// Returns the type's name, which Define::Common::DefineTypeHelper::ConvertTypeString can read.
Text GetTypeString(Define::Common::DefineType arg);
// Returns a text such as "Last log-in: 3 days ago". There are texts for today and for 1, 2, 3, 5, 7, 15 and 30 days.
Text GenerateLoginTimeText(DateTime utc);
// These return the time left until the target, or 0 if it has passed. The hours may exceed 24.
DateTimeUtil::HMS GetRemainTimeHMS(int64_t target_timestamp);
DateTimeUtil::HMS GetRemainTimeHMS(DateTime target_time, bool from_local);
TimeSpan GetRemainTime(int64_t target_timestamp);
TimeSpan GetRemainTime(DateTime target_time, bool from_local);
// Returns a keyed hash in upper-case hexadecimal, which identifies a downloaded catalog. Empty without data.
Text GenerateHash(const Bytes& data);

void ClearArray_Int(List<int32_t>& _array, int32_t _val);
void ClearArray_Bool(List<bool>& _array, bool _val);
inline List<int32_t> CopyArray_Int(const List<int32_t>& _array) { return _array; }
inline List<bool> CopyArray_Bool(const List<bool>& _array) { return _array; }

// True if the enumeration has an enumerator of this name.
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
// Sends all enumerators at once to each subscriber, in ascending order of their values, compared as unsigned numbers.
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
