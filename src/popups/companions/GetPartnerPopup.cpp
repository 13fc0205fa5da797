/*
 * Presents a partner: a viewer draws it into a texture, the image runs in from the side, and then
 * the buttons appear. Show fills the popup through InitPopup, which prepares the texts and the
 * texture and starts Enter. Until Enter has shown the buttons, the back key does nothing.
 * OnClick_Set saves the partner and sets m_IsSet, which Show returns once the dialog has closed.
 */
#include "popups/companions/GetPartnerPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "characters/Partner.h"
#include "characters/PartnerViewer.h"
#include "core/StringUtils.h"
#include "core/define/Anime.h"
#include "core/define/Common.h"
#include "core/device/ScreenUtil.h"
#include "core/device/ShareUtil.h"
#include "design/DesignTables.h"
#include "design/companions/PartnerDatas.h"
#include "engine/async/Reply.h"
#include "engine/draw/RenderTexture.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Scene.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "puzzle/PuzzleGame.h"
#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/player/Player.h"
#include "ui/dialogs/PopupManager.h"
#include "ui/dialogs/ShareNotice.h"

COMPONENT(GetPartnerPopup, BASE(PopupBase), FIELD(PartnerScreen), FIELD_AS(Viewer, "PartnerViewer"), FIELD(Effect),
          FIELD(Deco), FIELD(Buttons), FIELD(Set), FIELD_AS(ShareBtn, "Share"), FIELD(Cancel), FIELD_AS(OKBtn, "OK"),
          FIELD(Title), FIELD(Desc), OPERATION(OnClick_Set), OPERATION(OnClick_Share));

using Anim = Define::Anime::PATNER_ANIMIDX;

namespace {

// Gives an empty name if the table or the partner is missing.
Text NameOf(int32_t partnerId) {
    const auto table = GetTables().mPartnerDatas;
    const auto partner = table ? table->datas.Get(partnerId) : nullptr;
    return partner ? partner->LocalizedName() : "";
}

} // namespace

Task<bool> GetPartnerPopup::Show(int32_t partnerId, bool showDeco) {
    const auto fill = [=](const Ref<GetPartnerPopup>& popup) { popup->InitPopup(partnerId, showDeco); };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<GetPartnerPopup>(PopupManager::CloseType::Back, fill);
    // If no popup comes back from the wait, the answer is false, as if the partner hadn't been
    // set.
    co_return closed && closed->m_IsSet;
}

void GetPartnerPopup::InitPopup(int32_t partnerId, bool showDeco) {
    m_Partner = partnerId;
    m_IsSet = false;
    // Having a PuzzleGame in a scene is what counts as being in a stage. The question and its
    // three buttons then give way to OK alone.
    const bool isInStage = !Scenes::FindAll<PuzzleGame>().IsEmpty(); // partners can't be changed there
    Title->SetText(NameOf(partnerId));
    Desc->SetText(isInStage ? Text("") : LocalizeManager::GetWording("COMMON_ASK_SETTING_PARTNER"));
    for (const Ref<SceneObject>& button : {Set, ShareBtn, Cancel}) button->SetActive(!isInStage);
    OKBtn->SetActive(isInStage);
    Deco->SetActive(showDeco);
    Buttons->SetActive(false);
    Effect->SetAlpha(0);

    const Ref<RectTransform> screen = PartnerScreen->GetTransform()->AsRect();
    const Vector2 size = screen->Size();
    // The viewer draws at the size of the image, with fractions cut off. Init comes before the
    // texture is fetched.
    Viewer->Init(static_cast<int32_t>(size.x), static_cast<int32_t>(size.y));
    PartnerScreen->SetTexture(Viewer->GetRenderTexture());
    // Hidden until Enter has moved it aside, or the image would show at its final place before
    // running in.
    PartnerScreen->SetEnabled(false);
    OnClose.Append(this, [this] {
        // The image lets go of the texture before the viewer that supplied it is reset.
        PartnerScreen->SetTexture(nullptr);
        Viewer->Reset();
    });
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Recorded when the popup opens, whether or not the player then sets the partner.
    data->mActRecord->AddGetPartnerLog(partnerId);
    data->SaveActRecord();
    StartTask(this, OrClose(Enter(partnerId)));
}

