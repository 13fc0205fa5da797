#include "engine/describe/MessagePack.h"

#include "engine/describe/PackReader.h"
#include "engine/describe/PackWriter.h"

namespace engine::MessagePack {

Bytes Write(const TypeInfo& type, const void* value) {
    PackWriter writer;
    writer.Value(type, value);
    return writer.Finish();
}

size_t Read(const TypeInfo& type, void* value, ByteView bytes, PackRules rules) {
    PackReader reader(bytes, rules);
    reader.Value(type, value);
    return reader.Position();
}

} // namespace engine::MessagePack
