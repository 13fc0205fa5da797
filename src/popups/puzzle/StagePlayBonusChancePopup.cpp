/*
 * Plays an announcement chosen by its key, and lets the caller wait until it is over. Perform
 * loads the template, places a copy above the dialogs and waits for that object to disappear; the
 * component destroys its own object when the animation has ended.
 */
#include "popups/puzzle/StagePlayBonusChancePopup.h"

#include "app/UIRoot.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/async/Reply.h"
#include "engine/frame/Time.h"
#include "engine/objects/Template.h"
#include "engine/ui/Canvas.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(StagePlayBonusChancePopup, FIELD(Stage), FIELD(Out), OPERATION(OnClick_Next));

namespace {

constexpr double LongestSeconds = 6;

} // namespace

Task<> StagePlayBonusChancePopup::Show() { return Perform(AddressableKeyEnum::StagePlayBonusChance); }
Task<> StagePlayBonusChancePopup::ShowBingoChance() { return Perform(AddressableKeyEnum::BingoStagePlayTripleChance); }
Task<> StagePlayBonusChancePopup::ShowMewkinChance() { return Perform(AddressableKeyEnum::StagePlayMewkinChance); }

Task<> StagePlayBonusChancePopup::Perform(int32_t key) {
    const Reply<Shared<Template>> loaded;
    // These handlers answer with null, so a failed load ends the wait and the caller goes on
    // without an announcement.
    ResManager::Instance()->AddressableLoadAsset<Template>(key, loaded, ResManager::CachePriority::Scene,
                                                           loaded.Tells<Types::WebRequestException>(nullptr),
                                                           loaded.Tells(nullptr));
    const Shared<Template> original = co_await loaded.Get();
    if (!original) co_return;
    const Ref<SceneObject> shown = ResManager::InstantiateSceneObject(original, UIRoot::AboveDialogs());
    // Measured in real time, so that the limit also holds while game time is paused.
    const double latest = Time::RealSeconds() + LongestSeconds;
    co_await Until([&] { return !shown || Time::RealSeconds() > latest; });
    if (shown) Destroy(shown);
}

void StagePlayBonusChancePopup::OnStart() { SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_062); }

void StagePlayBonusChancePopup::OnUpdate() {
    if (Stage && !Stage->HasEnded()) return;
    // The exchange empties Out, so the leaving state starts once; when that has ended too, the
    // object is destroyed.
    if (const Text out = std::exchange(Out, {}); Stage && !out.IsEmpty()) Stage->Play(out, 0, 0);
    else Destroy(GetSceneObject());
}
