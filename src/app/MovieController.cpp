/*
 * Loads a video clip, plays it into a texture and lays timed subtitles over it. The clip arrives
 * in a callback after SetMovieData, so Play does nothing until IsReady is true. The natural end
 * and Skip both set IsEnd, for which the owner waits; IsMovieSkip tells the two apart.
 */
#include "app/MovieController.h"

#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "design/events/ABTestManager.h"
#include "engine/draw/RenderTexture.h"
#include "engine/platform/VideoPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "events/ScheduleHooks.h"

using ABTestManager::OpeningSkipState;

DESCRIBE(MovieController::Superimpose, FIELD(StartTime), FIELD(EndTime), FIELD(KeyName), FIELD(LanguageFlg));
COMPONENT(MovieController, FIELD(Player), FIELD(OutputImage), FIELD(address), FIELD(SuperimposeList),
          FIELD(SuperimposeText), FIELD(BtnSkip), OPERATION(SetMovieData), OPERATION(Play), OPERATION(OnClick_Skip));

void MovieController::SetMovieData() {
    const auto take = [this](const Shared<VideoClip>& clip) { Player->SetClip(clip); };
    ResManager::Instance()->AddressableLoadAsset<VideoClip>(address, {this, take}, ResManager::CachePriority::None);
}

bool MovieController::IsReady() const { return Player && Player->Clip(); }

void MovieController::Play() {
    if (!IsReady()) return;
    const auto picture = New<RenderTexture>(1920, 1080, RenderFormat::RGBA8, false);
    Player->SetTarget(picture);
    OutputImage->SetTexture(picture);
    Player->OnEnd.Set(this, [this] { IsEnd = true; });
    // In this state of the test the player has to watch the movie, so the button disappears.
    if (ScheduleHooks::GetOpeningSkipState() == OpeningSkipState::DisableSkipMovie) BtnSkip->SetActive(false);
    Player->Play();
}

void MovieController::OnUpdate() {
    if (!Player->IsPlaying() || IsEnd) return;
    // The language's number selects a bit: number 2 gives the mask 4, which matches a LanguageFlg
    // of 6 but not one of 3.
    const int32_t language = 1 << static_cast<int32_t>(LocalizeManager::Language());
    const float now = Player->Seconds();
    // The start belongs to the span and the end doesn't, so of two subtitles for 1 to 3 and 3 to 5
    // seconds, the second is due at exactly 3.
    const Superimpose* due = SuperimposeList.Find([&](const Superimpose& one) {
        return (one.LanguageFlg & language) != 0 && one.StartTime <= now && now < one.EndTime;
    });
    // The empty text clears the last subtitle in the gaps between two spans.
    SuperimposeText->SetText(due ? LocalizeManager::GetWording(due->KeyName) : "");
}

void MovieController::Skip() {
    IsEnd = IsMovieSkip = true;
    Player->Stop();
    if (ScheduleHooks::GetOpeningSkipState() == OpeningSkipState::SkipMovieAndStory)
        ScheduleHooks::EnableOpeningSkip(ABTestManager::OpeningSkipTiming::OpeningMovie);
}
