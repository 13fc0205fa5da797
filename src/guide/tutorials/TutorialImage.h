#pragma once

#include "guide/tutorials/TutorialPanel.h"

// A picture that a tutorial shows.
class TutorialImage : public TutorialPanel {
public:
    // Opens without the picture if there is none.
    void SetWindow(int32_t atlas, const Text& sprite, const Look& look, const Callback<>& opened);

private:
    Ref<Image> m_Image;
    DESCRIBED(TutorialImage);
};
