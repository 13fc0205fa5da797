/*
 * Counts the steps that are missing until the next land opens, and shows the number on a sign.
 * OnLateUpdate counts again only when the number of steps made has changed, as CountSteps searches
 * through the table. The sign shows while the count is above 0 and icons may show.
 */
#include "island/signs/NextSectionCounterController.h"

#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "island/IslandFocus.h"
#include "save/UserData.h"
#include "save/island/Island.h"

COMPONENT(NextSectionCounterController, FIELD(CheckProgress), FIELD(DispObject), FIELD(Text));

// Follows the conditions of the steps, since their numbers say nothing: some steps stand behind this one in the table,
// but come before it.
int32_t NextSectionCounterController::CountSteps() const {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    const Data::User::Island& save = *Data::UserData::Instance()->mIsland;
    constexpr auto Opens = IslandData::eProgressType::ReleaseArea;
    // Goes through the steps that open lands, up to the first that isn't passed. It ends at -1
    // without a table or when all are passed.
    int32_t next = table ? table->GetNextEventProgress(Opens, -1) : -1;
    while (next >= 0 && save.IsPassedProgressId(next)) next = table->GetNextEventProgress(Opens, next);
    // Only the sign of the land that opens next gets a number; the signs of later lands get 0 and
    // stay hidden.
    if (next < 0 || next != CheckProgress) return 0;
    List<int32_t> missing = {next};
    // The list grows while the loop runs, so it is walked by index. If step 19 needs 18 and 17, 18
    // is passed and 17 needs 16, it becomes 19, 17, 16, and the count is 3, with the opening step
    // included.
    for (int32_t i = 0; i < missing.Count(); ++i)
        for (const engine::Text& before : table->GetProgressDataFromId(missing[i])->unlockconditions) {
            const int32_t id = table->GetProgressIdFromObjectName(before);
            // Contains keeps a step that two others need from counting twice, and lets the loop
            // end even if conditions lead round in a circle.
            if (id >= 0 && !save.IsPassedProgressId(id) && !missing.Contains(id)) missing.Add(id);
        }
    return missing.Count();
}

void NextSectionCounterController::OnLateUpdate() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    if (!island || !island->Camera) return;
    const int32_t made = Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->ProgressList.Count();
    // m_Made starts at -1, which no count equals, so the first pass always counts.
    if (std::exchange(m_Made, made) != made) {
        m_Left = CountSteps();
        Text->SetText(Format("{0}", m_Left));
    }
    const bool isShown = m_Left > 0 && island->Focus->IsDispIcon3D();
    if (DispObject->IsActive() != isShown) DispObject->SetActive(isShown);
    if (!isShown) return;
    // The sign tilts towards the viewer, but doesn't turn.
    const Vector3 at = GetTransform()->Position(), eye = island->Camera->GetTransform()->Position();
    GetTransform()->SetRotation(Quaternion::LookRotation({0, at.y - eye.y, at.z - eye.z}));
}
