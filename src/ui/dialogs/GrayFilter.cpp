/*
 * Tints a widget with a copy of its own image, which lies over it and changes between clear and
 * gray. MakeGrayFilter builds the copy, and ShowGrayFilter sets its colour at once or with a fade.
 * ShowGrayFilter uses the filter without a null check, so a null result of MakeGrayFilter must not
 * be passed on.
 */
#include "ui/dialogs/GrayFilter.h"

#include "engine/draw/Material.h"
#include "engine/draw/Shader.h"
#include "engine/objects/RectTransform.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"

namespace {

constexpr Color Gray{0.84f, 0.82f, 0.79f, 0.7f}; // a pale tint for whatever is below it

} // namespace

Ref<Image> MakeGrayFilter(const Ref<SceneObject>& over) {
    const Ref<Image> shown = over->GetComponent<Image>();
    if (!shown) return {};
    const Ref<SceneObject> object = SceneObject::CreateRect("GrayFilter", over->GetTransform());
    // A layout group on the widget would otherwise arrange the filter like a normal child.
    object->AddComponent<LayoutElement>()->SetIgnoresLayout(true);
    object->GetRect()->SetAnchorMin({0, 0});
    object->GetRect()->SetAnchorMax({1, 1});
    object->GetRect()->SetSizeDelta({0, 0});
    const Ref<Image> filter = object->AddComponent<Image>();
    filter->SetSprite(shown->GetSprite());
    filter->SetType(shown->Type());
    filter->SetMaterial(New<Material>(Shader::Find("Veil")));
    filter->SetColor(Color::Clear);
    // The widget below must still get the taps.
    filter->SetTakesTaps(false);
    return filter;
}

void ShowGrayFilter(const Ref<Image>& filter, bool isGray, float fadeSeconds) {
    // A fade that is still running would overwrite the new colour.
    KillTweens(filter);
    // Children added since the last call would otherwise cover the filter.
    filter->GetTransform()->SetSiblingIndex(filter->GetTransform()->Parent()->ChildCount());
    const Color end = isGray ? Gray : Color::Clear;
    if (fadeSeconds <= 0) filter->SetColor(end);
    else TweenColor(filter, end, fadeSeconds).SetClock(Clock::Real);
}
