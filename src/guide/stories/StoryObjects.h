#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Dict.h"

namespace engine {
class Animator;
class Template;
} // namespace engine

// The objects that a story's script has created, by the names in the script. A new object replaces the one with the
// same name.
class StoryObjects {
public:
    // Returns null if the template can't be loaded.
    static Task<Shared<Template>> Load(Text address);

    void Put(const Text& id, const Ref<SceneObject>& object);
    Ref<SceneObject> Find(const Text& id) const { return m_Objects.Get(id); }
    Ref<Animator> FindAnimator(const Text& id) const;
    Text NameOf(const Text& id) const; // the name of a speaking character
    void Remove(const Text& id);
    void Clear();

private:
    Dict<Text, Ref<SceneObject>> m_Objects = Dict<Text, Ref<SceneObject>>::Empty();
};
