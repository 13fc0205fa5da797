#pragma once

#include "engine/values/Vector3.h"
#include "puzzle/effects/PuzzlePoolObject.h"

namespace engine {
class Sprite;
class SpriteRenderer;
class TextRenderer;
} // namespace engine

// A number that pops up over the board. It stays readable for a second, whatever the game's speed.
class PuzzleEffectNumber : public PuzzlePoolObject {
public:
    void OnUpdate() override;
    void Leave(); // fades the number out early

protected:
    bool EndsByItself() const override { return true; }
    void Show(const Text& text, float size);
    void Show(const Text& text, const Color& color, const Shared<Sprite>& icon);
    virtual void Fade(float alpha);

private:
    Ref<TextRenderer> Number;
    Ref<SpriteRenderer> Icon; // beside the number
    float m_Seconds = 0, m_Size = 1;
    Vector3 m_From;
    DESCRIBED(PuzzleEffectNumber);
};
