/*
 * Takes components from waking to freeing and calls their handlers on the way. Sync and Refresh
 * work out whether a component is on and enter it into the rows that Update, LateUpdate and Drawn
 * walk. Destroy marks its target and queues it; DestructionPoint runs the last handlers and frees
 * the memory. DestroyNow runs those handlers at once but leaves the freeing to DestructionPoint.
 * Handlers can call back into this code, so flags are set before a handler runs and conditions are
 * checked again after it.
 */
#include "engine/objects/Lifecycle.h"

#include "engine/async/Strands.h"
#include "engine/draw/Drawable.h"
#include "engine/files/Log.h"
#include "engine/frame/Time.h"
#include "engine/objects/Scene.h"
#include "engine/objects/Transform.h"

namespace engine {

namespace {

bool ComesBefore(const Component* a, const Component* b) {
    const int orderA = a->Class().UpdateOrder, orderB = b->Class().UpdateOrder;
    // The id settles equal orders, so the result doesn't depend on when a component joined the
    // row.
    return orderA != orderB ? orderA < orderB : a->Id() < b->Id();
}

// Components with the same per-frame handler, in order. New ones are inserted by the next Merge. Removed ones leave a
// gap until then. Inactive components aren't in any row.
class UpdateRow {
public:
    explicit UpdateRow(int Component::*place) : m_Place(place) {}

    void Add(Component& component) {
        if (component.*m_Place != -1) return;
        // The component stores its own place, so Remove needn't search. -1 means in no row, 0 and
        // up is an index in m_Row, and -2 and down is one in m_Joining: the third to join gets -4,
        // and -2 - -4 gives 2 again.
        component.*m_Place = -2 - static_cast<int>(m_Joining.size());
        m_Joining.push_back(&component);
    }
    void Remove(Component& component) {
        const int place = std::exchange(component.*m_Place, -1);
        if (place >= 0) {
            // Only leaves a gap, because erasing would shift the others under a running Walk and
            // make their stored places wrong.
            m_Row[place] = nullptr;
            m_HasGaps = true;
        } else if (place <= -2) {
            m_Joining[-2 - place] = nullptr;
        }
    }
    void Merge() {
        if (m_Joining.empty() && !m_HasGaps) return;
        // Erasing keeps the order, so the old row and the sorted newcomers are two sorted halves,
        // as inplace_merge requires.
        std::erase(m_Row, nullptr);
        std::erase(m_Joining, nullptr);
        std::sort(m_Joining.begin(), m_Joining.end(), ComesBefore);
        const auto middle = static_cast<std::ptrdiff_t>(m_Row.size());
        m_Row.insert(m_Row.end(), m_Joining.begin(), m_Joining.end());
        std::inplace_merge(m_Row.begin(), m_Row.begin() + middle, m_Row.end(), ComesBefore);
        // Erasing and merging have moved components, so all places are written anew.
        for (size_t i = 0; i < m_Row.size(); ++i) m_Row[i]->*m_Place = static_cast<int>(i);
        m_Joining.clear();
        m_HasGaps = false;
    }
    // Empties the row before calling the components, since each is due only once.
    template <class Call>
    void Drain(Call call) {
        Merge();
        for (size_t i = 0; i < m_Row.size(); ++i) {
            Component* component = m_Row[i];
            if (!component) continue;
            // Comes before the call, because the call may enter the component into another row
            // that uses the same place field.
            Remove(*component);
            call(*component);
        }
    }
    template <class Call>
    void Walk(Call call) {
        Merge();
        // Components added during the walk wait in m_Joining, so the row doesn't grow. Those
        // removed are null, and those marked for destruction may still be in it.
        for (size_t i = 0; i < m_Row.size(); ++i)
            if (Component* component = m_Row[i]; component && component->IsLive()) call(*component);
    }
    // Includes gaps and leaves out newcomers until the next Merge.
    int Count() const { return static_cast<int>(m_Row.size()); }

private:
    int Component::*m_Place;
    std::vector<Component*> m_Row;
    std::vector<Component*> m_Joining;
    bool m_HasGaps = false;
};

} // namespace

struct Lifecycle::Rows {
    // A component is in Starting until its first frame, and then in Updates and Late, if it has these handlers.
    UpdateRow Starting{&Component::m_UpdateIndex};
    // Can share its place field with Starting, since a component is in one of the two at most.
    UpdateRow Updates{&Component::m_UpdateIndex};
    UpdateRow Late{&Component::m_LateIndex};
    UpdateRow Drawn{&Component::m_DrawIndex};

