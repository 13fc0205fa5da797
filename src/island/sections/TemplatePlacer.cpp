/*
 * Loads a template and puts a copy of it below the parent, unless a newer wish has overtaken it
 * during the load.
 */
#include "island/sections/TemplatePlacer.h"

#include "assets/ResManager.h"
#include "engine/async/Reply.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"

// Takes the wish by value, so its number and the shared counter survive the wait.
Task<Ref<SceneObject>> TemplatePlacer::Wish::Make(Wish wish, Text address, Ref<Transform> parent) {
    if (address.IsEmpty()) co_return nullptr;
    const Reply<Shared<Template>> loaded;
    // Both failure callbacks answer with an empty template, so the wait below ends in those cases
    // too.
    ResManager::Instance()->AddressableLoadAsset<Template>(address, loaded, ResManager::CachePriority::Scene,
                                                           loaded.Tells<Types::WebRequestException>({}),
                                                           loaded.Tells<>({}));
    const Shared<Template> made = co_await loaded.Get();
    // If wish 1 is still loading when Begin hands out 2, the counter no longer matches and wish 1
    // gives null.
    co_return made&& parent&& wish.IsCurrent() ? Instantiate(made->Root(), parent) : nullptr;
}
