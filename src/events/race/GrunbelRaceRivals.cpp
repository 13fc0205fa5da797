/*
 * Fills in the names, the cats and the number of the race each time the object is enabled. It
 * reads them through a temporary RaceDuel on the current save, without asking the server.
 */
#include "events/race/GrunbelRaceRivals.h"

#include "assets/LocalizeManager.h"
#include "characters/AvatarPicture.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/ScheduleManager.h"
#include "events/race/RaceDuel.h"
#include "save/UserData.h"
#include "save/player/Player.h"

COMPONENT(GrunbelRaceRivals, FIELD(Player1), FIELD(Player2), FIELD(Player1Name), FIELD(Player2Name), FIELD(RaceCount));

void GrunbelRaceRivals::OnEnable() {
    const auto save = ScheduleManager::IsExist() ? ScheduleManager::Instance()->mCurrentSave_GrunbelRace() : nullptr;
    // RaceDuel uses the save in its constructor, so without one everything stays as it is.
    if (!save) return;
    const RaceDuel duel(save);
    const Shared<RaceDuel::Racer>& rival = duel.Rival();
    const auto show = [](const Ref<SceneObject>& place, const VisitMyMewkinData& looks, const char* motion) {
        // Works on a copy, as emptying the hands must not change the outfit that the racer really
        // wears.
        Data::User::DressUpItems outfit = *looks.GetDressUpSaveData();
        outfit.RightHandItemId = outfit.LeftHandItemId = -1; // they hold the reins
        AvatarPicture::ShowOutfit(place, outfit, motion);
    };
    Player1Name->SetText(Data::UserData::Instance()->mPlayer->UserName);
    Player2Name->SetText(rival ? rival->Name : Text(""));
    // Without a rival the second cat is hidden and its name left blank.
    Player2->SetActive(rival != nullptr);
    show(Player1, VisitMyMewkinData::OfPlayer(), "island_angler_expect");
    if (rival) show(Player2, *rival->UserMewkinData, "island_guide_stand_grunbelrace");
    RaceCount->SetText(Format(LocalizeManager::GetWording("SPRANKING_GRUNBELRACE_RACECOUNT"), duel.Count()));
}
