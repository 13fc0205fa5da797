/*
 * Init shows or hides the section's objects by the island's progress. Later, UniquePerform looks a
 * step's number up in a table and creates or removes the objects of the matching types.
 */
#include "island/sections/IslandSection0010Controller.h"

#include "engine/objects/SceneObject.h"

COMPONENT(IslandSection0010Controller, BASE(IslandSectionBaseController), FIELD(UniqueProgressList));
DESCRIBE(IslandSection0010Controller::UniqueProgressInfo0010, BASE(UniqueProgressObjectInfo), FIELD(ObjectType));

using Type = IslandSection0010Controller::UniqueProgressType;
using Show = IslandSection0010Controller::UniquePerformType;

// Most of these objects are gone as soon as their last step has been made.
bool IslandSection0010Controller::UniqueProgressInfo0010::IsThere() {
    // If an object's progress exists and its end has been reached, an Umbrella is gone but a
    // BigKine is still there.
    return IsExistProgress() && (ObjectType == Type::BigKine || !HasReachedEnd());
}

void IslandSection0010Controller::Init() {
    IslandSectionBaseController::Init();
    for (const Shared<UniqueProgressInfo0010>& info : UniqueProgressList) {
        const bool isThere = info->IsThere();
        const Ref<SceneObject> object = info->UniqueObject();
        // Objects marked as out of version keep whatever state they have, neither revealed nor
        // hidden here.
        if (!object || info->mIsOutVersion) continue;
        if (isThere) info->Reveal();
        else object->SetActive(false);
    }
}

Task<> IslandSection0010Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*ipc*/) {
    // Each row ties a step to the type it creates or removes, and Other names a second type for
    // the same step. UsuDestroy, for example, removes every Kine and every Usu in the list.
    static constexpr struct {
        Show Of;
        bool IsCreate;
        Type What, Other = Type::None;
    } shows[] = {{Show::ParasolCreate, true, Type::Umbrella},
                 {Show::ParasolDestroy, false, Type::Umbrella},
                 {Show::BenchCreate, true, Type::Bench},
                 {Show::BenchDestroy, false, Type::Bench},
                 {Show::BigKineCreate, true, Type::BigKine},
                 {Show::BigKineDestroy, false, Type::BigKine},
                 {Show::KineCreate, true, Type::Kine},
                 {Show::UsuCreate, true, Type::Usu},
                 {Show::UsuDestroy, false, Type::Kine, Type::Usu},
                 {Show::UsuKineDestroy, false, Type::Kine, Type::Usu}};
    List<Task<>> all = List<Task<>>::Empty();
    for (const auto& show : shows)
        for (const Shared<UniqueProgressInfo0010>& info : UniqueProgressList)
            if (static_cast<int32_t>(show.Of) == param &&
                (info->ObjectType == show.What || info->ObjectType == show.Other))
                all.Add(show.IsCreate ? info->CreateCommonEvent(false) : info->CleanCommonEvent(false));
    // The tasks are gathered first and awaited together, so the step ends when the last of them
    // does. A number without a row gathers none.
    co_await All(this, all);
}
