/*
 * Opens a small rename dialog from a text template and drives it by object name. The fixture has
 * to register the template before a test opens it by name. A press on OK takes the typed text
 * through OnRenamed to the listener and then closes the dialog, while Close skips the callback.
 */
#include "../assets/TestResources.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/TextField.h"

namespace engine {
namespace {

// The example from CONTRIBUTING.md.
class RenameDialog : public Component {
public:
    Callback<Text> OnRenamed;

private:
    void OnClick_OK();
    void OnClick_Close() { Destroy(GetSceneObject()); }

    Ref<TextField> m_PlayerName;

    DESCRIBED(RenameDialog);
};

COMPONENT(RenameDialog, FIELD(m_PlayerName), OPERATION(OnClick_OK), OPERATION(OnClick_Close));

void RenameDialog::OnClick_OK() {
    // The name goes out before the closing, because OnClick_Close destroys the object that holds
    // this component.
    OnRenamed(m_PlayerName->GetText());
    OnClick_Close();
}

// Neither m_PlayerName nor a click target is set in here, so the link rests on names: PlayerName
// matches the field, OK and Close match the OnClick_ operations.
const char* const Layout = R"([
    {"Name": "RenameDialog", "RectTransform": {"SizeDelta": [800, 300]}, "Image": {}, "RenameDialog": {}, "Children": [
        {"Name": "PlayerName", "RectTransform": {"SizeDelta": [600, 80]}, "Image": {}, "TextField": {"CharacterLimit": 10}},
        {"Name": "OK", "RectTransform": {"AnchoredPosition": [0, -90]}, "Image": {}, "Button": {}},
        {"Name": "Close", "RectTransform": {"AnchoredPosition": [350, 100]}, "Image": {}, "Button": {}}]}
])";

struct DialogTest : GameTest {
    DialogTest() { Files.Add("RenameDialog.template", ByteView(Text(Layout))); }
    TestResources Files;
};

TEST_F(DialogTest, TellsTheNewName) {
    const Ref<RenameDialog> dialog = Open<RenameDialog>("RenameDialog");
    Text name;
    dialog->OnRenamed.Set(dialog, [&](const Text& to) { name = to; });
    Type("PlayerName", "Mirel");
    Press("OK");
    EXPECT_EQ(name, "Mirel");
    EXPECT_FALSE(dialog) << "it has closed";
}

TEST_F(DialogTest, ClosesWithoutAName) {
    const Ref<RenameDialog> dialog = Open<RenameDialog>("RenameDialog");
    // The listener fails the test as soon as it is called.
    dialog->OnRenamed.Set(dialog, [] { ADD_FAILURE(); });
    Press("Close");
    EXPECT_FALSE(dialog);
}

} // namespace
} // namespace engine
