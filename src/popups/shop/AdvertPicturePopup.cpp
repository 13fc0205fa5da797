/*
 * Shows a picture advert and tells the caller whether it stayed visible for six seconds. Show()
 * passes the notice to the dialog and then waits for a reply, which the dialog gives when it
 * closes. OnUpdate() runs the clock m_Seconds and closes the dialog at the end, so an earlier
 * close replies false.
 */
#include "popups/shop/AdvertPicturePopup.h"

#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "engine/async/Reply.h"
#include "engine/draw/Texture.h"
#include "engine/frame/Time.h"
#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "ui/dialogs/PopupManager.h"

#include <cmath>

COMPONENT(AdvertPicturePopup, BASE(PopupBase), FIELD(Picture), FIELD(Title), FIELD(Content), FIELD(Left), FIELD(Gauge));

namespace {

constexpr float SecondsToSee = 6;

} // namespace

// Adverts between two scenes must be shown above the cover of the scene change.
Task<bool> AdvertPicturePopup::Show(PictureAdverts::Notice notice, AdvertFormat format) {
    const Reply<bool> seen;
    const Callback<bool> tell = seen;
    const auto fill = [=](const Ref<AdvertPicturePopup>& popup) {
        popup->m_Seconds = 0;
        popup->m_HasGift = format == AdvertFormat::Rewarded;
        popup->Picture->SetTexture(notice.Loaded);
        popup->Title->SetText(notice.Title);
        popup->Content->SetText(notice.Content);
        popup->ShowLeft();
        // Closing by itself and closing by the player both end here, so the clock alone decides
        // the result.
        popup->OnClose.Append(popup, [tell, popup] { tell(popup->m_Seconds >= SecondsToSee); });
    };
    const Callback<Ref<AdvertPicturePopup>> loaded(Process, fill);
    const Ref<PopupManager> popups = PopupManager::Instance();
    const Text address = "AdvertPicturePopup";
    constexpr auto Place = PopupManager::CloseType::Back;
    if (format == AdvertFormat::Rewarded) popups->Show(address, Place, loaded, seen.Tells<>(false));
    else popups->ShowOverAll(address, Place, loaded, seen.Tells<>(false));
    co_return co_await seen.Get();
}

void AdvertPicturePopup::OnUpdate() {
    if (!IsPlayable()) return;
    // Frames in which the popup isn't playable return above and don't count as watched.
    m_Seconds += Time::RealDelta();
    ShowLeft();
    if (m_Seconds >= SecondsToSee) Close();
}

void AdvertPicturePopup::ShowLeft() {
    const float left = std::max(SecondsToSee - m_Seconds, 0.0f);
    const Text key = m_HasGift ? "AD_PICTURE_GIFT" : "AD_PICTURE_LEFT";
    // Rounded up: after 4.5 seconds, 1.5 remain, so the label says 2 while the gauge stands at
    // 0.75.
    Left->SetText(StringUtils::SafeFormat(LocalizeManager::GetWording(key), static_cast<int32_t>(std::ceil(left))));
    Gauge->SetFillAmount(1 - left / SecondsToSee);
}
