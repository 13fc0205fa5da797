/*
 * Loads templates for scripts and owns the objects that are registered under a script's names.
 * Put, Remove and Clear destroy the objects that they drop, so a reference obtained from Find must
 * not be relied on after one of them. The lookups give null or an empty text for an unknown name.
 */
#include "guide/stories/StoryObjects.h"

#include "assets/ResManager.h"
#include "engine/anim/Animator.h"
#include "engine/async/Reply.h"
#include "engine/objects/Template.h"
#include "guide/stories/Story3DCharacterBase.h"

// Turns the callbacks of the resource manager into a value to await. Both failure callbacks answer
// with an empty reference, so that the awaiting coroutine goes on after a failure, too.
Task<Shared<Template>> StoryObjects::Load(Text address) {
    const Reply<Shared<Template>> loaded;
    ResManager::Instance()->AddressableLoadAsset<Template>(address, loaded, ResManager::CachePriority::StoryScript,
                                                           loaded.Tells<Types::WebRequestException>({}),
                                                           loaded.Tells<>({}));
    co_return co_await loaded.Get();
}

// The object has to be a new one: putting the object that is already stored under this id would
// destroy it and then store it again.
void StoryObjects::Put(const Text& id, const Ref<SceneObject>& object) {
    Remove(id);
    m_Objects.Put(id, object);
}

// Searches the children, too, since the animator may be deeper in the template.
Ref<Animator> StoryObjects::FindAnimator(const Text& id) const {
    const Ref<SceneObject> object = Find(id);
    return object ? object->GetComponent<Animator>(Search::Below) : nullptr;
}

// Gives an empty text if the id is unknown or if no character component lies on the object or
// below it.
Text StoryObjects::NameOf(const Text& id) const {
    const Ref<SceneObject> object = Find(id);
    const auto character = object ? object->GetComponent<Story3DCharacterBase>(Search::Below) : nullptr;
    return character ? character->GetDisplayName() : Text("");
}

void StoryObjects::Remove(const Text& id) {
    if (const Ref<SceneObject> object = Find(id)) Destroy(object);
    // The entry goes even if its reference is empty, so no dead name stays behind.
    m_Objects.Remove(id);
}

void StoryObjects::Clear() {
    for (const auto& [id, object] : m_Objects)
        if (object) Destroy(object);
    m_Objects.Clear();
}
