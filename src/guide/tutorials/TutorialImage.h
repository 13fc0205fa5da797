#pragma once

#include "guide/tutorials/TutorialPanel.h"

class TutorialImage : public TutorialPanel {
public:
    // Opens the panel, without an image if it can't be loaded.
    void SetWindow(int32_t atlas, const Text& sprite, const Look& look, const Callback<>& opened);

private:
    Ref<Image> m_Image;
    DESCRIBED(TutorialImage);
};
