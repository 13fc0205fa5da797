/*
 * Keeps the list of scenes, creates the standard ones when they are first asked for, and moves and
 * finds objects in them. A removed scene passes from Loaded to Removed, where its memory stays
 * valid until FreeRemoved. Dormant scenes are in the same list but are skipped by the searches and
 * can't become active.
 */
#include "engine/objects/Scene.h"

#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

namespace engine {

namespace {

struct LoadedScenes {
    std::vector<std::unique_ptr<Scene>> Loaded;
    std::vector<std::unique_ptr<Scene>> Removed; // kept until their objects have been destroyed
    // These don't own their scenes. They become null when the scene is removed, and the next
    // request then picks or creates another.
    Ref<Scene> Active, Surviving, Templates;
};

LoadedScenes& State() {
    static LoadedScenes scenes;
    return scenes;
}

Ref<Scene> Make(Text name, bool dormant = false) {
    return State().Loaded.emplace_back(std::make_unique<Scene>(std::move(name), dormant)).get();
}

} // namespace

// Returns a separate list, so that a caller such as Remove can destroy the roots while going
// through it.
List<Ref<SceneObject>> Scene::Roots() const {
    List<Ref<SceneObject>> roots = List<Ref<SceneObject>>::Empty();
    for (Transform* root : m_Roots) roots.Add(root->GetSceneObject());
    return roots;
}

Ref<Scene> Scenes::Create(Text name) { return Make(std::move(name)); }

Ref<Scene> Scenes::Active() {
    Ref<Scene>& active = State().Active;
    if (!active) {
        // Surviving may create a scene during this loop, which is harmless because Loaded returns
        // a list of its own. The surviving scene is never chosen here; if there is no other,
        // "Main" is created.
        for (const Ref<Scene>& scene : Loaded()) {
            if (scene != Surviving()) return active = scene;
        }
        active = Make("Main");
    }
    return active;
}

void Scenes::SetActive(Ref<Scene> scene) {
    if (!scene || scene->IsDormant()) ThrowError(ErrorKind::Argument, "only a loaded scene can be active");
    State().Active = scene;
}

Ref<Scene> Scenes::Surviving() {
    Ref<Scene>& surviving = State().Surviving;
    if (!surviving) surviving = Make("Surviving");
    return surviving;
}

Ref<Scene> Scenes::Templates() {
    Ref<Scene>& templates = State().Templates;
    if (!templates) templates = Make("Templates", true);
    return templates;
}

List<Ref<Scene>> Scenes::Loaded() {
    List<Ref<Scene>> loaded = List<Ref<Scene>>::Empty();
    for (const auto& scene : State().Loaded)
        if (!scene->IsDormant()) loaded.Add(scene.get());
    return loaded;
}

void Scenes::Remove(Ref<Scene> scene) {
    if (!scene) return;
    for (const Ref<SceneObject>& root : scene->Roots()) Destroy(root);
    // References to the scene are null from here on, but Id still works, so the search below
    // compares ids.
    scene->MarkLeaving();
    auto& loaded = State().Loaded;
    const auto at =
        std::find_if(loaded.begin(), loaded.end(), [&](const auto& one) { return one->Id() == scene.Id(); });
    State().Removed.push_back(std::move(*at));
    loaded.erase(at);
}

void Scenes::FreeRemoved() { State().Removed.clear(); }

void Scenes::Survive(Ref<SceneObject> root) { Move(root, Surviving()); }

// Ignores a null root, but throws for a null scene or an object that has a parent. Refresh comes
// after the new link, so that handlers which have become due run with the object in its new scene.
void Scenes::Move(Ref<SceneObject> root, Ref<Scene> scene) {
    if (!root) return;
    if (!scene) ThrowAbsent("the scene that an object moves to");
    if (root->GetTransform()->Parent())
        ThrowError(ErrorKind::Argument, (root->Path() + " is no root and can't change its scene").View());
    Transform& place = *root->m_Transform;
    place.Unlink();
    place.Link(nullptr, scene.Get());
    Lifecycle::Refresh(*root);
}

// Returns the first match, depth first, in the order in which the scenes were created. Inactive
// objects are skipped with everything below them. For "Menu/Close", a root "Menu" matches and its
// children are searched for "Close"; if that fails, the search goes on with the next root.
Ref<SceneObject> Scenes::Find(std::string_view path) {
    const size_t slash = path.find('/');
    // A single name is searched everywhere; a path starts at a root.
    const auto find = [&](auto& self, Transform* place, std::string_view rest) -> SceneObject* {
        SceneObject* object = place->m_Host;
        if (!object->m_ActiveInHierarchy) return nullptr;
        const size_t cut = rest.find('/');
        if (object->m_Name == rest.substr(0, cut)) {
            if (cut == std::string_view::npos) return object;
            for (Transform* child : place->m_Children)
                if (SceneObject* found = self(self, child, rest.substr(cut + 1))) return found;
        }
        // This tests the whole path, not the rest, so the last part of a path must be a direct
        // child and isn't searched further down.
        if (slash == std::string_view::npos)
            for (Transform* child : place->m_Children)
                if (SceneObject* found = self(self, child, rest)) return found;
        return nullptr;
    };
    for (const auto& scene : State().Loaded) {
        if (scene->IsDormant()) continue;
        for (Transform* root : scene->m_Roots)
            if (SceneObject* found = find(find, root, path)) return found;
    }
    return {};
}

// Unlike Find, this includes components on inactive objects. Those whose destruction was requested
// are left out. The cast returns null for a component that doesn't match.
std::vector<void*> Scenes::FindAll(void* (*cast)(Component*)) {
    std::vector<std::pair<uint32_t, void*>> matches;
    const auto walk = [&](auto& self, Transform* place) -> void {
        for (Component* component : place->m_Host->m_Components) {
            if (!component->IsLive()) continue;
            if (void* match = cast(component)) matches.push_back({component->Id(), match});
        }
        for (Transform* child : place->m_Children) self(self, child);
    };
    for (const auto& scene : State().Loaded) {
        if (scene->IsDormant()) continue;
        for (Transform* root : scene->m_Roots) walk(walk, root);
    }
    // Ids increase with each created object, so this puts the oldest component first, wherever it
    // is in the hierarchy.
    std::sort(matches.begin(), matches.end());
    std::vector<void*> found;
    for (const auto& [id, match] : matches) found.push_back(match);
    return found;
}

// Removes the surviving and template scenes too, and returns whether there were any scenes. The
// list is checked again after each removal, so a scene added meanwhile is also removed. Their
// memory is left to FreeRemoved.
bool Scenes::RemoveAll() {
    if (State().Loaded.empty()) return false;
    while (!State().Loaded.empty()) Remove(State().Loaded.back().get());
    return true;
}

} // namespace engine
