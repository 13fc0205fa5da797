/*
 * Offers an extra prize in the stage dialog and shows it in one of three blocks. StageChance draws
 * and keeps the prize, while this component reads the outcome and turns it into dialogs, texts and
 * models. Settle leads the way: it hides the blocks, lets StageChance decide, presents a newly
 * drawn prize and then shows it. Whether a prize is on offer is read from the blocks themselves,
 * so that a prize whose data can't be found counts as not shown.
 */
#include "popups/puzzle/StagePlayChance.h"

#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/EnvironmentBiologyData.h"
#include "design/items/ItemHelper.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/companions/MewkinChancePopup.h"
#include "popups/puzzle/StagePlayBonusChancePopup.h"
#include "popups/puzzle/StagePlayCat.h"
#include "puzzle/stage/StageChance.h"
#include "session/StageContext.h"
#include "ui/dialogs/UiHooks.h"

COMPONENT(StagePlayChance, FIELD(MewkinChanceBlock), FIELD(EnvironmentBiologyChanceBlock), FIELD(ItemChanceBlock),
          FIELD(Mewkin), FIELD(EnvironmentBiology), FIELD(TextMewkinName), FIELD(TextEnvironmentBiologyName),
          FIELD(ItemNum), FIELD(ItemIcon));

using Define::Item::BonusChanceType;
using Define::Stage::StageType;

namespace {

BonusChanceType KindOf(const StageChance::Prize& prize) { return static_cast<BonusChanceType>(prize.ChanceType); }

} // namespace

void StagePlayChance::Hide() {
    for (const auto& block : {MewkinChanceBlock, EnvironmentBiologyChanceBlock, ItemChanceBlock})
        block->SetActive(false);
}

void StagePlayChance::Skip() {
    Hide();
    // Although nothing is shown, the chance stays valid in the stage context if a prize with an Id
    // above 0 is promised to beginners.
    GetStageContext().PuzzleMewkinChanceValidStage = StageChance::PromisedToBeginners().Id > 0;
}

bool StagePlayChance::IsShown() const {
    return MewkinChanceBlock->IsActive() || EnvironmentBiologyChanceBlock->IsActive() || ItemChanceBlock->IsActive();
}

Task<> StagePlayChance::Settle() {
    StageContext& stage = GetStageContext();
    Hide();
    // Stages of other types get no draw and take the same path as a skipped prize.
    const bool isDrawn = stage.mStageType == StageType::Normal || stage.mStageType == StageType::EndContents;
    if (!isDrawn) {
        Skip();
        co_return;
    }
    // Set before the draw and whatever its result, so it is true even for State::None.
    stage.PuzzleMewkinChanceValidStage = true;
    const StageChance::State state = StageChance::Settle();
    // The block appears only after the presentation has ended, so it doesn't give the prize away.
    // A prize in another state than Drawn or None skips the presentation.
    if (state == StageChance::State::Drawn) co_await Present();
    if (state != StageChance::State::None) Show();
}

Task<> StagePlayChance::Present() {
    // A copy, because the coroutine waits for dialogs below. Show can use a reference, since it
    // runs through without a wait.
    const StageChance::Prize prize = StageChance::Current();
    const BonusChanceType kind = KindOf(prize);
    if (kind == BonusChanceType::Bonus) {
        co_await StagePlayBonusChancePopup::Show();
        StagePlayCat::Step(false);
        co_return;
    }
    const bool isMewkin = kind == BonusChanceType::Mewkin;
    // A prize without data ends here, before the cat is sent aside. Show leaves its block hidden
    // for the same reason.
    if (isMewkin ? !MewkinData::Find(prize.Id) : !EnvironmentBiologyData::Find(prize.Id)) co_return;
    // Otherwise the cat would be hidden in the middle of its entry.
    co_await StagePlayCat::WaitUntilHere();
    StagePlayCat::Step(true);
    co_await (isMewkin ? MewkinChancePopup::Show(prize.Id) : MewkinChancePopup::ShowEnvironment(prize.Id));
    StagePlayCat::Step(false);
}

void StagePlayChance::Show() {
    const StageChance::Prize& prize = StageChance::Current();
    switch (KindOf(prize)) {
        case BonusChanceType::Mewkin: {
            const auto info = MewkinData::Find(prize.Id);
            if (!info) return;
            TextMewkinName->SetText(info->LocalizeMewkinName());
            MewkinChanceBlock->SetActive(true);
            UiHooks::ShowMewkin(Mewkin, prize.Id, info->chancewaitanimation);
            break;
        }
        case BonusChanceType::EnvironmentBiology: {
            const auto info = EnvironmentBiologyData::Find(prize.Id);
            if (!info) return;
            TextEnvironmentBiologyName->SetText(info->LocalizeName());
            EnvironmentBiologyChanceBlock->SetActive(true);
            UiHooks::ShowEnvironmentBiology(EnvironmentBiology, prize.Id, info->waitanimation);
            break;
        }
        case BonusChanceType::Bonus:
            ItemNum->SetText(Format("x{0}", prize.Num));
            // The sprite comes through a callback, and the block is turned on without waiting for
            // it.
            ItemHelper::GetIconSprite(prize.Id,
                                      {this, [this](const Shared<Sprite>& icon) { ItemIcon->SetSprite(icon); }});
            ItemChanceBlock->SetActive(true);
            break;
    }
}
