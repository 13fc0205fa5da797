#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "popups/player/FriendListUnitController.h"

namespace engine {
class Label;
class TextField;
} // namespace engine
class TavroButton;

// The page on which the player searches for a friend by ID, and can copy their own ID.
class FriendSearchPage : public Component {
public:
    void Open();
    Text Wanted() const; // the ID to search for; empty until it is complete
    using Row = FriendListUnitController::Row;
    void ShowResult(const Row& row,
                    const Callback<Row, FriendListUnitController::Tap>& tapped); // null says that nobody was found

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
