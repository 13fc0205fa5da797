/*
 * Runs the photo mode as three states: Wait is closed, Idle shows the live island with its
 * buttons, and Preview shows the picture just taken. Show borrows the island's camera state and
 * the lens on its camera, and Hide gives both back. A shot is drawn into a texture of its own,
 * which OnClick_Save passes through Save and Keep to the gallery. Photos are told apart by
 * comparing these texture pointers, so a photo is neither saved twice nor saved again while it is
 * being written.
 */
#include "home/companions/MewkinViewUIController.h"

#include "analytics/MenuLogs.h"
#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/PostEffects.h"
#include "assets/SoundManager.h"
#include "core/device/ShareUtil.h"
#include "engine/async/Reply.h"
#include "engine/draw/Camera.h"
#include "engine/draw/PictureFile.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/RectTransform.h"
#include "engine/platform/Permissions.h"
#include "engine/platform/Screen.h"
#include "engine/platform/Sharing.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"
#include "save/UserData.h"
#include "save/analytics/ActiionLogSaves.h"
#include "social/FriendManager.h"
#include "ui/dialogs/CommonPopup.h"
#include "ui/dialogs/ShareNotice.h"

COMPONENT(MewkinViewUIController, FIELD(SafeArea), FIELD(BlockPreview), FIELD(BlockSaveText), FIELD(SavedPlace),
          FIELD(ShotButton), FIELD(WalkButton), FIELD(DepthMark), FIELD(VignetteMark), FIELD(WalkMark),
          FIELD(RenderPhoto), FIELD(FlashImage), OPERATION(OnClick_Shot), OPERATION(OnClick_Close),
          OPERATION(OnClick_Share), OPERATION(OnClick_Save), OPERATION(OnClick_Depth), OPERATION(OnClick_Vignette),
          OPERATION(OnClick_Walk));

using CameraState = IslandCameraController::CameraState;

static void Play(int32_t sound) { SoundManager::Instance()->Play(sound, {.Port = Define::Common::Port::SE3}); }

void MewkinViewUIController::Show() {
    // Without an island camera the state stays Wait, so IsShow remains false and Cancel does
    // nothing.
    if (!IslandManager::IsExist() || !IslandManager::Instance()->Camera) return;
    m_Lens = PostEffectLens::Of(IslandManager::Instance()->Camera->GetSceneObject());
    IslandManager::Instance()->CameraController->mCameraState = CameraState::ISLAND_FOCUS; // hides the island's icons
    m_State = STATE::Idle;
    GetSceneObject()->SetActive(true);
    SafeArea->SetActive(true);
    BlockPreview->SetActive(false);
    BlockSaveText->GetSceneObject()->SetActive(false);
    // On a friend's island the player can neither take pictures nor walk.
    for (const Ref<SceneObject>& own : {ShotButton, WalkButton}) own->SetActive(!FriendManager::IsVisiting());
    ShowLens();
}

// Walking has to end first: IsWalking is false as soon as the state is Wait, so a later call could
// not switch the avatar camera off. From a walk the camera state goes from TPS_AVATAR through
// ISLAND_FOCUS to NORMAL.
void MewkinViewUIController::Hide() {
    if (IsWalking()) OnClick_Walk();
    GetSceneObject()->SetActive(false);
    if (m_Lens) m_Lens->SetDepth(0);
    if (m_Lens) m_Lens->SetVignette(false);
    // The state becomes Wait in either case, but the camera is reset only if the mode was open. A
    // call while it is closed therefore leaves a camera state set by other code alone.
    if (std::exchange(m_State, STATE::Wait) != STATE::Wait && IslandManager::IsExist())
        IslandManager::Instance()->CameraController->mCameraState = CameraState::NORMAL;
    // A save in progress keeps its picture, since Save holds a shared pointer of its own.
    m_Photo = m_Saved = nullptr;
}

// Goes back one step at a time: from Preview to Idle, and from Idle to Wait through Hide.
void MewkinViewUIController::Cancel() {
    if (m_State == STATE::Wait) return;
    Play(AddressableKeyEnum::RC_SE_014);
    if (m_State == STATE::Idle) return Hide();
    BlockPreview->SetActive(false);
    RenderPhoto->SetTexture(nullptr);
    SafeArea->SetActive(true);
    m_State = STATE::Idle;
    TellAnalytics(false);
}

