#pragma once

#include "engine/async/Task.h"
#include "popups/island/IslandMenuPages.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class IslandMenuBook;

// The ranks of the player's cat power, and the skill that each of them brings.
class RireRankPopup : public PopupBase {
public:
    static Task<> Show();

private:
    void InitPopup();
    IslandMenuPages::Rows ListRanks() const;
    void OnClickHelp();

    Ref<IslandMenuBook> Book;
    Ref<Label> MyRirePowerText, RankText;
    Ref<SceneObject> Cat;
    DESCRIBED(RireRankPopup);
};
