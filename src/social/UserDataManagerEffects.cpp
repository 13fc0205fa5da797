/*
 * Animates rewards on their way to the header, while the number there catches up. Play ends the
 * running flight of the same kind and starts a routine, which loads templates and creates the
 * models. SendOff then sends them off one by one and lowers the amount that the header still holds
 * back, and Finish removes them. Ordinary and unlimited hearts share one GainEffect, so each of
 * them ends the other, while jewels have their own. ConsumeAcorn is independent of all this and
 * only places an effect on the island.
 */
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/AddressablePseudo.h"
#include "assets/SoundManager.h"
#include "core/define/Common.h"
#include "core/hooks/IslandHooks.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/values/Random.h"
#include "social/UserDataManager.h"
#include "ui/companions/RewardModel.h"
#include "ui/effects/UseAcornEffect.h"

// The animations of jewels and hearts that fly to the header.

namespace {

// Limits for the models, not for the amounts: with more jewels or hearts than models, each model
// stands for several.
constexpr int32_t MostJewels = 30, MostHearts = 10;
// The sending time is divided among all models of a flight, so many models follow each other more
// closely than a few.
constexpr float SecondsOfSending = 0.5f, SecondsAfterLast = 0.5f;

// Returns null if there is no template or no UIRoot.
template <class T>
Ref<T> Make(const Shared<Template>& original, Vector3 place) {
    // The manager may not exist, and then it must not be asked for its root.
    const Ref<UIRoot> root = GameStateManager::IsExist() ? GameStateManager::Instance()->mUIRoot : nullptr;
    if (!original || !root) return nullptr;
    const Ref<T> made = Instantiate(original->Get<T>(), root->NormalCanvas->GetTransform());
    made->GetTransform()->SetPosition(place);
    return made;
}

// Accepts null, since Make may return it. The object is destroyed only when it has become
// invisible.
void FadeAway(const Ref<CanvasGroup>& burst) {
    if (!burst) return;
    const Ref<SceneObject> object = burst->GetSceneObject();
    TweenAlpha(burst, 0, 0.5f).OnComplete(object, [object] { Destroy(object); });
}

// Skips an icon that is still moving, so that quick arrivals don't restart the bump. The icon ends
// at scale 1, whatever it had before.
void Bump(const Ref<Transform>& icon) {
    if (!icon || IsTweening(icon)) return;
    icon->SetLocalScale({1.2f, 1.2f, 1});
    TweenScale(icon, 1, 0.05f);
}

} // namespace

void UserDataManager::PlayJewel3DEffect(const GainFlight& flight) { Play(m_Jewels, FlyJewels(flight), flight.InShop); }
void UserDataManager::PlayHeartEffect(const GainFlight& flight) { Play(m_Hearts, FlyHearts(flight), flight.InShop); }
void UserDataManager::PlayInfiniteHeartEffect(const GainFlight& flight) {
    // Keeps the previous InShop, because unlimited hearts don't use the heart counts. If this ends
    // a flight of ordinary hearts, HeartEffectSkip can still clear the right count.
    Play(m_Hearts, FlyEndlessHearts(flight), m_Hearts.InShop);
}

// With nothing held back any more, the header shows the full number at once. Only the count that
// the last flight used is cleared, in or outside of the shop.
void UserDataManager::JewelEffectSkip() {
    Stop(m_Jewels);
    (m_Jewels.InShop ? mGainJewelRemainInShop : mGainJewelRemain) = 0;
}

void UserDataManager::HeartEffectSkip() {
    Stop(m_Hearts);
    (m_Hearts.InShop ? mGainHeartRemainInShop : mGainHeartRemain) = 0;
}

Routine UserDataManager::ConsumeAcorn(int32_t numAcorn, Ref<Transform> marker, Vector3 place, Vector3 scale) {
    const auto original = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("UseAcornEffect2");
    if (!marker) co_return; // the marker has been destroyed meanwhile
    const Ref<UseAcornEffect> effect = Instantiate(original->Get<UseAcornEffect>(), marker);
    effect->setUseCount(numAcorn);
    effect->GetTransform()->SetPosition(place);
    effect->GetTransform()->SetLocalScale(scale);
    // Gives the effect the rotation of the island's camera. Without a camera, it keeps its own.
    if (const Ref<Camera> camera = IslandHooks::IslandCamera())
        effect->GetTransform()->SetRotation(camera->GetTransform()->Rotation());
}

