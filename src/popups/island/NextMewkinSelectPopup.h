#pragma once

#include "engine/async/Task.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// Presents the cat that needs help next.
class NextMewkinSelectPopup : public PopupBase {
public:
    // Returns true if the player wants to help this cat now.
    static Task<bool> Show(int32_t nextMewkinSelectProgressId);

private:
    void InitPopup(int32_t nextMewkinSelectProgressId);
    void OnClick_MakeProgress();

    Ref<Label> TextTitle, TextSentence;
    Ref<Image> Portrait;
    bool m_IsWanted = false;
    DESCRIBED(NextMewkinSelectPopup);
};
