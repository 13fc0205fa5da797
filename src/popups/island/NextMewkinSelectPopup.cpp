/*
 * Shows the cat or quest of a given progress step and returns whether the player agreed to go on
 * with it. Show opens the dialog, InitPopup finds the section of the step and sets texts and
 * portrait, and the button records the answer in m_IsWanted before it closes the dialog. Show
 * reads the answer after that.
 */
#include "popups/island/NextMewkinSelectPopup.h"

#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "design/items/ItemHelper.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "island/IslandSectionManager.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(NextMewkinSelectPopup, BASE(PopupBase), FIELD(TextTitle), FIELD(TextSentence), FIELD(Portrait),
          OPERATION(OnClick_MakeProgress));

using Kind = IslandData::eProgressType;

// Returns the section that the step opens, or else the one that the step belongs to.
static IslandSectionManager::Section SectionOf(const IslandData::ProgressData& step) {
    const auto& sections = *IslandManager::Instance()->Sections;
    // ClearMyst goes before ReleaseNextSection if a step has both. The first event found decides,
    // even if its section id leads to no section; the keyword serves steps with neither event.
    for (const Kind opens : {Kind::ClearMyst, Kind::ReleaseNextSection})
        if (const auto* event = step.FindEvent(opens)) return sections.GetSectionDataFromSectionId(event->param);
    return sections.GetSectionDataFromKeyword(step.missionkeyword);
}

Task<bool> NextMewkinSelectPopup::Show(int32_t nextMewkinSelectProgressId) {
    const auto fill = [=](const Ref<NextMewkinSelectPopup>& popup) { popup->InitPopup(nextMewkinSelectProgressId); };
    const Ref<NextMewkinSelectPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<NextMewkinSelectPopup>(PopupManager::CloseType::Close, fill);
    // False if no dialog comes back, or if it was closed without the button.
    co_return closed && closed->m_IsWanted;
}

void NextMewkinSelectPopup::InitPopup(int32_t nextMewkinSelectProgressId) {
    m_IsWanted = false;
    const auto step = GetTables().IslandMasterData->GetProgressDataFromId(nextMewkinSelectProgressId);
    // For an unknown id, the dialog keeps the texts and portrait that it has.
    if (!step) return;
    const auto section = SectionOf(*step);
    // Both wordings share this suffix. Without a section, "RepelQuest" steps use their object
    // name, since they have the same keyword and couldn't be told apart by it.
    const Text episode = section                                ? section->MissionKeyword
                         : step->missionkeyword == "RepelQuest" ? step->objectname
                                                                : step->missionkeyword;
    TextTitle->SetText(LocalizeManager::GetWording("ISLAND_EPISODE_" + episode));
    TextSentence->SetText(LocalizeManager::GetWording("ISLAND_EPISODE_SENTENCE_" + episode));
    const auto show = [this](const Shared<Sprite>& icon) { Portrait->SetSprite(icon); };
    if (section) ItemHelper::GetIconSprite(section->DirtyMewkinIcon, {this, show}, false, ItemHelper::ItemType::Mewkin);
    else ItemHelper::GetIconSprite({"HudAtlas", "IconUnknown"}, {this, show});
}

void NextMewkinSelectPopup::OnClick_MakeProgress() {
    m_IsWanted = true;
    Close();
}
