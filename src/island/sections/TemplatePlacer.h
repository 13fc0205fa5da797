#pragma once

#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

// Puts a copy of a template into the scene, for somebody who has one such thing at a time. Whatever arrives after
// something else was wanted is dropped:
//     const Ref<SceneObject> house = co_await m_Placer.Make("BuildingSite", place);
//     if (!house) co_return;
class TemplatePlacer {
public:
    // None where the template is missing, the parent has gone, or something else was wanted meanwhile.
    Task<Ref<SceneObject>> Make(Text address, Ref<Transform> parent) { return Make(m_Round, address, parent); }
    void Cancel() { ++*m_Round; }

private:
    using Round = std::shared_ptr<int32_t>; // the placer may go first
    static Task<Ref<SceneObject>> Make(Round round, Text address, Ref<Transform> parent);

    Round m_Round = std::make_shared<int32_t>(0);
};