void UserDataManager::Play(GainEffect& effect, const Routine& flight, bool inShop) {
    // Must come first, since it also resets IsAppearing and clears the models of the previous
    // flight.
    Stop(effect);
    effect.InShop = inShop;
    // Set before the routine starts, so that a flight of the other kind also waits while the
    // templates are still loading.
    effect.IsAppearing = true;
    effect.Playing = StartRoutine(flight);
}

void UserDataManager::Stop(GainEffect& effect) {
    // The routine is stopped before its objects are destroyed, so that it can't go on working with
    // them.
    effect.Playing.Stop();
    effect.IsAppearing = false;
    if (effect.Burst) Destroy(effect.Burst->GetSceneObject());
    for (const Ref<RewardModel>& model : effect.Models)
        if (model) Destroy(model->GetSceneObject());
    effect.Models.Clear();
}

Routine UserDataManager::FlyJewels(GainFlight flight) {
    const auto jewel = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("BLTIN_JewelModel_template");
    const auto burst = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("EfcJemHit");
    // Outside of the shop, also shows the jewels that were received there but not shown.
    if (!flight.InShop) mGainJewelRemain += std::exchange(mGainJewelRemainInShop, 0);
    // Refers to the member itself, so that DisplayJewel follows each change that SendOff makes.
    int32_t& remain = flight.InShop ? mGainJewelRemainInShop : mGainJewelRemain;
    // One model for every three jewels and one more: 10 jewels give 4 models, and from 87 on there
    // are 30. Even with 0 jewels, one model flies.
    const int32_t num = remain, count = std::min(num / 3 + 1, MostJewels);

    m_Jewels.Burst = Make<CanvasGroup>(burst, flight.From);
    const float lift = Random::Range(-30.f, 30.f);
    for (int32_t i = 0; i < count; ++i) {
        const Ref<RewardModel> model = Make<RewardModel>(jewel, flight.From);
        // The next attempts would lack the same template or root. SendOff still clears the amount,
        // so the header ends up right without any models.
        if (!model) break;
        m_Jewels.Models.Add(model);
        const Ref<Transform> transform = model->GetTransform();
        transform->SetLocalPosition(transform->LocalPosition() + Vector3(0, lift, 0));
        transform->SetLocalScale(transform->LocalScale() * Random::Range(0.8f, 1.f));
        model->SetBound({Random::Range(-3.f, 3.f), Random::Range(15.f, 25.f), 0},
                        transform->LocalPosition().y + Random::Range(-30.f, 30.f));
        // Spreads the models over SpawnTime, but never waits longer than 0.15 seconds: with 0.3
        // seconds, 4 models appear every 0.075 seconds, and a single one waits 0.15.
        co_await Seconds(std::min(flight.SpawnTime / static_cast<float>(count), 0.15f));
    }
    FadeAway(m_Jewels.Burst);
    co_await Seconds(flight.WaitTime);
    co_await SendOff(m_Jewels, flight, remain);
    co_await Finish(m_Jewels, flight);
}

Routine UserDataManager::FlyHearts(GainFlight flight) {
    const auto heart = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("BLTIN_HeartModel_template");
    // Kept in the effect, because SendOff needs it whenever a heart arrives.
    m_Hearts.Hit = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("EfcJemHit");
    if (!flight.InShop) mGainHeartRemain += std::exchange(mGainHeartRemainInShop, 0);
    int32_t& remain = flight.InShop ? mGainHeartRemainInShop : mGainHeartRemain;
    // One model per heart, up to the limit, all created at once. SpawnTime and WaitTime aren't
    // used for ordinary hearts.
    for (int32_t i = 0; i < std::min(remain, MostHearts); ++i)
        if (const Ref<RewardModel> model = Make<RewardModel>(heart, flight.From)) m_Hearts.Models.Add(model);
    co_await SendOff(m_Hearts, flight, remain);
    co_await Finish(m_Hearts, flight);
}

