#pragma once

#include "core/containers/JsonDictionary.h"

// The designs of the buildings in a section of a friend's island, by place.
struct ChoiceInfo {
    JsonDictionary<int32_t, int32_t> ChoiceInfoDic = New<Dict<int32_t, int32_t>>(Dict<int32_t, int32_t>::Empty());
    DESCRIBED(ChoiceInfo);
};