// Fits the photo into a white frame, which is wider at the bottom.
void MewkinViewUIController::FitPhoto(float aspect) {
    // The longer side decides the scale. A screen of 2:1 gives 1136 x 568 and a frame of 1200 x
    // 688, while one of 1:2 gives 480 x 960 and a frame of 544 x 1080.
    constexpr float Longest = 1136, Tallest = 960;
    const Vector2 size = aspect >= 1 ? Vector2(Longest, Longest / aspect) : Vector2(Tallest * aspect, Tallest);
    const Ref<RectTransform> photo = RenderPhoto->GetSceneObject()->GetRect();
    photo->SetSizeDelta(size);
    photo->Parent()->AsRect()->SetSizeDelta(size + Vector2(64, 120));
}

// Takes a picture of the island without the user interface.
void MewkinViewUIController::OnClick_Shot() {
    if (m_State != STATE::Idle || !IslandManager::IsExist()) return;
    const Ref<Camera> eye = IslandManager::Instance()->Camera;
    // At least one pixel each way, since FitPhoto gets the quotient and divides by it again.
    const int width = std::max(Screen::Get().Width, 1), height = std::max(Screen::Get().Height, 1);
    // Each shot gets a new texture. Reusing the old one would change a picture that is still being
    // saved, and would make OnClick_Save take the new photo for the saved one.
    m_Photo = New<RenderTexture>(width, height);
    // The camera draws once into the photo and then gets its former target back. Otherwise the
    // following frames would go into the photo too, and not to the screen.
    const Shared<RenderTexture> before = eye->Target();
    eye->SetTarget(m_Photo);
    eye->DrawNow();
    eye->SetTarget(before);
    m_State = STATE::Preview;
    FitPhoto(static_cast<float>(width) / static_cast<float>(height));
    RenderPhoto->SetTexture(m_Photo);
    SafeArea->SetActive(false);
    BlockPreview->SetActive(true);
    Play(AddressableKeyEnum::RC_SE_114);
    // A flash of the previous shot may still be fading. Its completion would switch the image off
    // in the middle of the new flash.
    KillTweens(FlashImage);
    FlashImage->GetSceneObject()->SetActive(true);
    FlashImage->SetColor(Color::White);
    TweenAlpha(FlashImage, 0, 1).OnComplete(this, [this] { FlashImage->GetSceneObject()->SetActive(false); });
}

void MewkinViewUIController::OnClick_Share() {
    StartTask(this, ShareNotice::Share(ShareUtil::SaveRenderTexture(m_Photo),
                                       LocalizeManager::GetWording("COMMON_PHOTO_SHARE_BODY_TEXT")));
}

void MewkinViewUIController::OnClick_Save() {
    // Ignores further taps while this very photo is being written.
    if (!m_Photo || m_Photo == m_Saving) return;
    if (m_Photo == m_Saved) return TellSaved(); // it is saved only once
    StartTask(this, Save(m_Photo));
}

// Takes the photo by value, so the picture outlives a Hide during the wait. m_Saved is set only
// after a success, so that a failed photo can be tried again.
Task<> MewkinViewUIController::Save(Shared<RenderTexture> photo) {
    m_Saving = photo;
    const char* failure = co_await Keep(photo);
    m_Saving = nullptr;
    if (failure) co_return co_await TellFailure(failure);
    m_Saved = photo;
    TellAnalytics(true);
    TellSaved();
}

// Saves the photo. Returns the key of an error message, or null.
Task<const char*> MewkinViewUIController::Keep(Shared<RenderTexture> photo) {
    if (!Permissions::Get().MayStorePictures()) {
        // The reply turns the answer of a callback into something that can be awaited. A refusal
        // ends here, before the gallery is called.
        const Reply<bool> answered;
        Permissions::Get().AskToStorePictures(answered);
        if (!co_await answered.Get()) co_return "COMMON_PHOTO_STRAGE_ANNOUNCEMENT";
    }
    const Reply<bool> saved;
    const Callback<bool> tell = saved;
    // The picture's name is the local time in 14 digits, from the year down to the second.
    Gallery::Get().Save("Brindle", Format("{0:yyyyMMddHHmmss}", DateTime::LocalNow()), ToPng(*photo),
                        {this, [this, tell](bool isSaved, const Text& path) {
                             // The path is set before the reply is given, because that reply
                             // resumes Save, which then shows the notice containing this label.
                             SavedPlace->SetText(path);
                             tell(isSaved);
                         }});
    co_return co_await saved.Get() ? nullptr : "COMMON_PHOTO_NOT_KEEP_BODY";
}