    // m_Started tells which row the shared place belongs to; the wrong one would clear another
    // component's entry. A row that the component isn't in finds -1 and does nothing.
    void Remove(Component& component) {
        (component.m_Started ? Updates : Starting).Remove(component);
        Late.Remove(component);
        Drawn.Remove(component);
    }

    struct Delayed {
        Ref<Object> Target;
        double Due;
        Clock By;
    };
    std::vector<Delayed> Delays;
    // Already marked, but their last handlers are still to be called.
    std::vector<Object*> Leaving;
    std::vector<Object*> Ended; // their handlers have been called; freed at the destruction point
    bool Quitting = false;
};

Lifecycle::Rows& Lifecycle::State() {
    static Rows rows;
    return rows;
}

// Must be called while an exception is being handled, since it describes the current one.
void Lifecycle::ReportError(const Component& component, const char* handler) {
    Log::Counted(Log::Level::Error, (component.m_Host->Path() + ", " + component.Class().Name + "::" + handler + ": " +
                                     DescribeError(std::current_exception()))
                                        .View());
}

// Wakes the component if it is due, then compares what it should be with m_On and acts only on a
// difference, so repeated calls do no harm.
void Lifecycle::Sync(Component& component) {
    const SceneObject& host = *component.m_Host;
    const auto isOn = [&] { return component.m_Enabled && host.m_ActiveInHierarchy && component.IsLive(); };
    if (!component.m_Woken) {
        if (!host.m_ActiveInHierarchy || !component.IsLive() || State().Quitting) return;
        // Set first, so that a Sync from within OnAwake doesn't wake the component again.
        component.m_Woken = true;
        Guard(component, "OnAwake", [&] { component.OnAwake(); });
    }
    // Worked out only after OnAwake, which may have disabled or destroyed the component. If a
    // nested call has already switched it, nothing is left to do here.
    const bool on = isOn();
    if (on == component.m_On) return;
    component.m_On = on;
    if (component.Class().Roles) host.m_Transform->TreeChanged();
    Rows& rows = State();
    const uint16_t handlers = component.Class().Handlers;
    if (on) {
        if (!component.m_Started) {
            // A class with none of these handlers never enters Starting, and its m_Started stays
            // false.
            if (handlers & (HandlesStart | HandlesUpdate | HandlesLateUpdate)) rows.Starting.Add(component);
        } else {
            if (handlers & HandlesUpdate) rows.Updates.Add(component);
            if (handlers & HandlesLateUpdate) rows.Late.Add(component);
        }
        if (handlers & HandlesDraw) rows.Drawn.Add(component);
        // Called after the rows are filled. If OnEnable disables the component, the nested Sync
        // can take it out again.
        Guard(component, "OnEnable", [&] { component.OnEnable(); });
    } else {
        rows.Remove(component);
        Guard(component, "OnDisable", [&] { component.OnDisable(); });
    }
}

void Lifecycle::Refresh(SceneObject& object) {
    const Transform* parent = object.m_Transform->m_Parent;
    // A root counts as active only in a scene that isn't dormant, and not at all without a scene.
    const bool above = parent ? parent->m_Host->m_ActiveInHierarchy : object.m_Scene && !object.m_Scene->IsDormant();
    const bool active = object.m_Active && above;
    // Ends the recursion where nothing changes: below a child that is switched off itself, the
    // parent makes no difference.
    if (active == object.m_ActiveInHierarchy) return;
    object.m_ActiveInHierarchy = active;
    if (!active) ++object.m_TimesDeactivated;
    // Handlers may add components or switch the object again. In that case the inner call has already done the rest.
    for (size_t i = 0; i < object.m_Components.size(); ++i) Sync(*object.m_Components[i]);
    if (object.m_ActiveInHierarchy != active) return;
    // A handler may destroy a child whose turn is still to come, so each is checked first.
    for (const Ref<Transform>& child : object.m_Transform->Children())
        if (child) Refresh(*child->m_Host);
    // A handler in the children may have activated the object again. Otherwise its routines are
    // told only now, after OnDisable has run in the whole tree.
    if (object.m_ActiveInHierarchy) return;
    Strands::ObjectDeactivated(object);
    if (s_WhenDeactivated) s_WhenDeactivated(object);
}

void Lifecycle::Update() {
    Rows& rows = State();
    rows.Starting.Drain([&](Component& component) {
        // Set before the component joins Updates, so that Rows::Remove looks in the right row. The
        // walk below merges it in, so its first OnUpdate follows in the same frame.
        component.m_Started = true;
        const uint16_t handlers = component.Class().Handlers;
        if (handlers & HandlesUpdate) rows.Updates.Add(component);
        if (handlers & HandlesLateUpdate) rows.Late.Add(component);
        if (handlers & HandlesStart && component.IsLive()) Guard(component, "OnStart", [&] { component.OnStart(); });
    });
    auto handOut = s_HandOutPointers;
    rows.Updates.Walk([&](Component& component) {
        // Hands out the pointers once, between the components up to PointerOrder and those above
        // it. The exchange empties the local copy, so the call after the walk is only made if no
        // component was above.
        if (handOut && component.Class().UpdateOrder > PointerOrder) std::exchange(handOut, nullptr)();
        // OnStart may have destroyed the component.
        if (component.IsLive() && component.IsOn()) Guard(component, "OnUpdate", [&] { component.OnUpdate(); });
    });
    if (handOut) handOut();
}

void Lifecycle::LateUpdate() {
    State().Late.Walk(
        [](Component& component) { Guard(component, "OnLateUpdate", [&] { component.OnLateUpdate(); }); });
}

namespace {

// Calls the handler of all components that have it, in update order, unless they were destroyed meanwhile.
template <class Call>
void Broadcast(uint16_t handler, Call call) {
    // Works on a list of references taken beforehand, so handlers may create and destroy
    // components freely. The filter asks whether a component has woken, not whether it is on.
    List<Ref<Component>> hearers = Scenes::FindAll<Component>();
    hearers.RemoveIf(
        [&](const Ref<Component>& hearer) { return !(hearer->Class().Handlers & handler) || !hearer->HasWoken(); });
    hearers.Sort([](const Ref<Component>& a, const Ref<Component>& b) { return ComesBefore(a.Get(), b.Get()); });
    for (const Ref<Component>& hearer : hearers)
        if (hearer) call(*hearer);
}

} // namespace

void Lifecycle::Pause(bool paused) {
    Broadcast(HandlesPause, [&](Component& hearer) { Guard(hearer, "OnPause", [&] { hearer.OnPause(paused); }); });
}
void Lifecycle::Focus(bool focused) {
    Broadcast(HandlesFocus, [&](Component& hearer) { Guard(hearer, "OnFocus", [&] { hearer.OnFocus(focused); }); });
}
void Lifecycle::Quit() {
    // Set before the handlers, so that Sync doesn't wake what OnQuit creates.
    State().Quitting = true;
    Broadcast(HandlesQuit, [&](Component& hearer) { Guard(hearer, "OnQuit", [&] { hearer.OnQuit(); }); });
}
int Lifecycle::UpdatedCount() { return State().Updates.Count(); }

std::vector<Drawable*> Lifecycle::Drawn() {
    std::vector<Drawable*> drawn;
    drawn.reserve(State().Drawn.Count());
    // The cast holds because only classes derived from Drawable have HandlesDraw and enter this
    // row. The pointers are good until the next DestructionPoint.
    State().Drawn.Walk([&](Component& component) { drawn.push_back(static_cast<Drawable*>(&component)); });
    return drawn;
}

void Lifecycle::WillDraw(SceneObject& object) {
    for (size_t i = 0; i < object.m_Components.size(); ++i) {
        Component& component = *object.m_Components[i];
        if (component.m_On && component.Class().Handlers & HandlesWillDraw)
            Guard(component, "OnWillDraw", [&] { component.OnWillDraw(); });
    }
}

// Only marks and calls no handlers. Children that left earlier were marked at that time.
void Lifecycle::MarkTree(SceneObject& object) {
    object.MarkLeaving();
    for (Component* component : object.m_Components) component->MarkLeaving();
    for (Transform* child : object.m_Transform->m_Children) MarkTree(*child->m_Host);
}

// Leave, End and DestructionPoint treat whatever isn't a scene object as a component without
// checking, and rely on this test.
void Lifecycle::RefuseLasting(Object& target) {
    if (auto* transform = dynamic_cast<Transform*>(&target))
        ThrowError(ErrorKind::Argument, ("a transform ends only with its object: " + transform->m_Host->Path()).View());
    if (!dynamic_cast<SceneObject*>(&target) && !dynamic_cast<Component*>(&target))
        ThrowError(ErrorKind::Argument, "only scene objects and components are destroyed");
}

void Lifecycle::Leave(Object& target) {
    RefuseLasting(target);
    if (auto* object = dynamic_cast<SceneObject*>(&target)) {
        object->m_Transform->Leave();
        MarkTree(*object);
    } else {
        auto& component = static_cast<Component&>(target);
        component.MarkLeaving();
        component.m_Host->m_Transform->TreeChanged();
    }
}

// Goes over copies of the child lists, because handlers may move children. The leaving children
// are read only after the others have ended, so those destroyed meanwhile are included. A second
// visit does nothing, thanks to m_On and m_Ended.
void Lifecycle::EndTree(SceneObject& object, bool disabling) {
    for (size_t i = 0; i < object.m_Components.size(); ++i) EndComponent(*object.m_Components[i], disabling);
    const std::vector<Transform*> children = object.m_Transform->m_Children;
    for (Transform* child : children) EndTree(*child->m_Host, disabling);
    const std::vector<Transform*> leaving = object.m_Transform->m_LeavingChildren;
    for (Transform* child : leaving) EndTree(*child->m_Host, disabling);
}

void Lifecycle::EndComponent(Component& component, bool disabling) {
    if (disabling) {
        if (component.m_On) {
            component.m_On = false;
            State().Remove(component);
            Guard(component, "OnDisable", [&] { component.OnDisable(); });
        }
    } else if (!component.m_Ended) {
        component.m_Ended = true;
        // A component that never woke gets no OnDestroy, but its routines and tasks are still told
        // that it ended.
        if (component.m_Woken) Guard(component, "OnDestroy", [&] { component.OnDestroy(); });
        Strands::OwnerEnded(component);
    }
}

void Lifecycle::End(Object& target) {
    // Two passes over the tree, so every OnDisable comes before the first OnDestroy.
    for (const bool disabling : {true, false}) {
        if (auto* object = dynamic_cast<SceneObject*>(&target)) EndTree(*object, disabling);
        else EndComponent(static_cast<Component&>(target), disabling);
    }
    State().Ended.push_back(&target);
}

// Ends the coroutines of these objects, so that the destructors of their locals can still use the objects.
void Lifecycle::EndMethods(const std::vector<Object*>& ended) {
    std::vector<uint32_t> ids;
    // Receives itself as a parameter, since a lambda can't name itself to recurse.
    const auto add = [&](const auto& self, const Object& target) -> void {
        ids.push_back(target.Id());
        const auto* object = dynamic_cast<const SceneObject*>(&target);
        if (!object) return;
        for (const Component* component : object->m_Components) ids.push_back(component->Id());
        for (const auto* children : {&object->m_Transform->m_Children, &object->m_Transform->m_LeavingChildren})
            for (const Transform* child : *children) self(self, *child->m_Host);
    };
    for (const Object* target : ended) add(add, *target);
    if (!ids.empty()) Strands::ObjectsEnd(ids);
}

void Lifecycle::DestructionPoint() {
    Rows& rows = State();
    for (size_t i = 0; i < rows.Delays.size(); ++i) {
        const auto [target, due, by] = rows.Delays[i];
        // A target that is already gone isn't held back: Destroy ignores it and its entry is
        // dropped.
        if (target && due > (by == Clock::Game ? Time::Seconds() : Time::UnscaledSeconds())) continue;
        Destroy(target);
        // Steps back so that the loop's ++i lands on the entry that moved up: erasing 2 leaves i
        // at 1, then 2 again. At 0, the unsigned index wraps around and back.
        rows.Delays.erase(rows.Delays.begin() + static_cast<std::ptrdiff_t>(i--));
    }
    // Handlers may destroy more objects.
    for (size_t i = 0; i < rows.Leaving.size(); ++i) End(*rows.Leaving[i]);
    rows.Leaving.clear();
    // Waits until the last handler has run, but comes before anything is freed.
    EndMethods(rows.Ended);

    // Objects that were destroyed first may be parts of those destroyed later, so parts are freed before the whole.
    const std::vector<Object*> ended = std::exchange(rows.Ended, {});
    std::vector<SceneObject*> objects;
    for (Object* target : ended) {
        if (auto* object = dynamic_cast<SceneObject*>(target)) {
            objects.push_back(object);
            continue;
        }
        auto* component = static_cast<Component*>(target);
        // Takes the component off its host's list, which would otherwise keep a pointer to freed
        // memory.
        std::erase(component->m_Host->m_Components, component);
        delete component;
    }
    // Unlinks all of them before the first is freed, because one may be the parent of another.
    for (SceneObject* object : objects) object->m_Transform->Detach();
    for (SceneObject* object : objects) delete object;
    Scenes::FreeRemoved();
}

void Lifecycle::Reset() {
    Rows& rows = State();
    rows.Delays.clear();
    // Keeps Sync from waking new objects, which could otherwise create more without end.
    rows.Quitting = true;
    // Handlers may create objects, which aren't woken any more.
    while (Scenes::RemoveAll()) DestructionPoint();
    rows.Quitting = false;
}

// Makes references see the whole tree as gone at once, while its memory stays until
// DestructionPoint.
void Lifecycle::MarkGoneTree(Object& target) {
    auto* object = dynamic_cast<SceneObject*>(&target);
    if (!object) return target.MarkGone();
    for (const auto* children : {&object->m_Transform->m_Children, &object->m_Transform->m_LeavingChildren})
        for (Transform* child : *children) MarkGoneTree(*child->m_Host);
    for (Component* component : object->m_Components) component->MarkGone();
    object->MarkGone();
}

void Destroy(Ref<Object> target) {
    if (!target) return;
    Object& object = *target;
    Lifecycle::Leave(object);
    Lifecycle::State().Leaving.push_back(&object);
}

void Destroy(Ref<Object> target, float delay, Clock clock) {
    if (!target) return;
    // Checked here already, so that the error reaches the caller and not a later DestructionPoint.
    Lifecycle::RefuseLasting(*target);
    const double now = clock == Clock::Game ? Time::Seconds() : Time::UnscaledSeconds();
    // At 12 seconds with a delay of 2.5, the target goes at the first DestructionPoint from 14.5
    // on, measured by the chosen clock.
    Lifecycle::State().Delays.push_back({target, now + delay, clock});
}

void DestroyNow(Ref<Object> target) {
    if (!target) return;
    Object& object = *target;
    Lifecycle::Leave(object);
    Lifecycle::End(object);
    Lifecycle::EndMethods({&object});
    // Comes last, so that the handlers and coroutines above can still use the object.
    Lifecycle::MarkGoneTree(object);
}

} // namespace engine
