/*
 * Fills a notice with its texts and colour and, in layouts with a BodyImage, with a picture from
 * the web. Show sets the texts at once, then ShowPicture hides the whole item until the picture is
 * there and works out the height. It reads from the active state of the header and footer whether
 * they take up room, so the texts must be set before it starts.
 */
#include "popups/events/NoticeItem.h"

#include "assets/LinkBannerManager.h"
#include "engine/draw/Texture.h"
#include "engine/objects/RectTransform.h"
#include "engine/text/Split.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/RawImage.h"

COMPONENT(NoticeItem, FIELD(HeaderRoot), FIELD(Arrow), FIELD(HeaderImage), FIELD(HeaderText), FIELD(UpdateTime),
          FIELD(BodyText), FIELD(FooterText), FIELD(BodyImage), FIELD(Size), FIELD(Tap));

namespace {

constexpr Color HeaderColors[] = { // by NoticePopup::ColorType
    {0.72f, 0.25f, 0.22f},
    {0.93f, 0.42f, 0.36f},
    {0.95f, 0.62f, 0.25f},
    {0.42f, 0.7f, 0.36f}};

void ShowText(const Ref<Label>& label, const Text& text) {
    if (!label) return;
    label->GetSceneObject()->SetActive(!IsBlank(text));
    label->SetText(text);
}

} // namespace

void NoticeItem::Show(const NoticePopup::Notice& notice, const Callback<>& tapped) {
    HeaderRoot->SetActive(!IsBlank(notice.Header));
    // A colour outside the table takes the nearest entry: -1 becomes 0 and 7 becomes 3.
    HeaderImage->SetColor(HeaderColors[std::clamp(static_cast<int>(notice.Color), 0, 3)]);
    HeaderText->SetText(notice.Header);
    ShowText(UpdateTime, notice.TopRightText);
    ShowText(BodyText, notice.Body);
    ShowText(FooterText, notice.Footer);
    // Without a callback the notice leads nowhere, so it gets no arrow and doesn't react to taps.
    Arrow->SetActive(static_cast<bool>(tapped));
    Tap->SetEnabled(static_cast<bool>(tapped));
    Tap->OnClick.Set(this, [tapped] { tapped(); });
    if (BodyImage) StartTask(this, ShowPicture(notice.ImageURL, notice.ImagePosY));
}

Task<> NoticeItem::ShowPicture(Text url, float posY) {
    m_IsLoading = true;
    GetSceneObject()->SetActive(false);
    const Shared<Texture> picture = co_await LinkBannerManager::Instance()->GetTexture(url);
    // Cleared before the test, so a failed download ends the loading too. The item then stays
    // hidden, along with its texts.
    m_IsLoading = false;
    if (!picture) co_return;
    BodyImage->SetTexture(picture);
    BodyImage->SetNativeSize();
    GetSceneObject()->SetActive(true);

    const bool hasHeader = HeaderRoot->IsActive();
    const float offset = hasHeader ? posY : 0;
    const Ref<RectTransform> place = BodyImage->GetTransform()->AsRect();
    place->SetAnchoredPosition({0, offset});
    // A negative posY makes room above the picture: a height of 300 with a posY of -40 gives 300 +
    // 40 = 340, and a footer of 50 makes it 390. The header only counts if it is taller than the
    // 340. Without a header, posY is ignored and the picture starts at the top.
    float height = static_cast<float>(picture->Height()) - offset;
    if (hasHeader) height = std::max(height, HeaderRoot->GetTransform()->AsRect()->Size().y);
    if (FooterText->GetSceneObject()->IsActive()) height += FooterText->GetTransform()->AsRect()->Size().y;
    Size->SetPreferredSize({-1, height});
}
