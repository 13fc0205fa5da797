/*
 * Looks up the key of each entry through LocalizeManager and hands the result to its widget or
 * bound function. Texts are set at once, while sprites are delivered through a callback.
 */
#include "assets/WordingSetting.h"

#include "assets/LocalizeManager.h"
#include "engine/draw/Sprite.h"
#include "engine/fonts/TextRenderer.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

DESCRIBE(WordingSetting::Wording, FIELD(Key));
DESCRIBE(WordingSetting::TextSetting, FIELD(mText), FIELD(mWording), FIELD(OnInitializeText));
DESCRIBE(WordingSetting::Text3DSetting, FIELD(mText), FIELD(mWording), FIELD(OnInitializeText));
DESCRIBE(WordingSetting::WordingSprite, FIELD(Key));
DESCRIBE(WordingSetting::ImageSetting, FIELD(mImage), FIELD(mWordingSprite));
COMPONENT(WordingSetting, FIELD(mTextList), FIELD(mText3DList), FIELD(mImageList), OPERATION(Init));

namespace {

// Serves both kinds of text entry, which have the same three fields. An entry without a widget is
// skipped, even if a function is bound to it.
void Fill(const auto& settings) {
    for (const auto& setting : settings) {
        if (!setting.mText) continue;
        const Text text = setting.mWording.GetWording();
        if (setting.OnInitializeText.Authored.IsEmpty()) setting.mText->SetText(text);
        else setting.OnInitializeText(text);
    }
}

} // namespace

// An empty key doesn't reach LocalizeManager, and its entry gets an empty text.
Text WordingSetting::Wording::GetWording() const { return Key.IsEmpty() ? Text("") : LocalizeManager::GetWording(Key); }

void WordingSetting::Init() {
    Fill(mTextList);
    Fill(mText3DList);
    // The callback captures its own copy of the image reference, so it doesn't need mImageList
    // when the sprite arrives.
    for (const ImageSetting& setting : mImageList)
        if (const Ref<Image> image = setting.mImage)
            LocalizeManager::GetWordingSprite(
                setting.mWordingSprite.Key,
                {image, [image](const Shared<Sprite>& sprite) { image->SetSprite(sprite); }});
}
