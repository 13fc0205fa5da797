/*
 * Decides when the monster strikes, from a drawn number that is worn down by moves or, for the
 * aiming monster, by seconds. A knockdown adds to a second counter that only moves lower, and the
 * strike isn't due until both have run out. OnAttack then draws the next number.
 */
#include "puzzle/monsters/MonsterCount.h"

#include "design/puzzle/PuzzleStageData.h"
#include "puzzle/PuzzleUtil.h"
#include "session/StageContext.h"

namespace {

constexpr int32_t Aiming = 22; // id of the monster that aims
constexpr int32_t LongestFirst = 10, DownTurnsByAttack = 2;
constexpr float LeastAfterAttack = 3, BUFFER_TIME = 0.5f;

} // namespace

bool MonsterCount::IsTimer() const {
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    return stage && stage->mMonsterKind == Aiming;
}

int32_t MonsterCount::CreateTurnNum(bool isFirst) {
    monsterTurnCount = 0;
    const Shared<PuzzleStageData> stage = GetStageContext().mPuzzleStageParData;
    if (!stage) return 1;
    const int32_t first = stage->mMonsterAttackInitialTurn;
    if (isFirst && first >= 1 && first <= LongestFirst) return first;
    // Both ends of the range can be drawn, in whichever order they are stored: 5 and 3 become
    // Random(3, 6), which gives 3 to 5.
    const auto [from, to] = std::minmax(stage->mMonsterAttackTurnRange.x, stage->mMonsterAttackTurnRange.y);
    return PuzzleUtil::Random(from, to + 1);
}

void MonsterCount::Begin() {
    *this = {};
    ResetCountDown();
}

MonsterCount::Change MonsterCount::OnMove() {
    // After one knockdown the counter is 2: the first move makes it 1, the second makes it 0 and
    // returns GotUp, and only the third counts towards the attack.
    const int32_t down = m_TurnMonsterPenalty - 1;
    m_TurnMonsterPenalty = std::max(down, 0);
    if (down > 0) return Change::None;
    if (down == 0) return Change::GotUp;
    if (IsTimer()) return Change::None;
    --m_MonsterTurnNum;
    ++monsterTurnCount;
    return Change::Counted;
}

void MonsterCount::OnAttack() { monsterAttackTime = m_MonsterTurnNum = static_cast<float>(CreateTurnNum(false)); }

void MonsterCount::KnockDown() {
    const float fresh = std::floor(static_cast<float>(CreateTurnNum(false)) / 2);
    // This never shortens the wait: a draw of 9 with 1 left gives max(4, 1, 3) = 4. The aiming
    // monster's countdown starts afresh below instead.
    m_MonsterTurnNum = std::max({fresh, m_MonsterTurnNum, LeastAfterAttack});
    m_TurnMonsterPenalty += DownTurnsByAttack;
    if (IsTimer()) ResetCountDown();
}

void MonsterCount::CountDown(float seconds) {
    if (!IsTimer() || m_MonsterTurnNum <= 0) return;
    m_IsRunning = true;
    // A call uses up either the buffer or the count, so the time left stands still until the
    // buffer is spent.
    if (countDownBufferTime > 0) countDownBufferTime -= seconds;
    else m_MonsterTurnNum = std::max(m_MonsterTurnNum - seconds, 0.0f);
}

void MonsterCount::ResetCountDown() {
    monsterAttackTime = m_MonsterTurnNum = static_cast<float>(CreateTurnNum(true));
    m_IsRunning = false;
}

void MonsterCount::CloseCountDown() {
    countDownBufferTime = BUFFER_TIME;
    m_IsRunning = false;
}
