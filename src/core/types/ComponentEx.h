#pragma once

#include "core/Prelude.h"
#include "engine/async/CancelToken.h"
#include "engine/async/Subscriptions.h"
#include "engine/objects/RectTransform.h"

namespace Types {

// Base of components that own tasks and subscriptions, which end when the component is destroyed.
//     StartTask(GetCancellationToken("load"), Load());
//     m_Clock->OnTick().Subscribe(this, [this] { Refresh(); }).AddTo(RxDisposable());
class ComponentEx : public Component {
public:
    ~ComponentEx() override;

    Ref<Transform> CacheTransform() const { return GetTransform(); }
    Ref<RectTransform> CacheRectTransform() const { return GetSceneObject()->GetRect(); } // null for a plain transform
    Ref<SceneObject> CacheSceneObject() const { return GetSceneObject(); }
    Text GetHierachyName() const { return GetSceneObject()->Path(); }
    bool IsDestroyed() const { return !IsLive(); }

    Subscriptions& RxDisposable() { return m_RxDisposable; }

    struct KeyedToken {
        Text Key;
        CancelToken Token;
    };
    // Creates a token under the smallest unused number. A destroyed component returns only cancelled tokens.
    KeyedToken GetCancellationToken();
    // Returns the token of this key, or creates it.
    CancelToken GetCancellationToken(const Text& key) { return GetCancellationToken(key, false, false); }
    // Creates a new token for this key. With replace, the old token is cancelled, otherwise only forgotten.
    CancelToken GetCancellationToken(const Text& key, bool replace) { return GetCancellationToken(key, true, replace); }
    CancelToken GetCancellationToken(const Text& key, bool force_replace, bool cancel_on_replace);
    void CancelAsync(const Text& key);

    // Gives the tween a unique id, by which its owner can find it again. Define::Common::TWEEN_ID_NONE means none.
    template <class Tween>
    static Tween SetIntTweenId(Tween tween) {
        tween.SetId(NewTweenId());
        return tween;
    }
    // Releases the id, and returns TWEEN_ID_NONE for the field that held it.
    static int RemoveTweenId(int id);

    // These find components from this object on, and put them into a list, or into a dictionary by the path of their
    // object:
    //     Dict<Text, List<Ref<Door>>> doors;  TryRegisterComponentsInChildren(doors);
    // If there are none, the functions for a single component set the target to null and return false. The others leave
    // it empty and return true.
    template <class T>
    static bool TryRegisterComponent(List<Ref<T>>& list, const List<Ref<T>>& data) {
        list = data;
        return !data.IsAbsent();
    }
    template <class T>
    static bool TryRegisterComponent(Dict<Text, List<Ref<T>>>& dict, const List<Ref<T>>& data) {
        dict = nullptr;
        if (data.IsAbsent()) return false;
        dict = Dict<Text, List<Ref<T>>>::Empty();
        for (const Ref<T>& component : data) {
            List<Ref<T>>& same = dict.GetOrAdd(component->GetSceneObject()->Path());
            if (!same.Contains(component)) same.Add(component);
        }
        return true;
    }
    template <class To>
    bool TryRegisterComponent(To& to) const {
        return TryRegisterComponent(to, First(Found(to, Search::Here, true)));
    }
    template <class To>
    bool TryRegisterComponentInChildren(To& to, bool include_inactive = true) const {
        return TryRegisterComponent(to, First(Found(to, Search::Below, include_inactive)));
    }
    template <class To>
    bool TryRegisterComponentInParent(To& to) const {
        return TryRegisterComponent(to, First(Found(to, Search::Above, true)));
    }
    template <class To>
    bool TryRegisterComponents(To& to) const {
        return TryRegisterComponent(to, Found(to, Search::Here, true));
    }
    template <class To>
    bool TryRegisterComponentsInChildren(To& to, bool include_inactive = true) const {
        return TryRegisterComponent(to, Found(to, Search::Below, include_inactive));
    }
    template <class To>
    bool TryRegisterComponentsInParent(To& to, bool include_inactive = true) const {
        return TryRegisterComponent(to, Found(to, Search::Above, include_inactive));
    }

private:
    template <class T>
    List<Ref<T>> Found(const List<Ref<T>>&, Search where, bool inactive) const {
        return GetSceneObject()->template GetComponents<T>(where, inactive);
    }
    template <class T>
    List<Ref<T>> Found(const Dict<Text, List<Ref<T>>>&, Search where, bool inactive) const {
        return GetSceneObject()->template GetComponents<T>(where, inactive);
    }
    template <class T>
    static List<Ref<T>> First(const List<Ref<T>>& found) {
        return found.IsEmpty() ? List<Ref<T>>() : List<Ref<T>>{found[0]};
    }
    static int NewTweenId();

    Dict<Text, CancelSource> m_CancelList;
    Subscriptions m_RxDisposable;
};

} // namespace Types