Routine UserDataManager::FlyEndlessHearts(GainFlight flight) {
    const auto heart = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("BLTIN_HeartModel_template");
    const auto burst = co_await AddressablePseudo::Instance()->LoadAssetAsync<Template>("EfcJemHit");
    m_Hearts.Burst = Make<CanvasGroup>(burst, flight.From);
    // A single heart stands for the whole time, however long it is.
    if (const Ref<RewardModel> model = Make<RewardModel>(heart, flight.From)) {
        m_Hearts.Models.Add(model);
        model->SetBirthMove(model->GetTransform()->LocalPosition());
    }
    FadeAway(m_Hearts.Burst);
    co_await Seconds(flight.SpawnTime + flight.WaitTime);
    // Zero tells SendOff that there is nothing to count down, so the heart flies straight and
    // arrives without the sound and the hit effect.
    int32_t uncounted = 0;
    co_await SendOff(m_Hearts, flight, uncounted);
    // Cleared before Arrived is called, so that the callback already finds the final state.
    mGainInfiniteHeartRemain = 0;
    mGainAddInfiniteHeart = false;
    flight.Arrived();
    co_await Finish(m_Hearts, flight);
}

// Sends the objects to the counter one after the other, and counts them when they arrive.
Task<> UserDataManager::SendOff(GainEffect& effect, const GainFlight& flight, int32_t& remain) {
    // Must come before the wait below: if both kinds wait for each other, each has already
    // reported that its things have appeared, and neither blocks.
    effect.IsAppearing = false;
    const GainEffect& other = &effect == &m_Jewels ? m_Hearts : m_Jewels;
    if (flight.WaitsForOther) co_await Until([&] { return !other.IsAppearing; });
    const auto count = static_cast<float>(effect.Models.Count());
    // The share of one model. The lower limit of 1 avoids a division by zero if there are no
    // models.
    const float step = static_cast<float>(remain) / std::max(count, 1.f);
    // Kept as a fraction, so that rounding errors don't add up: 10 jewels on 4 models have a step
    // of 2.5, and the amount held back goes from 10 to 7, 5, 2 and 0.
    float left = static_cast<float>(remain);
    // Decided once at the start, because remain shrinks during the flight. Only counted hearts
    // take the arc.
    const bool isCounted = remain > 0, inArc = isCounted && &effect == &m_Hearts;
    const auto arrive = [&](const Ref<RewardModel>& model) {
        // Only hidden, since the loops below still go through the list. Finish destroys the
        // models.
        model->GetSceneObject()->SetActive(false);
        left = std::max(left - step, 0.f);
        if (isCounted) remain = static_cast<int32_t>(left);
        Bump(flight.Icon);
        if (!inArc) return;
        SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_015,
                                       {.Port = Define::Common::Port::SE4, .Priority = 127});
        FadeAway(Make<CanvasGroup>(effect.Hit, model->GetTransform()->Position()));
    };
    for (const Ref<RewardModel>& model : effect.Models) {
        if (!model) continue;
        if (inArc) model->SetArcMove(flight.To, 1, {this, arrive});
        else model->SetMove(flight.To, 0.3f, {this, arrive});
        co_await Seconds(SecondsOfSending / count);
    }
    // The callback refers to local variables of this task, so the task must not end while a model
    // is still flying.
    co_await Until(
        [&] { return !effect.Models.Find([](const Ref<RewardModel>& model) { return model && model->IsFlying(); }); });
    // Covers whatever the arrivals didn't count, for example if no model could be created.
    remain = 0;
}

// Leaves time for the last arrival to be seen. The models are gone before Finished is called.
Task<> UserDataManager::Finish(GainEffect& effect, const GainFlight& flight) {
    co_await Seconds(SecondsAfterLast);
    for (const Ref<RewardModel>& model : effect.Models)
        if (model) Destroy(model->GetSceneObject());
    effect.Models.Clear();
    flight.Finished();
}
