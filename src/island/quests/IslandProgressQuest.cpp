/*
 * Plays the arrival of a monster at its step, by passing the work on to the section controller
 * that owns the monster and its frightened cat. Appear has to be awaited, as its stages follow
 * each other: monster, sign, cat.
 */
#include "island/quests/IslandProgressQuest.h"

#include "engine/async/Reply.h"
#include "engine/async/Wait.h"
#include "engine/cameras/VirtualCamera.h"
#include "island/quests/IslandSectionQuestController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "ui/dialogs/WarningPopup.h"

COMPONENT(IslandProgressQuest, FIELD(SectionController), FIELD(PerformnaceCamera));
COMPONENT(IslandProgressRepelQuest, BASE(IslandProgressQuest));
COMPONENT(IslandProgressBossQuest, BASE(IslandProgressQuest));
COMPONENT(IslandProgressDrubbo, BASE(IslandProgressQuest));

Task<> IslandProgressQuest::Appear() {
    constexpr float ToLoad = 0.3f;
    if (!SectionController) co_return;
    SectionController->UpdateSection();
    // Only starts loading the model. The pause gives it time to arrive, as its sign can't be found
    // before; if it is late, the sign is skipped.
    co_await Seconds(ToLoad);
    // Checked again after each wait, since the section may be gone by then.
    if (SectionController) co_await SectionController->CreateMonsterIcon();
    if (SectionController) co_await SectionController->AppearMewkin();
}

Task<> IslandProgressQuest::PerformWarning() {
    const Reply<bool> closed;
    WarningPopup::Show(closed);
    co_await closed.Get();
}

void IslandProgressQuest::ChangeAnime(const Text& animeName) const {
    if (!SectionController) return;
    const int32_t who = SectionController->MewkinData.MewkinId;
    const auto cat = IslandManager::Instance()->Residents->GetMewkinResidentFromMewkinId(who);
    if (cat) cat->PlayAnimation(animeName, 0, 0);
}
