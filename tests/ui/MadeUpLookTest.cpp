/*
 * Builds a placeholder dialog from scene data, replaces what its buttons do by a counter and
 * presses them one after the other. The count must match the number of buttons.
 */
#include "assets/ResManager.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/TreeContent.h"
#include "engine/ui/Button.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/CommonPopup.h"

struct MadeUpLookTest : PopupTest {};

// A placeholder for a missing dialog must be usable: no button may cover another one.
TEST_F(MadeUpLookTest, LeavesAllButtonsInReach) {
    bool isThere = false;
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>("HudAtlas", {Process, [&] { isThere = true; }},
                                                              ResManager::CachePriority::Permanent);
    // The dialog is built after the atlas has arrived. The wait also keeps isThere alive until the
    // callback has written to it.
    RunUntil([&] { return isThere; });
    const TreeContent content(R"([{"Name": "Undrawn", "CommonPopup": {}, "MadeUp": {}, "MadeUpLook": {},
        "RectTransform": {"AnchorMin": [0, 0], "AnchorMax": [1, 1], "SizeDelta": [0, 0]}}])");
    const Ref<SceneObject> drawn = content.Build(Scenes::Templates(), AssetLinks({}))[0];
    const Ref<SceneObject> popup = Instantiate(drawn, Scenes::Find("Canvas")->GetTransform());
    Frames(2);
    int pressed = 0;
    const List<Ref<Button>> buttons = popup->GetComponents<Button>(Search::Below);
    for (const Ref<Button>& button : buttons) {
        // The buttons' own handlers go first, so that a press can't close the dialog before the
        // rest have been tried.
        button->OnClick.Clear();
        button->OnClick.Append(Process, [&] { ++pressed; });
        Press("Undrawn(Clone)/" + button->Name().Str());
    }
    // Without this, a dialog with no buttons would pass, since 0 equals 0.
    EXPECT_GT(pressed, 5);
    EXPECT_EQ(pressed, buttons.Count());
}
