/*
 * Makes pieces, their views and effects ahead of time and hands them to their pools, so that a
 * large burst finds them ready. InitialPuzzlePool starts with the pieces, which need no graphics,
 * and goes on to views and effects only if there is a parent object for views; finishcb is called
 * in both cases. DropSpares cuts the pools of views back to the counts in the same table that
 * filled them.
 */
#include "assets/AddressableKeyEnum.h"
#include "assets/VibrationManager.h"
#include "core/define/PieceKind.h"
#include "engine/draw/Renderer.h"
#include "events/MissionManager.h"
#include "puzzle/board/BoardPlacement.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/hud/EfcNNRCombo.h"
#include "puzzle/pieces/PieceViews.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/PuzzleObjectPool.h"
#include "ui/missions/AchievementManager.h"

namespace Key = AddressableKeyEnum;
using K = Define::Puzzle::PO_TEMPLATE_KIND;

namespace {

// Enough for two mixed horns on a large board: all pieces burst at once, while the next ones are already coming.
constexpr int32_t Pieces = 100;
constexpr std::pair<K, int32_t> Views[] = {
    {K::COLOR_W, 30},  {K::COLOR_G, 30},  {K::COLOR_B, 30}, {K::COLOR_O, 30},   {K::COLOR_P, 30},
    {K::ROCKET_H, 12}, {K::ROCKET_V, 12}, {K::BOMB, 12},    {K::BOOMERANG, 12}, {K::HORN, 4},
};
constexpr std::pair<int32_t, int32_t> EffectsOf[] = {
    {Key::Ef_Explosion_PieceCrashColorRed, 25},    {Key::Ef_Explosion_PieceCrashColorGreen, 25},
    {Key::Ef_Explosion_PieceCrashColorBlue, 25},   {Key::Ef_Explosion_PieceCrashColorOrange, 25},
    {Key::Ef_Explosion_PieceCrashColorPurple, 25}, {Key::EfcNNRCombo, 4},
};

} // namespace

void PieceViews::InitialPuzzlePool(const Callback<>& finishcb) {
    // Their first use searches all objects of the game, which takes time.
    VibrationManager::Instance();
    AchievementManager::Instance();
    MissionManager::Instance();
    PuzzleObjectPool& pieces = *mPG.Placement->mPuzzleObjectPool;
    std::vector<PuzzleObject*> made;
    // All pieces are taken before the first goes back. If each were returned at once, the pool
    // could hand out the same one a hundred times and end up with a single piece.
    for (int32_t i = 0; i < Pieces; ++i) made.push_back(pieces.Get(mPG));
    for (PuzzleObject* piece : made) pieces.Set(piece);
    if (!mPuzzleObjectParent) return finishcb();

    for (const auto& [kind, count] : Views)
        for (int32_t i = 0; i < count; ++i)
            if (const Ref<PuzzleObjectGO> view = DoCreatePuzzleObjectGO(kind))
                mPuzzleObjectGOPool.Set(kind, view, mGOCemetery);
    std::vector<Ref<PuzzlePoolObject>> effects;
    for (const auto& [key, count] : EffectsOf)
        for (int32_t i = 0; i < count; ++i)
            if (const auto effect = mPG.Effects->CreatePuzzlePoolObject(key, nullptr, {}, {}, true))
                effects.push_back(effect);
    for (const Ref<PuzzlePoolObject>& effect : effects) {
        // Drawing a digit for the first time takes as long as a hundred frames.
        if (const Ref<EfcNNRCombo> number = effect.As<EfcNNRCombo>()) {
            // The number contains each of the ten digits once, so none is left to be drawn for the
            // first time during play.
            number->Show(1234567890);
            for (const auto& part : number->GetSceneObject()->GetComponents<Renderer>(Search::Below)) part->GetBounds();
        }
        effect->DestroyObject();
    }
    finishcb();
}

void PieceViews::DropSpares() {
    for (int32_t kind = 0; kind < static_cast<int32_t>(K::NUM); ++kind) {
        // A kind that isn't in Views keeps no spares at all, while BOMB, for example, keeps 12.
        const auto* made = std::ranges::find(Views, static_cast<K>(kind), &std::pair<K, int32_t>::first);
        mPuzzleObjectGOPool.Keep(static_cast<K>(kind), made == std::end(Views) ? 0 : static_cast<size_t>(made->second));
    }
}
