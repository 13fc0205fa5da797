/*
 * Builds tweens of colors, alphas and numeric material properties from pairs of a reader and a
 * writer. Scene objects go through TweenProperty, with the accessors as template arguments and the
 * object itself as target. Materials go through TweenTo with two lambdas, and take a separate
 * owner.
 */
#include "engine/tween/GraphicTweens.h"

#include "engine/tween/ValueMotion.h"

namespace engine {

// &Color::a narrows the color to its alpha, so the end is a single number.
Tween TweenAlpha(Ref<Graphic> target, float end, float seconds) {
    return TweenProperty<&Graphic::GetColor, &Graphic::SetColor, &Color::a>(target, end, seconds);
}
Tween TweenAlpha(Ref<CanvasGroup> target, float end, float seconds) {
    return TweenProperty<&CanvasGroup::Alpha, &CanvasGroup::SetAlpha>(target, end, seconds);
}
Tween TweenAlpha(Ref<SpriteRenderer> target, float end, float seconds) {
    return TweenProperty<&SpriteRenderer::GetColor, &SpriteRenderer::SetColor, &Color::a>(target, end, seconds);
}
Tween TweenColor(Ref<Graphic> target, Color end, float seconds) {
    return TweenProperty<&Graphic::GetColor, &Graphic::SetColor>(target, end, seconds);
}
Tween TweenColor(Ref<SpriteRenderer> target, Color end, float seconds) {
    return TweenProperty<&SpriteRenderer::GetColor, &SpriteRenderer::SetColor>(target, end, seconds);
}

Tween TweenAlpha(const Owner& owner, Shared<Material> target, float end, float seconds) {
    // Each step reads the current color and replaces only its alpha, so changes made to the other
    // channels in the meantime survive.
    return TweenTo(
        owner, end, seconds, [target] { return target->GetColor().a; },
        [target](float alpha) { target->SetColor(target->GetColor().WithAlpha(alpha)); });
}
Tween TweenColor(const Owner& owner, Shared<Material> target, Color end, float seconds) {
    return TweenColor(owner, std::move(target), Text(Material::MainColor), end, seconds);
}
Tween TweenColor(const Owner& owner, Shared<Material> target, Text name, Color end, float seconds) {
    // The lambdas run after this call has returned, so they capture the material and the name by
    // value.
    return TweenTo(
        owner, end, seconds, [target, name] { return target->GetColor(name); },
        [target, name](Color color) { target->SetColor(name, color); });
}
Tween TweenFloat(const Owner& owner, Shared<Material> target, Text name, float end, float seconds) {
    return TweenTo(
        owner, end, seconds, [target, name] { return target->GetFloat(name); },
        [target, name](float value) { target->SetFloat(name, value); });
}

} // namespace engine
