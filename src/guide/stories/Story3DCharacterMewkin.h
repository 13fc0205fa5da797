#pragma once

#include "core/define/Mewkin.h"
#include "guide/stories/Story3DCharacterBase.h"

class MewkinBaseController;

// A cat in stories on the island, with emotions and items in its hands.
class Story3DCharacterMewkin : public Story3DCharacterBase {
public:
    void OnStart() override;
    void ChangeEmotionForStory(Define::Mewkin::EnumEmotion emotion);
    void ResetEmotionForStory();
    void SetRightHand(int32_t itemId);
    void SetLeftHand(int32_t itemId);

private:
    Ref<MewkinBaseController> mMewkinBaseController;
    DESCRIBED(Story3DCharacterMewkin);
};
