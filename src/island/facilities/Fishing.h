#pragma once

#include "core/Prelude.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

class MewkinBaseController;

// How cats fish at a place, and what they catch. A visit or the lines of a story await the steps one after the other:
//     co_await Fishing::FishingStart(m_Fishing, cat);
class Fishing {
public:
    using Self = Shared<Fishing>;
    using Cat = Ref<MewkinBaseController>;
    static constexpr int32_t Fishingrod = 140029;
    ENUM(Catch, int32_t, Small, Normal, Big);

    struct Kind {
        Ref<SceneObject> Fish; // a copy of it is caught
        Vector3 Offset;        // where the cat holds the fish
        Text Have = "fishing_fished", HaveLoop = "fishing_fished_loop";
        DESCRIBED(Kind);
    };

    Catch Draw() const; // draws a catch by the rates below; the rest are normal fish
    static Routine FishingStart(Self how, Cat who);
    static Routine FishingHit(Self how, Cat who);
    // Pulls out the catch, which the cat holds for a while. In a story it holds the fish until FishAndRodDelete() is
    // called.
    static Routine FishingEnd(Self how, Cat who, Catch what, bool IsStoryDemo);
    void FishAndRodDelete(const Cat& who);
    static Routine All(Self how, Cat who, float secondsToBite = 0);

    float JunkRate = 0.3f, BigFishRate = 0.3f;

private:
    void Do(const Cat& who, const Text& state, const Text& rodState) const;
    static Routine DoAll(Self how, Cat who, Text state, Text rodState); // waits for the end of the animation
    Ref<SceneObject> Hook(const Cat& who, const Kind& kind) const;
    void Throw(const Cat& who, const Ref<SceneObject>& fish, const Kind& kind) const;
    const Kind& Of(Catch what) const;

    Kind SmallFish, NormalFish, BigFish;
    float MewkinCrossFadeTime = 0.1f, FishingWaitTime = 2;
    float FishingHeight = 2, FishingCurve = 0.5f, FishingTime = 0.8f; // the arc in which the fish flies
    float Water = -3.2f;                                              // height of the surface
    Text FishingStartAnimName = "fishing_casting", FishingWaitAnimName = "fishing_idle",
         NormalFishingAnimName = "fishing_action_loop", FishinghitAnimName = "fishing_hit";
    Ref<SceneObject> FishResist; // the catch in a story
    DESCRIBED(Fishing);
};
