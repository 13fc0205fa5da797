/*
 * Shows one place of the team: Setup() sets all parts at once, for a member or a free place, and
 * Count() then lets the number run on from m_Tokens, which both methods share.
 */
#include "events/battle/CoopMonsterBattlePlayer.h"

#include "engine/objects/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/tween/ValueMotion.h"
#include "engine/ui/Label.h"

COMPONENT(CoopMonsterBattlePlayer, FIELD(MewkinNameText), FIELD(CurrentTokenText), FIELD(TokenIcon), FIELD(Mine),
          FIELD(Heart), FIELD(Empty));

void CoopMonsterBattlePlayer::Setup(const Member& member, int32_t tokens) {
    KillTweens(this);
    const bool isEmpty = member.UserType == Data::User::EventCoopMonsterBattleESSave::EmptySlot;
    MewkinNameText->SetText(isEmpty ? "" : member.Name);
    CurrentTokenText->SetText(isEmpty ? "" : ToText(tokens));
    m_Tokens = tokens;
    TokenIcon->SetActive(!isEmpty);
    Empty->SetActive(isEmpty);
    if (Mine) Mine->SetActive(member.UserType == 0);
    if (Heart) Heart->SetActive(member.UserType == 2);
}

// The count takes half a second and stores each rounded step in m_Tokens. If a second call stops
// it at 7 on the way to 10, the new count therefore starts at 7, without a jump.
void CoopMonsterBattlePlayer::Count(int32_t tokens) {
    constexpr float Runs = 0.5f, Pops = 0.2f;
    KillTweens(this);
    if (tokens > m_Tokens) TweenPunchScale(TokenIcon->GetTransform(), {0.2f, 0.2f, 0}, Pops, 1);
    TweenTo(
        this, static_cast<float>(tokens), Runs, [this] { return static_cast<float>(m_Tokens); },
        [this](float now) {
            m_Tokens = static_cast<int32_t>(std::lround(now));
            CurrentTokenText->SetText(ToText(m_Tokens));
        });
}
