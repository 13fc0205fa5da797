#pragma once

#include "core/Prelude.h"
#include "engine/async/CancelToken.h"
#include "engine/async/Subscriptions.h"
#include "engine/objects/RectTransform.h"

namespace Types {

// Base of components with tasks and subscriptions of their own, which end with the component.
//     StartTask(GetCancellationToken("load"), Load());
//     m_Clock->OnTick().Subscribe(this, [this] { Refresh(); }).AddTo(RxDisposable());
class ComponentEx : public Component {
public:
    ~ComponentEx() override;

    Ref<Transform> CacheTransform() const { return GetTransform(); }
    Ref<RectTransform> CacheRectTransform() const { return GetSceneObject()->GetRect(); } // none for a plain transform
    Ref<SceneObject> CacheSceneObject() const { return GetSceneObject(); }
    Text GetHierachyName() const { return GetSceneObject()->Path(); }
    bool IsDestroyed() const { return !IsLive(); }

    Subscriptions& RxDisposable() { return m_RxDisposable; }

    struct KeyedToken {
        Text Key;
        CancelToken Token;
    };
    // Under the smallest number that is no key yet. All tokens of a destroyed component are cancelled.
    KeyedToken GetCancellationToken();
    // The one registered under the key, or a new one.
    CancelToken GetCancellationToken(const Text& key) { return GetCancellationToken(key, false, false); }
    // Always a new one; an old one under the key is dropped, and cancelled first if replace is true.
    CancelToken GetCancellationToken(const Text& key, bool replace) { return GetCancellationToken(key, true, replace); }
    CancelToken GetCancellationToken(const Text& key, bool force_replace, bool cancel_on_replace);
    void CancelAsync(const Text& key);

    // Numbers for tweens that their owners find again; none is Define::Common::TWEEN_ID_NONE.
    template <class Tween>
    static Tween SetIntTweenId(Tween tween) {
        tween.SetId(NewTweenId());
        return tween;
    }
    // Answers TWEEN_ID_NONE, for the field that held the id.
    static int RemoveTweenId(int id);

    // Components found from this object, into a row or by the paths of their objects:
    //     Dict<Text, List<Ref<Door>>> doors;  TryRegisterComponentsInChildren(doors);
    // With nothing to take from, the target becomes absent and the answer is false.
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