// Lets the partner run in. The buttons appear in any case, even if the partner can't be loaded.
Task<> GetPartnerPopup::Enter(int32_t partnerId) {
    constexpr float Beside = -600, RunSeconds = 0.5f;
    const Reply<bool> loaded;
    Viewer->SetPartner(partnerId, static_cast<int32_t>(Anim::C_RUN), loaded.Tells<>(true));
    co_await loaded.Get();
    // The load may finish before the popup is ready, so the run waits for both.
    co_await Until([this] { return IsPlayable(); });
    const Ref<Transform> screen = PartnerScreen->GetTransform();
    // The resting place is read before the image is moved. If it is 0, the image starts at -600
    // and takes half a second to get back to 0.
    const float place = screen->LocalPosition().x;
    screen->SetLocalPosition(screen->LocalPosition() + Vector3{Beside, 0, 0});
    PartnerScreen->SetEnabled(true);
    co_await TweenLocalX(screen, place, RunSeconds);
    Viewer->ChangePartnerAnim(static_cast<int32_t>(Anim::WIN));
    // There may be no partner here if it couldn't be loaded. The punch isn't awaited, so it plays
    // together with the fade below.
    if (const Ref<Partner> partner = Viewer->GetPartner())
        TweenPunchScale(partner->GetTransform(), {0, 0.2f, 0}, 0.1f, 10, 0.3f);
    co_await TweenAlpha(Effect, 1, 0.4f);
    Buttons->SetActive(true);
}

void GetPartnerPopup::PushBackKey() {
    if (Buttons->IsActive()) Close();
}

void GetPartnerPopup::OnClick_Set() {
    m_IsSet = true;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_009);
    const Shared<Data::UserData> data = Data::UserData::Instance();
    // Saved right away rather than on closing, so Show returns true however the dialog is closed
    // after this.
    data->mPlayer->SetUsePartnerID(m_Partner);
    data->SaveAll();
    // The question has been answered, so only OK remains.
    for (const Ref<SceneObject>& button : {Set, ShareBtn, Cancel}) button->SetActive(false);
    OKBtn->SetActive(true);
    Desc->SetText(LocalizeManager::GetWording("COMMON_FINISH_SETTING_PARTNER_BODY"));
}

void GetPartnerPopup::OnClick_Share() {
    // Another tap while a share is still running is ignored.
    if (!m_Sharing.IsRunning()) m_Sharing = StartTask(this, Share());
}

Task<> GetPartnerPopup::Share() {
    // The picture shows only the partner, between the text above and the question below. It is measured from the
    // partner's image, since the dialog's position depends on the shape of the window.
    constexpr Vector2 Edge = {400, 400}, Middle = {0, -40};
    const Ref<Canvas> canvas = PartnerScreen->GetCanvas();
    // Takes a point in the image's own coordinates to the screen, so the cut-out follows the image
    // wherever the layout puts it.
    const auto onScreen = [&](Vector2 point) {
        return canvas->ToScreen(PartnerScreen->GetTransform()->ToWorld(point));
    };
    // Screen pixels for each unit of the design height. On a screen twice as high as ScreenHeight
    // this is 2, and a point at pixel 800 becomes 400.
    const float unit = static_cast<float>(ScreenUtil::GetScreenSize().Height) / Define::Common::ScreenHeight;
    const Reply<Shared<Texture2D>> taken;
    // Half of Edge on each side of Middle gives a square from (-200, -240) to (200, 160) around
    // the image's origin.
    ScreenUtil::GetScreenShotTexture(
        taken, Rect::Between(onScreen(Middle - Edge / 2) / unit, onScreen(Middle + Edge / 2) / unit), 512);
    const Shared<Texture2D> picture = co_await taken.Get();
    // If no picture could be taken, nothing is shared and the dialog stays as it was.
    if (picture)
        co_await ShareNotice::Share(ShareUtil::SaveRenderTexture(picture),
                                    StringUtils::SafeFormat(LocalizeManager::GetWording("COMMON_SHARE_05"),
                                                            Define::Common::SNS_SHARE_URL(), NameOf(m_Partner)));
}
