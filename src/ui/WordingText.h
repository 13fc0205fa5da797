#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Gives the label on its object a fixed text in the player's language:
//     {"Name": "Text", "Label": {}, "WordingText": {"Key": "COMMON_CLOSE"}}
class WordingText : public Component {
public:
    void OnEnable() override;

private:
    Text Key;
    DESCRIBED(WordingText);
};
