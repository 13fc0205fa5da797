/*
 * Fills a dialog with a picture, a text or both, and stores the callback that OK runs. A later
 * call replaces the callback of an earlier one. Only Set_Text changes whether the button is
 * visible; the other setters leave it as it is.
 */
#include "popups/events/InfoBanner.h"

#include "engine/ui/Label.h"
#include "ui/DLTextureLoader.h"

COMPONENT(InfoBanner, BASE(PopupBase), FIELD(mButton), FIELD(mDLTextureLoader), FIELD(Title), FIELD(Desc));

void InfoBanner::Set_DLTexture(const Text& _bannarURL, const Callback<>& _cb) {
    mBtnCallBack = _cb;
    mDLTextureLoader->Set(_bannarURL);
}

void InfoBanner::Set_Text(const Text& _title, const Text& _desc, const Callback<>& _cb, bool _detailbutton) {
    mBtnCallBack = _cb;
    mButton->SetActive(_detailbutton);
    SetTexts(_title, _desc);
}

void InfoBanner::Set_ImageText(const Text& _bannarURL, const Text& _title, const Text& _desc, const Callback<>& _cb) {
    Set_DLTexture(_bannarURL, _cb);
    SetTexts(_title, _desc);
}

void InfoBanner::SetTexts(const Text& title, const Text& desc) {
    Title->SetText(title);
    // A layout may lack the description label, but it must have a title.
    if (Desc) Desc->SetText(desc);
}
