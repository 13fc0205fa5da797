#include "events/eating/EatingContestCutinPopup.h"

#include "characters/AvatarPicture.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/text/Format.h"
#include "events/GameEvent.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EatingContestCutinPopup, BASE(PopupBase), FIELD(Cats));

Task<> EatingContestCutinPopup::Show(const GameEvent& event, Shared<Data::User::EventEatingContestSave> save) {
    const auto fill = [save](const Ref<EatingContestCutinPopup>& popup) { popup->InitPopup(*save); };
    co_await PopupManager::Instance()->ShowAndWait<EatingContestCutinPopup>(event.AddressOf("Popup_CutIn"),
                                                                            PopupManager::CloseType::Back, fill);
}

void EatingContestCutinPopup::InitPopup(const Data::User::EventEatingContestSave& save) {
    constexpr const char* Poses[] = {"dance", "island_tourist_clap_loop_d"};
    for (int32_t i = 0; i < Cats.Count(); ++i) {
        const auto* found = save.EatingContestUsers.Find([=](const auto& user) { return user->GroupID == i; });
        Cats[i]->SetActive(found || i == 0);
        if (!found && i > 0) continue;
        const VisitMyMewkinData looks = i == 0 ? VisitMyMewkinData::OfPlayer() : *(*found)->UserMewkinData;
        Data::User::DressUpItems outfit = *looks.GetDressUpSaveData();
        outfit.RightHandItemId = outfit.LeftHandItemId = outfit.EffectItemId = -1;
        AvatarPicture::ShowOutfit(Cats[i], outfit, Poses[i % 2]);
    }
}
