/*
 * Draws one level of the washing line as two presents, free and ticket, and keeps them swinging.
 * UpdateItemData keeps the row and passes each track to Show, which asks PassLevels for its state.
 * A tap goes back through the row's Take callback to the popup, which takes the present, refills
 * the line and may then call Drop. Shake only sets a strength, which OnUpdate applies and lets
 * fade.
 */
#include "events/seasonpass/SeasonPassUnitController.h"

#include "engine/draw/Sprite.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"

#include <cmath>

DESCRIBE(SeasonPassUnitController::Present, FIELD(Cloth), FIELD(Linen), FIELD(Item), FIELD(Ready), FIELD(Folded),
         FIELD(Lock));
COMPONENT(SeasonPassHorizontalViewController, BASE(ViewBaseController));
COMPONENT(SeasonPassUnitController, FIELD(Free), FIELD(Ticket), FIELD(Linens), FIELD(Silk), FIELD(BestLinen),
          FIELD(BestSilk), FIELD(LevelOn), FIELD(LevelOff), FIELD(LevelBest), FIELD(Level), FIELD(LevelText),
          FIELD(Pole), OPERATION(OnClickFreeRewardReceive), OPERATION(OnClickTicketRewardReceive));

void SeasonPassUnitController::Show(const Present& present, const PassLevels& levels, int32_t level, Track track,
                                    bool isLocked, const Shared<Sprite>& linen) {
    const WinEntry item = levels.Look(level, track);
    const bool isTaken = levels.IsTaken(level, track), isThere = item.ItemId > 0;
    present.Cloth->GetSceneObject()->SetActive(isThere && !isTaken);
    present.Folded->SetActive(isThere && isTaken);
    present.Ready->SetActive(levels.IsOpen(level, track));
    if (present.Lock) present.Lock->SetActive(isLocked);
    present.Linen->SetSprite(linen);
    // A taken or missing present leaves Item as it was, since its cloth is hidden.
    if (isThere && !isTaken) present.Item->Show(item);
}

void SeasonPassUnitController::UpdateItemData(const Shared<SeasonPassRow>& row) {
    m_Row = row;
    const auto& [levels, level, reached, hasTicket, take] = *row;
    // A replacement for something that the player has isn't highlighted.
    const auto isBest = [&](Track track) { return levels.IsBest(level, track) && !levels.IsSwapped(level, track); };
    const bool isFreeBest = isBest(Track::Free), isTicketBest = isBest(Track::Ticket);
    // Linens take turns: with 3 of them, level 7 gets index 7 % 3 = 1. The check for an empty list
    // also prevents a remainder by zero.
    Show(Free, levels, level, Track::Free, false,
         isFreeBest || Linens.IsEmpty() ? BestLinen : Linens[level % Linens.Count()]);
    Show(Ticket, levels, level, Track::Ticket, !hasTicket, isTicketBest ? BestSilk : Silk);
    // A reached level looks reached even if it holds a best present.
    Level->SetSprite(level <= reached ? LevelOn : isFreeBest || isTicketBest ? LevelBest : LevelOff);
    LevelText->SetText(ToText(level));
    if (Pole) Pole->SetActive(level == reached && reached < levels.Last());
}

void SeasonPassUnitController::Shake(float strength) { m_Strength = strength; }

// The present hops into the basket.
void SeasonPassUnitController::Drop(Track track, const Ref<Transform>& basket) {
    constexpr float Flight = 0.45f;
    const Ref<RewardUnit>& item = (track == Track::Free ? Free : Ticket).Item;
    // A copy flies under the basket's parent, because the line has been refilled by now and the
    // taken cloth is hidden.
    const Ref<SceneObject> flying = Instantiate(item->GetSceneObject(), basket->Parent());
    flying->SetActive(true);
    flying->GetTransform()->SetPosition(item->GetTransform()->Position());
    TweenX(flying->GetTransform(), basket->Position().x, Flight);
    TweenY(flying->GetTransform(), basket->Position().y, Flight).SetEase(Ease::InBack).OnComplete(flying, [flying] {
        Destroy(flying);
    });
}

// Each cloth swings a little later than its neighbour.
void SeasonPassUnitController::OnUpdate() {
    constexpr float Angle = 1.5f, Round = 2.6f, Calming = 2.5f;
    // Strength stays at 1 or more, the constant breeze: after Shake(3.4) it needs (3.4 - 1) / 2.5,
    // about 0.96 seconds, to calm down.
    m_Strength = std::max(1.0f, m_Strength - Calming * Time::Delta());
    // A full swing takes 2.6 seconds, and 0.5 radians per level is a delay of about 0.2 seconds.
    // Before the first row arrives, level 0 is assumed.
    const auto phase =
        static_cast<float>(Time::Seconds()) / Round * 6.2832f - static_cast<float>(m_Row ? m_Row->Level : 0) * 0.5f;
    Free.Cloth->SetLocalEulerAngles({0, 0, m_Strength * Angle * std::sin(phase)});
    Ticket.Cloth->SetLocalEulerAngles({0, 0, m_Strength * Angle * std::sin(phase + 0.7f)});
}
