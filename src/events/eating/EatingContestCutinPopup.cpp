/*
 * Plays the celebration after the player's team takes the lead. InitPopup dresses the cats from
 * the save and shrinks all parts to nothing, then starts Perform, which enlarges them one after
 * another. Show ends when the dialog has closed.
 */
#include "events/eating/EatingContestCutinPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/SoundManager.h"
#include "characters/AvatarPicture.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "events/GameEvent.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EatingContestCutinPopup, BASE(PopupBase), FIELD(Cats), FIELD(Band), FIELD(Title));

Task<> EatingContestCutinPopup::Show(const GameEvent& event, Shared<Data::User::EventEatingContestSave> save) {
    const auto fill = [save](const Ref<EatingContestCutinPopup>& popup) { popup->InitPopup(*save); };
    co_await PopupManager::Instance()->ShowAndWait<EatingContestCutinPopup>(event.AddressOf("Popup_CutIn"),
                                                                            PopupManager::CloseType::Back, fill);
}

void EatingContestCutinPopup::InitPopup(const Data::User::EventEatingContestSave& save) {
    constexpr const char* Poses[] = {"dance", "island_tourist_clap_loop_d"};
    for (int32_t i = 0; i < Cats.Count(); ++i) {
        // The place in Cats equals the GroupID, so the order of the users in the save doesn't
        // matter.
        const auto* found = save.EatingContestUsers.Find([=](const auto& user) { return user->GroupID == i; });
        // The first cat appears even without an entry, because its looks come from the player and
        // not from the list.
        Cats[i]->SetActive(found || i == 0);
        if (!found && i > 0) continue;
        const VisitMyMewkinData looks = i == 0 ? VisitMyMewkinData::OfPlayer() : *(*found)->UserMewkinData;
        // A copy, so that removing the hand items and the effect changes only this picture and not
        // the saved outfit.
        Data::User::DressUpItems outfit = *looks.GetDressUpSaveData();
        outfit.RightHandItemId = outfit.LeftHandItemId = outfit.EffectItemId = -1;
        AvatarPicture::ShowOutfit(Cats[i], outfit, Poses[i % 2]);
    }
    // Only the width is zero, so the band opens sideways. The scales are set before Perform
    // starts, or the parts would be seen at full size first.
    Band->SetLocalScale({1, 0, 1});
    Title->SetLocalScale({0, 0, 1});
    for (const Ref<SceneObject>& cat : Cats) cat->GetTransform()->SetLocalScale({0, 0, 1});
    StartTask(this, Perform());
}

// Opens the band, lets the cats leap in one after another, and drops the words.
Task<> EatingContestCutinPopup::Perform() {
    constexpr float Opens = 0.25f, Leaps = 0.3f, Lands = 0.3f, Larger = 1.6f;
    co_await TweenScale(Band, 1, Opens).SetEase(Ease::OutBack);
    // Each leap is awaited, so two cats take 0.6 seconds, and the words follow 0.85 seconds after
    // the start.
    for (const Ref<SceneObject>& cat : Cats) co_await TweenScale(cat->GetTransform(), 1, Leaps).SetEase(Ease::OutBack);
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_055, {.Priority = 127});
    // The title was invisible until now. It appears too large and shrinks to 1, which looks like a
    // fall.
    Title->SetLocalScale({Larger, Larger, 1});
    co_await TweenScale(Title, 1, Lands).SetEase(Ease::OutBack);
}
