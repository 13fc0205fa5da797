// The red bird. It brings charges to the player's cat, which uses them to turn pieces into special ones.
#include "puzzle/PuzzleUtil.h"
#include "puzzle/boosters/Boosters.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/gimmicks/JammerChanges.h"
#include "puzzle/special/BonusFlight.h"
#include "puzzle/stage/StageClock.h"
#include "puzzle/stage/StageFlow.h"
#include "puzzle/stage/StageHud.h"

void JammerChanges::SetUp() {
    changePowerCount = m_ChargesOnTheWay = 0;
    m_IsChanging = m_IsCasting = false;
}

void JammerChanges::AddChangePower() {
    constexpr float Flight = 1.35f; // of the copy of the collected bird
    ++changePowerCount;
    ++m_ChargesOnTheWay;
    mPG.Clock->AddPuzzleInvoke(Flight, {&mPG, [this] { m_ChargesOnTheWay = std::max(m_ChargesOnTheWay - 1, 0); }});
}

void JammerChanges::StartSpChange() {
    m_IsChanging = true;
    mPG.Clock->Run(ReleseEffect());
}

// Uses all charges, including those that arrive meanwhile.
Steps<float> JammerChanges::ReleseEffect() {
    // Last is the time of the last flight, and a short pause.
    constexpr float Casting = 0.8f, Apart = 0.15f, Last = 1.52f;
    while (changePowerCount > 0) {
        while (m_ChargesOnTheWay > 0) co_yield 0;
        const int32_t count = std::exchange(changePowerCount, 0);
        m_IsCasting = true;
        co_yield Casting;
        m_IsCasting = false;
        // Starts at the cat's position.
        const Ref<SceneObject> counter = mPG.Hud->GetMoveNumObject();
        const Vector3 from = counter ? mPG.Camera->PlaceOf(counter) + Vector3(-0.5f, -2, 0) : Vector3();
        const PieceList targets = PuzzleUtil::Shuffle(mPG.InStageBoosters->GetCanBoosterChangeFormPOs());
        for (int32_t i = 0; i < count && i < targets.Count(); ++i) {
            if (!mPG.Flow->mClinchedWin) BonusFlight::Send(*targets[i], from);
            co_yield Apart;
        }
        co_yield Last;
    }
    m_IsChanging = false;
}
