/*
 * Checks two sources of wording in the fixture of the popup tests: a label built from a JSON
 * description, whose number must appear in its text, and server wordings, which depend on the
 * settings that are loaded.
 */
#include "ui/WordingText.h"

#include "assets/ServerWording.h"
#include "engine/files/Files.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/TreeContent.h"
#include "engine/ui/Label.h"
#include "ui/PopupTest.h"

using WordingTextTest = PopupTest;

TEST_F(WordingTextTest, PutsItsNumberIntoTheText) {
    const TreeContent content(R"([{"Name": "Hours", "Label": {},
        "WordingText": {"Key": "COMMON_HOUR_ABBREVIATION", "Number": 2}}])");
    Instantiate(content.Build(Scenes::Templates(), AssetLinks({}))[0])->SetName("Hours");
    Frames(2);
    EXPECT_EQ(FindObject<Label>("Hours")->GetText(), "2 h");
}

TEST_F(WordingTextTest, PromisesNothingElsewhereThatAServerOnThisMachineCannotKeep) {
    constexpr const char* keys[] = {"MIGRATE_SAVE_CODE", "MIGRATE_SAVE_ID", "MIGRATE_SUCCESS_LINK_ACCOUNT",
                                    "OPTIONFRIEND_INVITE_MESS", "RECOMMENDDATASAVE_BODY"};
    for (const char* key : keys)
        EXPECT_NE(ServerWording::Get(key).Str().find("this computer"), std::string::npos) << key;
    const Text own = Folders::Package() + "/settings.ini", other = Folders::Temporary() + "/settings.ini";
    // Writes a changed copy to the temporary folder, so that the settings of the package stay as
    // they are. Only the server's address differs, hence a different wording can only come from
    // it.
    Files::Write(other, Files::ReadText(own).Replace("127.0.0.1", "game.example"));
    Settings::Load(other);
    for (const char* key : keys) EXPECT_EQ(ServerWording::Get(key), LocalizeManager::GetWording(key));
    // The settings outlast this test, so its own ones are loaded again for the tests that follow.
    // Failed expectations above don't end the test, so this line is still reached.
    Settings::Load(own);
}
