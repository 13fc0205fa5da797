/*
 * Shows the opening pictures while the game loads, and gives way to the title. Prepare loads the
 * pictures while the group is still transparent, Show makes it visible and starts Run, and Run
 * leads through the logo, the storage check, the animation and the fade. Run and a tap both end in
 * Hide, which starts the title's flash animation and destroys the splash. IsTitleReady holds both
 * back until the title can take over.
 */
#include "app/title/Splash.h"

#include "app/GameMain.h"
#include "app/states/GameState.h"
#include "app/states/GameStateManager.h"
#include "app/title/FirstSteps.h"
#include "app/title/GameStateTitle.h"
#include "assets/AddressablePseudo.h"
#include "assets/DownloadManager.h"
#include "assets/LocalizeManager.h"
#include "assets/ResManager.h"
#include "core/define/ActionLog.h"
#include "core/define/OtherFlag.h"
#include "core/device/ScreenUtil.h"
#include "engine/anim/Animator.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/ui/Image.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(Splash, FIELD(Area), FIELD(Group), FIELD(Logo), FIELD(Background), FIELD(Warning), FIELD(Title), FIELD(Maker),
          OPERATION(OnClick_Splash));

namespace {

constexpr float FadeSeconds = 0.5f, ShownSeconds = 2, LongestPicture = 10;
constexpr float NarrowestScreen = 0.5625f; // width / height; on narrower screens the pictures are scaled down

// Sprite names by LANGUAGE.
constexpr const char* Warnings[] = {"warning_ja", "warning_en", "warning_fr", "warning_it", "warning_de",
                                    "warning_es", "warning_tw", "warning_cn", "warning_ko", "warning_br"};

} // namespace

Routine Splash::Prepare() {
    Group->SetAlpha(0);
    const Types::Size screen = ScreenUtil::GetScreenSize();
    // A 1080 x 2400 screen has a ratio of 0.45, and 0.45 / 0.5625 scales the pictures to 0.8. At
    // 1080 x 1920 or wider the scale stays 1.
    const float scale = std::min(1.0f, float(screen.Width) / float(screen.Height) / NarrowestScreen);
    Area->SetLocalScale({scale, scale, scale});

    // Shared with the callbacks, so that the flag remains valid for them even if this routine is
    // gone before they are called. A failed load sets it too; otherwise the start would wait here
    // forever.
    const auto answered = std::make_shared<bool>(false);
    const Callback<> end(this, [answered] { *answered = true; });
    const auto show = [this, answered](const Shared<SpriteAtlas>& atlas) {
        const auto language = static_cast<size_t>(LocalizeManager::Language());
        const char* warning = language < std::size(Warnings) ? Warnings[language] : "";
        const std::pair<Ref<Image>, const char*> pictures[] = {
            {Warning, warning}, {Title, "titlebg"}, {Maker, "orvanelogo"}};
        // A sprite that the atlas doesn't have leaves the image as it was.
        for (const auto& [image, name] : pictures)
            if (const Shared<Sprite> sprite = atlas->GetSprite(name)) image->SetSprite(sprite);
        *answered = true;
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>("TitleUIAtlas", {this, show},
                                                              ResManager::CachePriority::Scene, {this, end}, end);
    co_await Until([&] { return *answered; });
}

void Splash::OnUpdate() {
    const Ref<RectTransform> picture = Title->GetTransform()->AsRect();
    const Vector2 window = GetTransform()->AsRect()->GetRect().Size(), size = picture->GetRect().Size();
    // The larger ratio makes the picture cover the window without gaps, and the rest hangs over.
    // For a window of 1080 x 2400 and a picture of 1080 x 1920 the ratios are 1 and 1.25, so it
    // grows to 1350 x 2400.
    const float covers = std::max(window.x / size.x, window.y / size.y);
    picture->SetLocalScale({covers, covers, 1});
}

void Splash::Show() {
    GetSceneObject()->SetActive(true);
    Group->SetAlpha(1);
    m_Running = StartRoutine(Run());
}

// Tells the player that there isn't enough storage to unpack the built-in data, and ends the program.
Task<> Splash::AskForRoom(int64_t size) {
    // The storage check can come before the texts are loaded, and the dialog needs them.
    co_await Until([] { return LocalizeManager::IsLoaded(); });
    PopupManager::Instance()->ChangeCanvas("UIRoot/FrontCanvas");
    const Text text = Format(LocalizeManager::GetWording("RESOURCEDL_BUILDIN_NOT_ENOUGH_STORAGE").View(),
                             DownloadManager::MegabytesNeeded(size));
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "", text);
    GameMain::ApplicationQuit();
}

// Run sets m_IsEnoughStorage. Once it has found too little room, this stays false, so a tap can't
// close the splash while the storage dialog is open.
bool Splash::IsTitleReady() const {
    const Ref<GameState> state = GameStateManager::Instance()->GetGameState();
    return m_IsEnoughStorage && state && state->IsReady();
}

Routine Splash::Run() {
    co_await RealSeconds(ShownSeconds);
    const Shared<AddressablePseudo> layer = AddressablePseudo::Instance();
    const int64_t size = layer->GetBuiltinDataSize(layer->GetAllLabels());
    // With nothing to unpack, the free storage doesn't matter.
    m_IsEnoughStorage = size == 0 || DownloadManager::IsEnoughStorageCapacity(size);
    if (!m_IsEnoughStorage) {
        co_await AskForRoom(size);
        co_return;
    }
    co_await Until([] { return LocalizeManager::IsLoaded() && GameMain::IsLoaded; });
    // Not awaited, so the title picture changes its colour while the logo fades out.
    TweenColor(Title, Color::White, FadeSeconds);
    co_await TweenAlpha(Logo, 0, FadeSeconds);
    Background->Play("mov");
    // An animation that doesn't report its end holds the splash for 10 seconds at most.
    const double limit = Time::RealSeconds() + LongestPicture;
    co_await UntilLater([&] { return Background->HasEnded() || Time::RealSeconds() > limit; });
    // Has no time limit: if the title isn't ready after the animation, the splash stays in front
    // of it.
    co_await Until([this] { return IsTitleReady(); });
    co_await TweenAlpha(Group, 0, FadeSeconds);
    Hide();
}

void Splash::OnClick_Splash() {
    if (IsTitleReady()) Hide();
}

void Splash::Hide() {
    NoteFirstStep(Define::OtherFlag::Id::FirstSplash, Define::ActionLog::STEP::SYSTEM_CAUTION);
    // If another state is current, there is no title to animate, and the splash is just removed.
    if (const Ref<GameStateTitle> title = GameStateManager::Instance()->GetGameState<GameStateTitle>())
        title->PlayFlashAnimation();
    // GameStateTitle::FinishStart waits until the UI root has no splash, so the last part of the
    // title's start goes on only after this.
    Destroy(GetSceneObject());
}
