#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

// Gives the label on its object a localized text:
//     {"Name": "Text", "Label": {}, "WordingText": {"Key": "COMMON_CLOSE"}}
// If the text has a place for a number, set that as well: {"Key": "COMMON_HOUR_ABBREVIATION", "Number": 2}.
class WordingText : public Component {
public:
    void OnEnable() override;

private:
    Text Key;
    int32_t Number = 0;
    DESCRIBED(WordingText);
};
