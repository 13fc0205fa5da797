/*
 * Polls the number of stars, writes it against the price, and plays one of two animations when the
 * wanted state changes.
 */
#include "ui/items/StarTrunkFrame.h"

#include "engine/anim/Animator.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "social/UserDataManager.h"

COMPONENT(StarTrunkFrame, FIELD(StarCount), FIELD(Effect));

void StarTrunkFrame::OnUpdate() {
    constexpr int32_t Price = 20;
    const int32_t stars = UserDataManager::Instance()->DisplayStar();
    // Auto moves from 20 stars on, Play moves with any number, and Pause never does.
    const bool moves = m_Type == AnimationFlag::Auto ? stars >= Price : m_Type == AnimationFlag::Play;
    // Must be read before m_Shown is replaced. It restarts the animation after OnEnable even if
    // m_Moves is the same.
    const bool isFirst = m_Shown < 0;
    if (std::exchange(m_Shown, stars) != stars && StarCount) StarCount->SetText(Format("{0}/{1}", stars, Price));
    if ((std::exchange(m_Moves, moves) != moves || isFirst) && Effect)
        Effect->Play(moves ? "StarTrunkGetPossible" : "StarTrunkGet", 0, 0);
}
