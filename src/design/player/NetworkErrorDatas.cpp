/*
 * Lists the fields of the rows for failed requests and turns a row's message key, called "Message"
 * in the data, into text.
 */
#include "design/player/NetworkErrorDatas.h"

#include "core/hooks/TextHooks.h"

DESCRIBE(NetworkErrorDatas::NetworkErrorData, FIELD(ApiName), FIELD(CallOption), FIELD(SceneName),
         FIELD(NetworkErrorCode), FIELD(ServerErrorCode), FIELD(DialogType), FIELD_AS(MessageKey, "Message"));
DESCRIBE(NetworkErrorDatas, FIELD(version), FIELD(datas));

Text NetworkErrorDatas::NetworkErrorData::LocalizedMessage() const {
    // An empty key gives an empty text without a lookup.
    return MessageKey.IsEmpty() ? "" : TextHooks::GetWording(MessageKey);
}
