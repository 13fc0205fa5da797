#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "design/DesignTables.h"
#include "design/companions/MewkinData.h"
#include "design/island/IslandData.h"
#include "design/island/IslandRewardData.h"
#include "design/missions/SubQuestData.h"
#include "engine/async/Wait.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/tapevents/IslandTapEventManager.h"
#include "popups/items/GetItemPopup.h"

// The commands that show presents to the player. The step or the sub-quest has already given them.

namespace {

// Shows items with a message, which may contain the name of the cat that gives them.
Routine ShowPresent(List<WinEntry> items, Text message, int32_t mewkinId) {
    const auto mewkin = MewkinData::Find(mewkinId);
    if (message.Contains("{0}") && mewkin) message = StringUtils::SafeFormat(message, mewkin->LocalizeMewkinName());
    const Task<> shown =
        StartProcessTask(GetItemPopup::ShowAndCount(std::move(items), message, PopupManager::CloseType::Close));
    co_await Until([=] { return !shown.IsRunning(); });
}

} // namespace

Routine StoryCommands::CmdPresentUI(StoryDemoManager& stories, StoryLine line) {
    if (stories.IsRepeated) co_return;
    List<WinEntry> items = List<WinEntry>::Empty();
    const Shared<IslandData> steps = GetTables().IslandMasterData;
    const Shared<IslandRewardData> rewards = GetTables().IslandRewardMasterData;
    if (steps && rewards)
        for (const auto& event : steps->GetProgressEventList(line.ProgressId)) {
            const bool isPresent = event.eventtypeid == IslandData::eProgressType::ReceiveLargePresent;
            const auto reward = isPresent ? rewards->GetRewardData(event.param) : nullptr;
            if (!reward) continue;
            for (const auto& item : reward->itemlist) items.Add({.ItemId = item->itemid, .Num = item->itemnum});
        }
    const auto section = IslandManager::HasInstance()
                             ? IslandManager::Instance()->Sections->GetSectionData(line.ProgressId)
                             : IslandSectionManager::Section();
    if (IslandManager::HasInstance()) IslandManager::Instance()->Progress->HasStoryShownPresent = true;
    co_await ShowPresent(items, LocalizeManager::GetWording(line.At(0)), section ? section->MewkinIcon : -1);
}

Routine StoryCommands::CmdPresentUISubQuest(StoryDemoManager&, StoryLine line) {
    List<WinEntry> items = List<WinEntry>::Empty();
    const Shared<SubQuestData> quests = GetTables().SubQuestMasterData;
    const auto set = quests ? quests->GetSubQuestSet(line.Int(1), line.Int(2)) : nullptr;
    if (set && !set->itemlist.IsEmpty()) items.Add({.ItemId = set->itemlist.First()->rewarditemid, .Num = 1});
    co_await ShowPresent(items, LocalizeManager::GetWording(line.At(0)), set ? set->iconid : -1);
}

// Shows the present of the tap event that the player has tapped.
Routine StoryCommands::CmdPresentUITapEvent(StoryDemoManager&, StoryLine line) {
    Text message = LocalizeManager::GetWording(line.At(0));
    if (message.Contains("{0}")) message = StringUtils::SafeFormat(message, LocalizeManager::GetWording(line.At(1)));
    const Task<> shown = StartProcessTask(IslandTapEventManager::Instance()->ShowPresent(message));
    co_await Until([=] { return !shown.IsRunning(); });
}
