#pragma once

#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class DLTextureLoader;

// A small dialog with a picture from the web, a text, or both. Its button calls the callback.
class InfoBanner : public PopupBase {
public:
    void Set_DLTexture(const Text& _bannarURL, const Callback<>& _cb);
    void Set_Text(const Text& _title, const Text& _desc, const Callback<>& _cb, bool _detailbutton);
    void Set_ImageText(const Text& _bannarURL, const Text& _title, const Text& _desc, const Callback<>& _cb);

    void OK() override { mBtnCallBack(); }

private:
    void SetTexts(const Text& title, const Text& desc);

    Ref<SceneObject> mButton;
    Ref<DLTextureLoader> mDLTextureLoader;
    Ref<Label> Title, Desc;
    Callback<> mBtnCallBack;
    DESCRIBED(InfoBanner);
};
