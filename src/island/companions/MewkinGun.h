#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}

// A troop of cats that helps while a place of the island changes: it appears, crosses the place while it works, and
// vanishes.
//     co_await MewkinGun::Work({.Template = "SweepingTroop", .PosStart = {-3, 0, 0}, .PosEnd = {3, 0, 0}}, place);
class MewkinGun : public Component {
public:
    ENUM(EnumType, int32_t, TYPE1, TYPE2, TYPE3); // which cats come

    // How a troop works at a place. All animations but AnimationName may be empty.
    struct MewkinGunData {
        EnumType Type = EnumType::TYPE1;
        Text Template = "";
        Vector3 PosStart, PosEnd; // relative to the place
        Text StartAnimationName = "", AnimationName = "island_normal_run", EndAnimationName = "";
        float Timer = 5;
        bool IsUseSe = true;
        DESCRIBED(MewkinGunData);
    };

    // Ends at once if there is no such troop.
    static Task<> Work(MewkinGunData order, Ref<Transform> place);

private:
    struct Data {
        EnumType Type = EnumType::TYPE1;
        List<Ref<Animator>> MewkinList = List<Ref<Animator>>::Empty();
        DESCRIBED(Data);
    };

    Task<> Play(MewkinGunData order);
    Task<> Act(Text state) const; // lets all cats play a state to its end
    void Puff() const;

    List<Data> DataList = List<Data>::Empty();
    List<Ref<Animator>> AnimationList = List<Ref<Animator>>::Empty(); // the cats that have come
    DESCRIBED(MewkinGun);
};
