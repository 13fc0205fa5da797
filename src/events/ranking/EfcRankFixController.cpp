/*
 * Creates the effect from its template, fills in the place and waits for its animation to end
 * before destroying it.
 */
#include "events/ranking/EfcRankFixController.h"

#include "assets/LocalizeManager.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/draw/Sprite.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(EfcRankFixController, FIELD(TextRank), FIELD(Medal), FIELD(Medals), FIELD(Thanks));

Task<> EfcRankFixController::Play(Shared<Template> effect, Ref<Transform> over, int32_t place) {
    const Ref<EfcRankFixController> shown = Instantiate(effect->Get<EfcRankFixController>(), over);
    if (!shown) co_return;
    shown->TextRank->SetText(Format(LocalizeManager::GetWording("EFCRANKFIX_RANK"), place));
    // With three medals, places 1 to 3 show one, and place 4 shows the thanks instead.
    const bool isFirst = place <= shown->Medals.Count();
    // Place 1 takes the sprite at index 0; the lower bound keeps a place of 0 from giving index
    // -1.
    if (isFirst) shown->Medal->SetSprite(shown->Medals[std::max(place, 1) - 1]);
    shown->Medal->SetEnabled(isFirst);
    shown->Thanks->SetActive(!isFirst);
    const Ref<Animator> motion = shown->GetComponent<Animator>();
    // Without an animator the wait ends at once.
    co_await Until([&] { return !motion || motion->CurrentState().NormalizedTime >= 1; });
    if (shown) Destroy(shown->GetSceneObject());
}
