#pragma once

#include "design/shop/ShopItemDatas.h"
#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

class PuzzleGame;

// The stage is lost for want of moves: the player may pay jewels to go on with more of them, or gives up.
//     const auto bonuses = co_await ContinuePopup::Show(type, continues, game);
//     if (bonuses.IsAbsent()) Lose(); else Continue(bonuses);
class ContinuePopup : public PopupBase {
public:
    ENUM(PopupType, int32_t, MOVES_LIMIT, OUT_OF_MOVES);
    using Bonuses = List<Shared<ShopItemDatas::Item>>;

    // Continues are those that were bought in this stage. Gives the items that come with the one that was bought now,
    // which are the player's already; absent when the player gives up. A companion that the stage has drawn is lost
    // then, and stays otherwise.
    static Task<Bonuses> Show(PopupType type, int32_t continues, Ref<PuzzleGame> game, bool isTutorial = false);

private:
    DESCRIBED(ContinuePopup);
};
