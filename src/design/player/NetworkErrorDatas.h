#pragma once

#include "core/Prelude.h"

// How failed calls to the game server are answered. The first row that fits a failure decides.
struct NetworkErrorDatas {
    struct NetworkErrorData {
        // What the row fits. "-1" and -1 stand for any.
        Text ApiName;
        Text CallOption;
        Text SceneName;               // a state of the game
        int32_t NetworkErrorCode = 0; // the HTTP status, or the negative result of a call that got no answer
        int32_t ServerErrorCode = 0;

        Text DialogType;
        Text MessageKey; // empty to keep the server's message

        Text LocalizedMessage() const;
        DESCRIBED(NetworkErrorData);
    };

    int32_t version = 0;
    List<Shared<NetworkErrorData>> datas = List<Shared<NetworkErrorData>>::Empty();
    DESCRIBED(NetworkErrorDatas);
};
