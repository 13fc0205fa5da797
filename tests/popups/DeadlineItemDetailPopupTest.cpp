#include "popups/items/DeadlineItemDetailPopup.h"

#include "core/DateTimeUtil.h"
#include "core/define/Item.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Label.h"
#include "popups/items/OptionPresentBoxAllPopup.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

struct DeadlineItemDetailPopupTest : PopupTest {
    static constexpr int32_t Rocket = static_cast<int32_t>(Define::Item::Id::FreeLimitedBoosterMissile);
    static constexpr int64_t Ten = 1'750'068'000; // 10:00

    void Reach(int popups) {
        RunUntil([&] { return Manager->GetActivePopupCount() == popups && Manager->CurrentPopup()->IsPlayable(); });
        Frames(15);
    }
    // Opens the dialog and returns its lines.
    List<Text> Open() {
        DeadlineItemDetailPopup::Show(Rocket);
        Reach(1);
        List<Text> texts;
        const Ref<Transform> lines = Scenes::Find("Contents")->GetTransform();
        for (int i = 0; i < lines->ChildCount(); ++i)
            texts.Add(lines->Child(i)->Find("When")->GetComponent<Label>()->GetText() + " " +
                      lines->Child(i)->Find("Num")->GetComponent<Label>()->GetText());
        Press("Panel/Close");
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
        return texts;
    }
};

TEST_F(DeadlineItemDetailPopupTest, TellsWhatEndsInEachMinuteAndWhatHasEnded) {
    using Record = Data::User::Item::DeadlineItemRecord;
    Data::UserData& save = *Data::UserData::Instance();
    DateTimeUtil::SetServerTime(Ten - 86400);
    for (const int second : {70, 5, 40}) save.mItem->AddItemDeadline(Rocket, 1, Ten + second);
    constexpr int32_t Other = Rocket + 1;
    for (const auto& [minutes, id] : {std::pair{3, Rocket}, {7, Rocket}, {8, Other}, {45, Rocket}, {130, Rocket}})
        save.mItem->mDeadlineItemRecList.Add({Ten - 86400 - minutes * 60, Record::Type::Used, id});

    constexpr int32_t Elsewhere = 1;
    save.mPlayer->Country = Elsewhere;
    const List<Text> lines = Open();
    EXPECT_EQ(lines, List<Text>({"Until Jun. 16, 10:00 (UTC) x2", "Until Jun. 16, 10:01 (UTC) x1", "Just now: Used x1",
                                 "Less than 10 min ago: Used x1", "Less than 1 h ago: Used x1", "2 h ago: Used x1"}));
    save.mPlayer->Country = 0;
    EXPECT_EQ(Open().First(), "Until Jun. 16, 19:00 x2");
}

TEST_F(DeadlineItemDetailPopupTest, OpensFromTheListOfWhatThePlayerGot) {
    OptionPresentBoxAllPopup::Show({{.ItemId = Rocket, .Num = 1}});
    Reach(1);
    Press("OptionPresentBoxAllPopup/Panel/Scroll/Viewport/Contents/Unit(Clone)/Item");
    Reach(2);
    EXPECT_EQ(Manager->CurrentPopup()->Id(), "DeadlineItemDetailPopup");
}

} // namespace
