#include "ui/WordingText.h"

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
