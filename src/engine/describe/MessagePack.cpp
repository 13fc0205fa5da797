/*
 * Connects callers to the pack classes: a writer takes one value and is then finished into bytes,
 * a reader takes one value from the front. JSON passes through a JsonValue tree in both
 * directions.
 */
#include "engine/describe/MessagePack.h"

#include "engine/describe/Json.h"
#include "engine/describe/JsonText.h"
#include "engine/describe/PackReader.h"
#include "engine/describe/PackWriter.h"

namespace engine::MessagePack {

Bytes Write(const TypeInfo& type, const void* value, Bytes room) {
    PackWriter writer(std::move(room));
    writer.Value(type, value);
    return writer.Finish();
}

size_t Read(const TypeInfo& type, void* value, ByteView bytes, PackRules rules) {
    PackReader reader(bytes, rules);
    reader.Value(type, value);
    // Bytes behind the value are no error here; the caller can compare this with the size.
    return reader.Position();
}

Bytes FromJson(std::string_view text) {
    PackWriter writer;
    writer.Value(Json::Parse(text));
    return writer.Finish();
}

Text ToJson(ByteView bytes) {
    std::string text;
    AppendJson(text, PackReader(bytes, PackRules::Lenient).Tree(), JsonText::Packed);
    return text;
}

} // namespace engine::MessagePack
