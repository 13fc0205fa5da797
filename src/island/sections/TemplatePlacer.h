#pragma once

#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"

// Creates copies of templates in the scene, for an owner that has one such thing at a time. If another one is requested
// meanwhile, the older one is dropped:
//     const Ref<SceneObject> house = co_await m_Placer.Make("BuildingSite", place);
//     if (!house) co_return;
//
// Several templates that belong together are one wish:
//     const TemplatePlacer::Wish wish = m_Placer.Begin();
//     for (const Text& lamp : Lamps) co_await wish.Make(lamp, place);
class TemplatePlacer {
public:
    class Wish {
    public:
        bool IsCurrent() const { return m_Mine == *m_Last; }
        // Returns null if the template is missing, the parent is gone, or something else was requested meanwhile.
        Task<Ref<SceneObject>> Make(Text address, Ref<Transform> parent) const { return Make(*this, address, parent); }

    private:
        friend class TemplatePlacer;
        explicit Wish(std::shared_ptr<int32_t> last) : m_Last(std::move(last)), m_Mine(++*m_Last) {}
        static Task<Ref<SceneObject>> Make(Wish wish, Text address, Ref<Transform> parent);

        std::shared_ptr<int32_t> m_Last; // shared, since the placer may be destroyed first
        int32_t m_Mine;
    };

    Wish Begin() { return Wish(m_Last); }
    Task<Ref<SceneObject>> Make(Text address, Ref<Transform> parent) { return Begin().Make(address, parent); }
    void Cancel() { ++*m_Last; }

private:
    std::shared_ptr<int32_t> m_Last = std::make_shared<int32_t>(0);
};
