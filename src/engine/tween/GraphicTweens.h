#pragma once

#include "engine/draw/Material.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Graphic.h"

// Tweens of images, texts, groups, sprites and materials.
namespace engine {

Tween TweenAlpha(Ref<Graphic> target, float end, float seconds);
Tween TweenAlpha(Ref<CanvasGroup> target, float end, float seconds);
Tween TweenAlpha(Ref<SpriteRenderer> target, float end, float seconds);
Tween TweenColor(Ref<Graphic> target, Color end, float seconds);
Tween TweenColor(Ref<SpriteRenderer> target, Color end, float seconds);

// Materials aren't scene objects, so these tweens need an owner.
Tween TweenAlpha(const Owner& owner, Shared<Material> target, float end, float seconds);
Tween TweenColor(const Owner& owner, Shared<Material> target, Color end, float seconds);
Tween TweenColor(const Owner& owner, Shared<Material> target, Text name, Color end, float seconds);
Tween TweenFloat(const Owner& owner, Shared<Material> target, Text name, float end, float seconds);

} // namespace engine
