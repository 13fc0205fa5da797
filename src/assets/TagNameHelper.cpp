/*
 * Converts by the enum's list of values, so combined bits, such as 3, have no name.
 */
#include "assets/TagNameHelper.h"

namespace TagNameHelper {

Text GetTagName(TagNameEnum tag) { return EnumValues<TagNameEnum>().Contains(tag) ? EnumName(tag) : Text(); }

TagNameEnum Convert(const Text& name) {
    for (const TagNameEnum tag : EnumValues<TagNameEnum>())
        if (name == EnumName(tag)) return tag;
    return {};
}

} // namespace TagNameHelper
