/*
 * Holds a story's script as a list of commands, each with text parameters, for which a new command
 * starts with eight places.
 */
#pragma once

#include "design/DesignTable.h"

// The script of a story.
struct TalkDatas : DesignTable<TalkDatas> {
    struct TalkData {
        Text command;
        List<Text> parameters = List<Text>::OfSize(8);
        DESCRIBED(TalkData);
    };

    int32_t version = 0;
    List<Shared<TalkData>> datas = List<Shared<TalkData>>::Empty();
    DESCRIBED(TalkDatas);
};
