/*
 * Creates effects from the pool or from templates, and keeps track of those that must end early or
 * start late. CreatePuzzlePoolObject is the common path, and Init gives each effect the pool and
 * callback that it needs to end. Text effects remove themselves from their list through that
 * callback, while Update counts down the delayed ones. Under PuzzleSkip nothing new is created and
 * the delayed effects are dropped.
 */
#include "puzzle/effects/PuzzleEffects.h"

#include "assets/ResManager.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Tweens.h"
#include "puzzle/effects/PuzzleEffectPool.h"
#include "puzzle/effects/PuzzlePoolObject.h"
#include "puzzle/pieces/PieceViews.h"
#include "session/StageContext.h"

PuzzleEffects::PuzzleEffects(PuzzleGame& game) : PuzzleConcern(game) {}
PuzzleEffects::~PuzzleEffects() = default;

// The pool is built at its first use, and takes over the cemetery object that the views hold at
// that moment.
const Shared<PuzzleEffectPool>& PuzzleEffects::Pool() {
    if (!mPuzzleEffectPool) mPuzzleEffectPool = New<PuzzleEffectPool>(mPG.Views->mGOCemetery);
    return mPuzzleEffectPool;
}

Ref<PuzzlePoolObject> PuzzleEffects::CreatePuzzlePoolObject(int32_t addresskey, const Ref<SceneObject>& parent,
                                                            Vector3 pos,
                                                            const Callback<Ref<PuzzlePoolObject>>& finishcb,
                                                            bool forceinstantiate) {
    const Ref<SceneObject>& place = parent ? parent : mPG.Views->mPuzzleObjectParent;
    Ref<PuzzlePoolObject> effect;
    if (place && !GetStageContext().PuzzleSkip) {
        if (!forceinstantiate) effect = Pool()->Get(addresskey);
        if (effect) {
            effect->GetTransform()->SetParent(place->GetTransform(), false);
        } else if (const auto made = ResManager::Instance()->GetAddressableCacheAsset<Template>(addresskey);
                   made && made->Get<PuzzlePoolObject>()) {
            effect = ResManager::InstantiateSceneObject(made, place->GetTransform())->GetComponent<PuzzlePoolObject>();
        }
    }
    if (!effect) {
        finishcb(nullptr);
        return nullptr;
    }
    effect->Init(addresskey, Pool(), finishcb);
    effect->GetTransform()->SetLocalPosition(pos);
    return effect;
}

void PuzzleEffects::Show(int32_t addresskey, Vector3 pos, const Callback<Ref<PuzzlePoolObject>>& finishcb) {
    // This may end the effect at once, so finishcb can run before Show returns.
    if (const auto effect = CreatePuzzlePoolObject(addresskey, nullptr, pos, finishcb)) effect->EndWithAnimation();
}

Ref<SceneObject> PuzzleEffects::MakeTextEffect(int32_t address, const Ref<SceneObject>& parent, Vector3 pos) {
    const auto forget = [this](const Ref<PuzzlePoolObject>& effect) { std::erase(mTextEffects, effect); };
    const Ref<PuzzlePoolObject> effect = CreatePuzzlePoolObject(address, parent, pos, {&mPG, forget});
    if (!effect) return nullptr;
    mTextEffects.push_back(effect);
    // A reused effect still has the scale of its last use.
    effect->GetTransform()->SetLocalScale({1, 1, 1});
    return effect->GetSceneObject();
}

void PuzzleEffects::EndTextEffects() {
    // The list is emptied first, because DestroyObject calls the callback that erases from
    // mTextEffects, which would disturb a loop over it.
    for (const Ref<PuzzlePoolObject>& effect : std::exchange(mTextEffects, {})) {
        if (!effect) continue;
        // A tween that is still running would go on changing the transform after its return to the
        // pool.
        KillTweens(effect->GetTransform());
        effect->DestroyObject();
    }
}

void PuzzleEffects::ShowLater(const Later& later) {
    if (GetStageContext().PuzzleSkip) return;
    if (later.Delay > 0) m_Later.push_back(later);
    else later.Show(mPG, later);
}

void PuzzleEffects::Update(float deltatime) {
    if (GetStageContext().PuzzleSkip) m_Later.clear();
    for (size_t i = 0; i < m_Later.size();) {
        // With a delay of 0.05 and steps of 0.03, 0.02 is left after the first update, and the
        // effect is shown in the second.
        if ((m_Later[i].Delay -= deltatime) > 0) {
            ++i;
            continue;
        }
        // Copied and erased before the call, since Show may add to m_Later and move its elements.
        // The index stays, as the next element has moved into this place.
        const Later due = m_Later[i];
        m_Later.erase(m_Later.begin() + static_cast<std::ptrdiff_t>(i));
        due.Show(mPG, due);
    }
}

// Text effects on display end too, but other running effects are left to finish.
void PuzzleEffects::Reset() {
    m_Later.clear();
    EndTextEffects();
}
