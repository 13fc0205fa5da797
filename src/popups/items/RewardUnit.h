#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine
struct WinEntry;

// An item in a row of rewards, with its number or another text.
class RewardUnit : public Component {
public:
    void Show(int32_t itemId, int32_t num);
    void Show(int32_t itemId, const Text& text);
    void Show(const WinEntry& entry); // which may be a companion, too

private:
    Callback<Shared<Sprite>> Taker(); // of its picture

    Ref<Image> Icon;
    Ref<Label> Num;
    DESCRIBED(RewardUnit);
};
