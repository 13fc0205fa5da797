// The red bird brings charges to the player's cat, which turns pieces into special ones with them.
#include "assets/AddressableKeyEnum.h"
#include "core/BezierParam.h"
#include "puzzle/PuzzleUtil.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffects.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/pieces/PieceMark.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"

using namespace Define::Puzzle;
namespace Key = AddressableKeyEnum;

void JammerChanges::SetUp() {
    changePowerCount = m_ChargesOnTheWay = 0;
    m_IsChanging = m_IsCasting = false;
}

void JammerChanges::AddChangePower() {
    constexpr float Flight = 1.35f; // of the copy that the collected bird leaves
    ++changePowerCount;
    ++m_ChargesOnTheWay;
    mPG.Clock->AddPuzzleInvoke(Flight, {&mPG, [this] { m_ChargesOnTheWay = std::max(m_ChargesOnTheWay - 1, 0); }});
}

void JammerChanges::StartSpChange() {
    m_IsChanging = true;
    mPG.Clock->Run(ReleseEffect());
}

// More charges may come while it runs.
Steps<float> JammerChanges::ReleseEffect() {
    constexpr float Casting = 0.8f, Apart = 0.15f, Last = 0.5f;
    while (changePowerCount > 0) {
        while (m_ChargesOnTheWay > 0) co_yield 0;
        const int32_t count = std::exchange(changePowerCount, 0);
        m_IsCasting = true;
        co_yield Casting;
        m_IsCasting = false;
        const PieceList targets = PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs());
        for (int32_t i = 0; i < count && i < targets.Count(); ++i) {
            if (!mPG.Flow->mClinchedWin) Fire(*targets[i]);
            co_yield Apart;
        }
        co_yield FlightTime + Last;
    }
    m_IsChanging = false;
}

void JammerChanges::Fire(PuzzleObject& target) {
    constexpr PO_KIND Kinds[] = {PO_KIND::ROCKET_H, PO_KIND::ROCKET_V, PO_KIND::BOOMERANG, PO_KIND::BOMB};
    const PO_KIND kind = Kinds[PuzzleUtil::Random(0, 4)];
    const auto change = [mark = PieceMark(target), kind] {
        PuzzleObject* piece = mark.Get();
        if (!piece || !piece->IsStay() || piece->IsSP()) return;
        piece->OnChangeKindRequest(
            {.By = {-1, PuzzleUtil::GetTriggerUniqueNumber(), piece->mBoardPos, PuzzleUtil::GetCrushUniqueNumber()},
             .Kind = kind,
             .mCrushReason = CRUSHREASON::MONSTER_QUEST_AVATER_ATTACK_BONUS});
    };
    mPG.Clock->AddPuzzleInvoke(FlightTime, {&mPG, change});
    ShowCharge(target.localPosition);
}

void JammerChanges::ShowCharge(Vector3 to) {
    const Ref<SceneObject> counter = mPG.Hud->GetMoveNumObject();
    const auto light = counter ? mPG.Effects->CreatePuzzlePoolObject(Key::Ef_WillOtheWisp2, nullptr, to) : nullptr;
    const auto flight = light.As<PuzzleEffectFlight>();
    if (!flight) return;
    Vector3 from = mPG.Camera->PlaceOf(counter) + Vector3(-0.5f, -2, 0); // the cat stands there
    from.z = to.z = -3;
    constexpr Vector3 High{0, 5, 0};
    flight->Fly({.From = from,
                 .FromControl = from + High,
                 .ToControl = to + High,
                 .To = to,
                 .Seconds = FlightTime,
                 .Speed = Ease::OutQuart});
}
