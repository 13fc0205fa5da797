#pragma once

#include "core/Prelude.h"
#include "engine/assets/Asset.h"

// The texts of one topic by their keys.
struct WordingData : Asset {
    Dict<Text, Text> mDict = Dict<Text, Text>::Empty();
    DESCRIBED(WordingData);
};

// A picture with text in it: the sprite "mFile" of the atlas "<mAtlas>Atlas".
struct WordingSpriteInfo {
    Text mAtlas, mFile;
    DESCRIBED(WordingSpriteInfo);
};
struct WordingSpriteData : Asset {
    Dict<Text, Shared<WordingSpriteInfo>> mDict = Dict<Text, Shared<WordingSpriteInfo>>::Empty();
    DESCRIBED(WordingSpriteData);
};
