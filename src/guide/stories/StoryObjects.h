#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Dict.h"

namespace engine {
class Animator;
class Template;
} // namespace engine

// What a story's script has placed, by the names that it gives. A new object takes the place of an old one.
class StoryObjects {
public:
    // None when it can't be had.
    static Task<Shared<Template>> Load(Text address);

    void Put(const Text& id, const Ref<SceneObject>& object);
    Ref<SceneObject> Find(const Text& id) const { return m_Objects.Get(id); }
    Ref<Animator> FindAnimator(const Text& id) const;
    Text NameOf(const Text& id) const; // of somebody who speaks
    void Remove(const Text& id);
    void Clear();

private:
    Dict<Text, Ref<SceneObject>> m_Objects = Dict<Text, Ref<SceneObject>>::Empty();
};