Task<> MewkinViewUIController::TellFailure(const char* why) {
    co_await CommonPopup::Ask("CommonPopup", CommonPopup::ButtonType::CloseOnly,
                              LocalizeManager::GetWording("COMMON_PHOTO_NOT_KEEP_TITLE"),
                              LocalizeManager::GetWording(why));
}

// Shows a notice that rises and fades.
void MewkinViewUIController::TellSaved() {
    constexpr float Reading = 2.5f, Rise = 30;
    const Ref<RectTransform> notice = BlockSaveText->GetSceneObject()->GetRect();
    // Remembers the resting height once. Reading it on each call would start a repeated notice
    // from wherever the previous one had risen to.
    if (m_NoticeHeight == 0) m_NoticeHeight = notice->AnchoredPosition().y;
    // Stops both movements of an earlier notice, whose completion would otherwise hide the new one
    // too early. The notice stays for 2.5 seconds, then rises by 30 and fades within one more
    // second.
    KillTweens(notice);
    KillTweens(BlockSaveText);
    notice->SetAnchoredPosition({notice->AnchoredPosition().x, m_NoticeHeight});
    BlockSaveText->SetAlpha(1);
    BlockSaveText->GetSceneObject()->SetActive(true);
    TweenAnchoredY(notice, m_NoticeHeight + Rise, 1).SetDelay(Reading).SetEase(Ease::InBack);
    TweenAlpha(BlockSaveText, 0, 1).SetDelay(Reading).SetEase(Ease::InQuart).OnComplete(this, [this] {
        BlockSaveText->GetSceneObject()->SetActive(false);
    });
}

void MewkinViewUIController::OnClick_Depth() {
    // Any depth above zero counts as on, so 0.4 is switched to 0, and 0 to 1.
    if (m_Lens) m_Lens->SetDepth(m_Lens->Depth() > 0 ? 0.0f : 1.0f);
    ShowLens();
}
void MewkinViewUIController::OnClick_Vignette() {
    if (m_Lens) m_Lens->SetVignette(!m_Lens->HasVignette());
    ShowLens();
}

// Asks the camera instead of keeping a flag, and is false whenever the photo mode is closed.
bool MewkinViewUIController::IsWalking() const {
    return IsShow() && IslandManager::IsExist() &&
           IslandManager::Instance()->CameraController->CheckCameraState(CameraState::TPS_AVATAR);
}

// Switches between the usual camera and one behind the player's cat.
void MewkinViewUIController::OnClick_Walk() {
    if (!IslandManager::IsExist()) return;
    const Ref<IslandCameraController> camera = IslandManager::Instance()->CameraController;
    if (IsWalking()) {
        camera->DisableTPSAvatarCamera();
        // Back to the state that Show has set, not to NORMAL, because the photo mode is still
        // open.
        camera->mCameraState = CameraState::ISLAND_FOCUS;
    } else {
        camera->SwitchTPSAvatarCamera();
    }
    // Asks again after the switch, so the mark follows the camera's real state even if the switch
    // did not take place.
    WalkMark->SetActive(IsWalking());
}

void MewkinViewUIController::ShowLens() {
    if (!m_Lens) return;
    DepthMark->SetActive(m_Lens->Depth() > 0);
    VignetteMark->SetActive(m_Lens->HasVignette());
}

void MewkinViewUIController::TellAnalytics(bool isSaved) const {
    // Counts before sending, so the first report carries 1. The effects are those set at the time
    // of the report, and both count as off without a lens.
    const int32_t taken = ++Data::UserData::Instance()->mActionLogSaves->mTakePhotoNum;
    ActionLog::Send_photo_mode({.count_total = taken,
                                .save_type = isSaved,
                                .flame_depth = m_Lens && m_Lens->Depth() > 0,
                                .flame_prestige = m_Lens && m_Lens->HasVignette()});
}
