/*
 * Fills a banner with a picture and a caption and animates its change. SetBanner brings it to the
 * front and fades it in, while GiveWay fades out only the caption, so the old picture stays
 * visible behind the next banner.
 */
#include "app/title/TitleBanner.h"

#include "engine/draw/Texture.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"

COMPONENT(TitleBanner, FIELD(Group), FIELD(Title), FIELD(BodyImage), OPERATION(OnClick_Banner));

static constexpr float CaptionSeconds = 0.35f;

void TitleBanner::SetBanner(const Text& title, const Shared<Texture>& image, const Callback<>& tapped) {
    m_Tapped = tapped;
    Title->GetSceneObject()->SetActive(!title.IsEmpty());
    Title->SetText(title);
    // Scales the picture to fit into the frame.
    const Vector2 frame = BodyImage->GetTransform()->Parent()->AsRect()->Size();
    // A picture of 1000 x 500 in a frame of 500 x 400 gets the factor min(0.5, 0.8) = 0.5 and
    // becomes 500 x 250.
    const Vector2 size(static_cast<float>(image->Width()), static_cast<float>(image->Height()));
    BodyImage->SetTexture(image);
    BodyImage->GetTransform()->AsRect()->SetSize(size * std::min(frame.x / size.x, frame.y / size.y));

    GetSceneObject()->SetActive(true);
    GetTransform()->SetSiblingIndex(INT32_MAX);
    // Ends an earlier fade of this group first, as it would otherwise go on changing the alpha
    // that is set next.
    CompleteTweens(Group);
    Group->SetAlpha(0);
    TweenAlpha(Group, 1, 1).SetId(Group);
    // Fades in the caption after the old one has disappeared, since overlapping captions are hard to read.
    CompleteTweens(Title);
    Title->SetColor(Title->GetColor().WithAlpha(0));
    // The delay is as long as the fade in GiveWay: the new caption starts after 0.35 s and is
    // complete after 0.7 s.
    TweenAlpha(Title, 1, CaptionSeconds).SetDelay(CaptionSeconds);
}

void TitleBanner::GiveWay() { TweenAlpha(Title, 0, CaptionSeconds); }
