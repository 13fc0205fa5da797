#pragma once

#include "core/containers/JsonDictionary.h"

// How the buildings of a section look on a friend's island: the chosen design by place.
struct ChoiceInfo {
    JsonDictionary<int32_t, int32_t> ChoiceInfoDic = New<Dict<int32_t, int32_t>>(Dict<int32_t, int32_t>::Empty());
    DESCRIBED(ChoiceInfo);
};
