#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "popups/player/FriendListUnitController.h"

namespace engine {
class Label;
class TextField;
} // namespace engine
class TavroButton;

// Here the player types the ID of a friend, and finds his own to tell it.
class FriendSearchPage : public Component {
public:
    void Open();
    Text Wanted() const; // once it is whole
    using Row = FriendListUnitController::Row;
    void ShowResult(const Row& row,
                    const Callback<Row, FriendListUnitController::Tap>& tapped); // or that there is none

private:
    void Clean(const Text& typed);
    void OnClick_CopyFriendId();

    Ref<TextField> InputField;
    Ref<TavroButton> SearchButton;
    Ref<FriendListUnitController> SearchResultFriendUnit;
    Ref<SceneObject> TextEmptySearch;
    Ref<Label> TextMyFrendID;
    DESCRIBED(FriendSearchPage);
};
