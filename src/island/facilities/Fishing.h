#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

class MewkinBaseController;

// How cats fish somewhere, and what bites there. The steps are awaited one after the other, by a visitor's stay or by
// the commands of a story:
//     co_await Fishing::FishingStart(m_Fishing, cat);
class Fishing {
public:
    using Self = Shared<Fishing>;
    using Cat = Ref<MewkinBaseController>;
    static constexpr int32_t Fishingrod = 140029;
    ENUM(Catch, int32_t, Small, Normal, Big);

    struct Kind {
        Ref<SceneObject> Fish; // of which a copy is caught
        Vector3 Offset;        // where the cat holds it
        Text Have = "fishing_fished", HaveLoop = "fishing_fished_loop";
        DESCRIBED(Kind);
    };

    Catch Draw() const; // as likely as the rates say; the rest are normal fish
    static Routine FishingStart(Self how, Cat who);
    static Routine FishingHit(Self how, Cat who);
    // It holds its catch for a while; in a story until this is put away.
    static Routine FishingEnd(Self how, Cat who, Catch what, bool IsStoryDemo);
    void FishAndRodDelete(const Cat& who);
    static Routine All(Self how, Cat who, float secondsToBite = 0);

    float JunkRate = 0.3f, BigFishRate = 0.3f;

private:
    void Do(const Cat& who, const Text& state, const Text& rodState) const;
    static Routine DoAll(Self how, Cat who, Text state, Text rodState); // to its end
    Ref<SceneObject> Hook(const Cat& who, const Kind& kind) const;
    void Throw(const Cat& who, const Ref<SceneObject>& fish, const Kind& kind) const;
    const Kind& Of(Catch what) const;

    Kind SmallFish, NormalFish, BigFish;
    float MewkinCrossFadeTime = 0.1f, FishingWaitTime = 2;
    float FishingHeight = 2, FishingCurve = 0.5f, FishingTime = 0.8f; // of the arc in which it flies
    float Water = -3.2f;                                              // the height of the surface
    Text FishingStartAnimName = "fishing_casting", FishingWaitAnimName = "fishing_idle",
         NormalFishingAnimName = "fishing_action_loop", FishinghitAnimName = "fishing_hit";
    Ref<SceneObject> FishResist; // of a story
    DESCRIBED(Fishing);
};
