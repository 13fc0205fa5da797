/*
 * Passes story commands for emotions and held items on to the cat's MewkinBaseController; without
 * one they do nothing. At the start it looks up the cat's entry in the TROUBLE category, using the
 * same key as for the display name, and gives it to ShowTrouble.
 */
#include "guide/stories/Story3DCharacterMewkin.h"

#include "design/DesignTables.h"
#include "island/companions/MewkinBaseController.h"

COMPONENT(Story3DCharacterMewkin, BASE(Story3DCharacterBase), FIELD(mMewkinBaseController));

void Story3DCharacterMewkin::OnStart() {
    constexpr auto Trouble = static_cast<int32_t>(Define::Mewkin::EnumMewkinCategory::TROUBLE);
    const Shared<MewkinData> cats = GetTables().MewkinMasterData;
    // The table can be absent as well, and ShowTrouble is then not called.
    if (cats && mMewkinBaseController)
        mMewkinBaseController->ShowTrouble(cats->GetMewkinInfoFromDictWithNameKey(NameKey(), Trouble));
}

void Story3DCharacterMewkin::ChangeEmotionForStory(Define::Mewkin::EnumEmotion emotion) {
    if (mMewkinBaseController) mMewkinBaseController->ChangeEmotionForStoryCommand(emotion, true);
}
void Story3DCharacterMewkin::ResetEmotionForStory() {
    if (mMewkinBaseController) mMewkinBaseController->ResetEmotion();
}
void Story3DCharacterMewkin::SetRightHand(int32_t itemId) {
    if (mMewkinBaseController) mMewkinBaseController->SetRightHand(itemId);
}
void Story3DCharacterMewkin::SetLeftHand(int32_t itemId) {
    if (mMewkinBaseController) mMewkinBaseController->SetLeftHand(itemId);
}
