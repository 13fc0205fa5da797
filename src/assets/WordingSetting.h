#pragma once

#include "core/Prelude.h"
#include "engine/async/UiEvent.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
class TextRenderer;
} // namespace engine

// Fills texts and pictures of a template in the player's language, when it starts and whenever Init is called.
class WordingSetting : public Component {
public:
    struct Wording {
        Text Key;
        Text GetWording() const;
        DESCRIBED(Wording);
    };
    // If the template binds a function to OnInitializeText, that gets the text instead of the widget.
    struct TextSetting {
        Ref<Label> mText;
        Wording mWording;
        UiEvent<Text> OnInitializeText;
        DESCRIBED(TextSetting);
    };
    struct Text3DSetting {
        Ref<TextRenderer> mText;
        Wording mWording;
        UiEvent<Text> OnInitializeText;
        DESCRIBED(Text3DSetting);
    };
    struct WordingSprite {
        Text Key;
        DESCRIBED(WordingSprite);
    };
    struct ImageSetting {
        Ref<Image> mImage;
        WordingSprite mWordingSprite;
        DESCRIBED(ImageSetting);
    };

    void Init();
    void OnStart() override { Init(); }

private:
    List<TextSetting> mTextList;
    List<Text3DSetting> mText3DList;
    List<ImageSetting> mImageList;
    DESCRIBED(WordingSetting);
};
