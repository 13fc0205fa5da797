#include "app/TalkView.h"
#include "app/states/GameStateManager.h"
#include "engine/async/Reply.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/TalkArea.h"
#include "island/IslandManager.h"
#include "island/IslandSky.h"
#include "ui/dialogs/PopupManager.h"

#include <charconv>

// The commands for fades, backgrounds, shaking and the sky.

namespace {

// Reads colours such as "FF8000", "0xFF8000" or "#FF8000FF".
Nullable<Color> ReadColor(const Text& text) {
    const Text digits = text.Replace("0x", "").Replace("#", "");
    const std::string_view view = digits.View();
    uint32_t number = 0;
    const auto [end, error] = std::from_chars(view.data(), view.data() + view.size(), number, 16);
    if (error != std::errc() || end != view.data() + view.size() || view.empty()) return {};
    const auto part = [&](int shift) { return static_cast<float>(number >> shift & 0xFF) / 255; };
    if (view.size() > 6) return Color(part(24), part(16), part(8), part(0));
    return Color(part(16), part(8), part(0), 1);
}

Ref<CanvasGroup> Cover(StoryDemoManager& story, float alpha) {
    const Ref<CanvasGroup> filter = story.View().TalkFadeFilter;
    KillTweens(filter);
    filter->SetAlpha(alpha);
    filter->GetSceneObject()->SetActive(true);
    return filter;
}

void Paint(const Ref<CanvasGroup>& filter, const Text& color) {
    const Nullable<Color> read = ReadColor(color);
    if (const Ref<Image> image = filter->GetComponent<Image>(); image && read.HasValue()) image->SetColor(read.Value());
}

// Deletes cached dialogs while the screen is covered.
void FreeDialogs() {
    if (PopupManager::Instance()->GetActivePopupCount() < 1) PopupManager::Instance()->DeleteAll();
}

Routine Fade(Ref<CanvasGroup> filter, float to, float seconds) {
    if (seconds > 0) co_await TweenAlpha(filter, to, seconds).CompleteOnDisable(filter->GetSceneObject());
    filter->SetAlpha(to);
}

} // namespace

Routine StoryCommands::CmdFadeIn(StoryDemoManager& story, StoryLine line) {
    const Ref<CanvasGroup> filter = Cover(story, 1);
    Paint(filter, line.At(2));
    std::exchange(story.mCmdFirstFadeInStartCB, {})();
    FreeDialogs();
    co_await Fade(filter, 0, line.Float(1));
    filter->GetSceneObject()->SetActive(false);
    co_await Frame();
}
void StoryCommands::SkipFadeIn(StoryDemoManager& story, const StoryLine&) {
    Cover(story, 0)->GetSceneObject()->SetActive(false);
    std::exchange(story.mCmdFirstFadeInStartCB, {})(); // the caller waits for it to show the screen
}

Routine StoryCommands::CmdFadeOut(StoryDemoManager& story, StoryLine line) {
    const Ref<CanvasGroup> filter = Cover(story, 0);
    Paint(filter, line.At(2));
    co_await Fade(filter, 1, line.Float(1));
    co_await Frame();
    FreeDialogs();
}
void StoryCommands::SkipFadeOut(StoryDemoManager& story, const StoryLine&) { Cover(story, 1); }

// Covers the screen for a moment, while something changes on the island.
Routine StoryCommands::CmdBlink(StoryDemoManager& story, StoryLine) {
    constexpr float Half = 0.5f;
    const Ref<CanvasGroup> filter = Cover(story, 0);
    Paint(filter, "000000");
    co_await Fade(filter, 1, Half);
    co_await Frame();
    std::exchange(story.mCmdFirstFadeInStartCB, {})();
    co_await Fade(filter, 0, Half);
    filter->GetSceneObject()->SetActive(false);
}

Routine StoryCommands::CmdScFadeOut(StoryDemoManager&, StoryLine) {
    const Reply<bool> covered;
    GameStateManager::Instance()->ScreenShotFadeStart(covered.Tells(true));
    co_await covered.Get();
}

Routine StoryCommands::CmdBgIn(StoryDemoManager& story, StoryLine line) {
    const Reply<bool> loaded, shown;
    story.Area().ChangeBg(line.At(0), loaded.Tells(true));
    co_await loaded.Get();
    story.Area().BgEnable(true);
    story.Area().BgFade(0, 1, line.Float(1), shown.Tells(true));
    co_await shown.Get();
}
Routine StoryCommands::SkipBgIn(StoryDemoManager& story, StoryLine line) {
    const Reply<bool> loaded;
    story.Area().ChangeBg(line.At(0), loaded.Tells(true));
    co_await loaded.Get();
    story.Area().BgEnable(true);
    story.Area().BgFadeSkip(1);
}

Routine StoryCommands::CmdBgColor(StoryDemoManager& story, StoryLine line) {
    const Reply<bool> changed;
    story.Area().BgEnable(true);
    story.Area().BgFadeColor(line.Float(1), line.Float(2), line.Float(0), changed.Tells(true));
    co_await changed.Get();
}
void StoryCommands::SkipBgColor(StoryDemoManager& story, const StoryLine& line) {
    story.Area().BgEnable(true);
    story.Area().BgFadeColorSkip(line.Float(2));
}

Routine StoryCommands::CmdBgOut(StoryDemoManager& story, StoryLine line) {
    const Reply<bool> gone;
    story.Area().BgFade(1, 0, line.Float(0), gone.Tells(true));
    co_await gone.Get();
    story.Area().BgEnable(false);
}
void StoryCommands::SkipBgOut(StoryDemoManager& story, const StoryLine&) {
    story.Area().BgFadeSkip(0);
    story.Area().BgEnable(false);
}

Routine StoryCommands::CmdShake(StoryDemoManager& story, StoryLine line) {
    const float seconds = line.Float(0);
    if (seconds <= 0) co_return;
    TweenShake(story.View().TalkObject, seconds, {20, 20, 0});
    if (line.Float(1) == 0) co_await Seconds(seconds);
}

void StoryCommands::CmdSkyColor(StoryDemoManager&, const StoryLine& line) {
    if (!IslandManager::IsExist()) return;
    IslandManager::Instance()->Sky->ChangeSkyColor(ReadColor(line.At(0)).ValueOr(Color::Black),
                                                   ReadColor(line.At(1)).ValueOr(Color::Black), line.Float(2),
                                                   line.Float(3), line.Float(4));
}
void StoryCommands::CmdSkyReset(StoryDemoManager&, const StoryLine&) {
    if (IslandManager::IsExist()) IslandManager::Instance()->Sky->ResetSkyColor();
}
