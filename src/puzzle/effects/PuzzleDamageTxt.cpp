/*
 * Writes a damage value with two digit sprites, while the base class moves the number, calls Fade
 * with its opacity and ends it.
 */
#include "puzzle/effects/PuzzleDamageTxt.h"

#include "engine/draw/SpriteRenderer.h"
#include "engine/objects/Transform.h"
#include "puzzle/PuzzleUtil.h"

COMPONENT(PuzzleDamageTxt, BASE(PuzzleEffectNumber), FIELD(Ones), FIELD(Tens));

void PuzzleDamageTxt::SetNums(int32_t damage) {
    constexpr int32_t MAX_DISPLAY = 99;
    constexpr float HalfDigit = 0.2f;
    // 120 is shown as 99, and a negative value as 0.
    const int32_t shown = std::clamp(damage, 0, MAX_DISPLAY);
    const bool hasTens = shown > 9;
    const auto set = [](const Ref<SpriteRenderer>& digit, int32_t value, float x) {
        digit->SetSprite(PuzzleUtil::GetPuzzleSprite("num_damage0" + Text(std::to_string(value))));
        digit->GetTransform()->SetLocalPosition({x, 0, 0});
    };
    set(Ones, shown % 10, hasTens ? HalfDigit : 0);
    set(Tens, shown / 10, -HalfDigit);
    // For 7, Tens has been given a 0, which must stay hidden while Ones stands in the centre.
    Tens->SetEnabled(hasTens);
    Show("", 1);
}

void PuzzleDamageTxt::Fade(float alpha) {
    for (const Ref<SpriteRenderer>& digit : {Ones, Tens}) digit->SetColor({1, 1, 1, alpha});
}
