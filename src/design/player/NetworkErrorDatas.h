#pragma once

#include "core/Prelude.h"

// How failed requests to the game server are handled. The first row that matches a failure is used.
struct NetworkErrorDatas {
    struct NetworkErrorData {
        // The failures that the row matches. "-1" and -1 match everything.
        Text ApiName;
        Text CallOption;
        Text SceneName;               // name of a game state
        int32_t NetworkErrorCode = 0; // the HTTP status, or a negative number if there was no response
        int32_t ServerErrorCode = 0;

        Text DialogType;
        Text MessageKey; // if empty, the server's message is shown

        Text LocalizedMessage() const;
        DESCRIBED(NetworkErrorData);
    };

    int32_t version = 0;
    List<Shared<NetworkErrorData>> datas = List<Shared<NetworkErrorData>>::Empty();
    DESCRIBED(NetworkErrorDatas);
};
