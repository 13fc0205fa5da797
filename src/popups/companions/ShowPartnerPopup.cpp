/*
 * Opens a popup in which a partner performs until the player leaves. Show passes the partner id to
 * InitPopup through the fill callback and waits for the popup to close. InitPopup sizes the viewer
 * to the area on the screen, shows its render texture there and starts Play, which greets once and
 * then alternates random tricks with the idle motion.
 */
#include "popups/companions/ShowPartnerPopup.h"

#include "characters/PartnerViewer.h"
#include "core/define/Anime.h"
#include "design/DesignTables.h"
#include "design/companions/PartnerDatas.h"
#include "engine/async/Reply.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/RectTransform.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/values/Random.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(ShowPartnerPopup, BASE(PopupBase), FIELD(Title), FIELD(PartnerScreen), FIELD_AS(Viewer, "PartnerViewer"));

using Anim = Define::Anime::PATNER_ANIMIDX;

namespace {

constexpr Anim Tricks[] = {Anim::IDLE2, Anim::HIT3, Anim::HIT4, Anim::PINCH, Anim::WIN, Anim::LOSE};

} // namespace

Task<> ShowPartnerPopup::Show(int32_t partnerId) {
    const auto fill = [=](const Ref<ShowPartnerPopup>& popup) { popup->InitPopup(partnerId); };
    co_await PopupManager::Instance()->ShowAndWait<ShowPartnerPopup>(PopupManager::CloseType::Back, fill);
}

void ShowPartnerPopup::InitPopup(int32_t partnerId) {
    const auto table = GetTables().mPartnerDatas;
    // An id that isn't in the table still opens the popup, but PartnerScreen is hidden and Play
    // isn't started.
    const auto partner = table ? table->datas.Get(partnerId) : nullptr;
    Title->SetText(partner ? partner->LocalizedName() : Text(""));
    const Vector2 size = PartnerScreen->GetTransform()->AsRect()->Size();
    Viewer->Init(static_cast<int32_t>(size.x), static_cast<int32_t>(size.y));
    PartnerScreen->SetTexture(Viewer->GetRenderTexture());
    PartnerScreen->GetSceneObject()->SetActive(static_cast<bool>(partner));
    // The image drops the render texture before the viewer is reset, so that it doesn't keep
    // pointing to a texture of a viewer that is already reset.
    OnClose.Append(this, [this] {
        PartnerScreen->SetTexture(nullptr);
        Viewer->Reset();
    });
    if (partner) StartTask(this, Play(partnerId));
}

// Plays random tricks with a pause between them, and never the same one twice in a row.
Task<> ShowPartnerPopup::Play(int32_t partnerId) {
    const auto wait = [this](Anim motion) -> Task<> {
        // Every motion gets a reply of its own, so that the wait can't be ended by the motion
        // before it.
        const Reply<Text> ended;
        Viewer->ChangePartnerAnim(static_cast<int32_t>(motion), ended);
        co_await ended.Get();
        co_await Frame(); // a missing animation ends at once, which would make this an endless loop
    };
    const Reply<Text> greeted;
    Viewer->SetPartner(partnerId, static_cast<int32_t>(Anim::IDLE1), {}, greeted);
    co_await greeted.Get();
    constexpr auto Count = static_cast<int32_t>(std::size(Tricks));
    // The condition is tested once per round, after a trick and the idle motion that follows it.
    for (int32_t last = -1; IsShowing();) {
        const int32_t next = Random::Range(0, Count);
        // A repeated draw moves on to the following trick and wraps at the end: with six tricks, 5
        // after 5 gives (5 + 1) % 6 = 0. That makes the following trick twice as likely as the
        // others. The initial -1 equals no draw, so the first trick is unrestricted.
        last = next == last ? (next + 1) % Count : next;
        co_await wait(Tricks[last]);
        co_await wait(Anim::IDLE1);
    }
}
