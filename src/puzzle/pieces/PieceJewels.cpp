// The jewels that the player gets for pieces.
#include "assets/AddressableKeyEnum.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"
#include "puzzle/effects/PuzzleEffectJewel.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/pieces/PieceEffects.h"
#include "puzzle/pieces/PuzzleObject.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/stage/StageHud.h"
#include "puzzle/stage/StageScore.h"

// The player gets the jewels at once, but the counter is updated when they have reached it.
void PieceEffects::MakeJewelEffect(PuzzleObject& piece, int32_t num) {
    constexpr float Flight = 1.25f, Between = 0.1f, Apart = 0.11f;
    PuzzleGame& game = piece.mPG;
    game.Score->AddGetJewel(num);
    const Ref<SceneObject> icon = Shows(piece) ? game.Hud->GetJewelIconGO() : nullptr;
    // Without a visible piece or an icon to fly to, the counter gets the whole amount with no
    // delay and no jewels are made.
    if (!icon) return game.Hud->AddGetJewelDisplayAddNums(num, 0);

    const Vector3 from = piece.mGO->GetTransform()->LocalPosition();
    const float turning = Random::Range(5.0f, 15.0f);
    for (int32_t made = 1; made <= num; ++made) {
        // The last jewel leaves first. With num = 3 the delays are 0.2, 0.1 and 0 seconds, and the
        // counter rises by 1 after 1.45, 1.35 and 1.25 seconds, as each jewel arrives.
        const auto after = static_cast<float>(num - made);
        game.Hud->AddGetJewelDisplayAddNums(1, after * Between + Flight);
        // Places the jewels on a diagonal: with num = 3 the offsets are (0.22, 0.11), (0.11, 0.22)
        // and (0, 0.33).
        const Vector3 at = from + Vector3(after, static_cast<float>(made), 0) * Apart;
        const auto jewel = game.Effects->CreatePuzzlePoolObject(AddressableKeyEnum::Ef_Collect_Jem, nullptr, at)
                               .As<PuzzleEffectJewel>();
        if (jewel) jewel->Fly(game, {.Icon = icon, .Delay = after * Between, .Seconds = Flight, .Turning = turning});
    }
}
