/*
 * Builds the numbered list of island stories that can be watched again. ToldStories goes through
 * the progress steps in table order and keeps the story events of passed steps, each with a title
 * from TitleOf. Setup turns them into banners that carry the "clicked" callback, and scrolls to
 * the story watched last.
 */
#include "guide/stories/StoryChapterPanelController.h"

#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/text/Format.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "ui/lists/ScrollViewChildScrollRect.h"
#include "ui/lists/SnapScrollRect.h"

COMPONENT(StorySelectBannerVerticalViewController, BASE(ViewBaseController));
COMPONENT(StoryChapterPanelController, FIELD(VertiacalViewController));

using Kind = IslandData::eProgressType;

// Returns what the player has done in this step. Many steps share a text, and are named after their section instead.
static Text TitleOf(const IslandData::ProgressData& step) {
    // A step whose key is built from its own object name has a text of its own, so that is used
    // directly.
    if (step.textkey == "ISLAND_TASK_" + step.objectname) return step.LocalizeText();
    // The order matters if a step has both events: ReleaseNextSection wins. A param of 7 gives
    // "ISLAND_EPISODE_S0007".
    for (const Kind opens : {Kind::ReleaseNextSection, Kind::ClearMyst})
        if (const auto* event = step.FindEvent(opens))
            return LocalizeManager::GetWording(Format("ISLAND_EPISODE_S{0:D4}", event->param));
    return LocalizeManager::GetWording("ISLAND_EPISODE_" + step.missionkeyword);
}

List<StoryChapterPanelController::Story> StoryChapterPanelController::ToldStories() {
    auto stories = List<Story>::Empty();
    const Shared<Data::User::Island> island = Data::UserData::Instance()->mIsland;
    // Without the table the list is empty. A step with two story events adds two stories with the
    // same title.
    if (const Shared<IslandData> steps = GetTables().IslandMasterData)
        for (const auto& step : steps->progressList)
            for (const auto& event : step->eventlist) {
                const bool isStory =
                    event.eventtypeid == Kind::IslandStory || event.eventtypeid == Kind::ForceIslandStory;
                if (isStory && island->IsPassedProgressId(step->id)) stories.Add({event.param, TitleOf(*step)});
            }
    return stories;
}

void StoryChapterPanelController::Setup(const Callback<>& clicked, const Ref<SnapScrollRect>& pages, int32_t watched) {
    if (const auto child = VertiacalViewController->GetComponent<ScrollViewChildScrollRect>())
        child->ParentScrollRect = pages;
    VertiacalViewController->ClearData();
    int32_t number = 0, first = 0;
    for (const Story& story : ToldStories()) {
        // Compared before the number is raised, because positions start at 0 and titles at 1: the
        // third story sets "first" to 2 and is titled "3. ...". If no story matches, the list
        // starts at the top.
        if (story.Id == watched) first = number;
        VertiacalViewController->AddData(
            New<TableStorySelectBannerViewData>(story.Id, Format("{0}. {1}", ++number, story.Title), clicked));
    }
    VertiacalViewController->UpdateView();
    VertiacalViewController->SetScrollPosition(first);
}
