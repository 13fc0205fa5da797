/*
 * Builds a small heart display from scene data and reads its number label while the save changes
 * underneath. The label follows the manager's count, then the capped text, then goes empty while
 * endless time runs. Each check changes the save or the manager first and then lets frames pass,
 * because the display catches up by itself.
 */
#include "ui/header/HeartFrame.h"

#include "engine/objects/Instantiate.h"
#include "engine/objects/TreeContent.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/items/Item.h"
#include "social/UserDataManager.h"

using HeartFrameTest = GameTest;

TEST_F(HeartFrameTest, CountsLivesUnlessTheyAreWithoutEnd) {
    const Ref<UserDataManager> manager = UserDataManager::Instance(); // loads the save
    Frames(2);
    Data::User::Item& item = *Data::UserData::Instance()->mItem;
    const TreeContent content(R"([{"Name": "Hearts", "HeartFrame": {}, "Children": [
        {"Name": "HeartIcon"}, {"Name": "InfinityHeartIcon"},
        {"Name": "HeartNum", "Label": {}}, {"Name": "HeartRecoverTime", "Label": {}}]}])");
    Instantiate(content.Build(Scenes::Templates(), AssetLinks({}))[0])->SetName("Hearts");
    const auto shown = [&] {
        // The two frames let the display take over the change before its label is read.
        Frames(2);
        return FindObject("Hearts/HeartNum")->GetComponent<Label>()->GetText();
    };
    const int32_t lives = manager->DisplayHeart();
    EXPECT_EQ(shown(), ToText(lives));
    item.AddItem(Define::Item::Id::Life, 150, 0);
    EXPECT_EQ(shown(), "99+");
    item.AddInfinityLifeTime(600);
    EXPECT_EQ(shown(), "");
    EXPECT_TRUE(FindObject("Hearts/InfinityHeartIcon")->IsActive());
    // Time that hasn't been added to the header yet isn't shown.
    manager->mGainInfiniteHeartRemain = 600;
    // The 600 held back equals the 600 added above, so the number returns.
    EXPECT_EQ(shown(), "99+");
}
