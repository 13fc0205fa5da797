#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Explains what a player has received a medal for.
class MedalDescriptionPopup : public PopupBase {
public:
    static Task<> Show(int32_t medal);

private:
    void InitPopup(int32_t medal);

    Ref<Image> MedalIcon;
    Ref<Label> MedalName, MedalDetail;
    DESCRIBED(MedalDescriptionPopup);
};
