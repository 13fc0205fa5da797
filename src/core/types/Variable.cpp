/*
 * Maps the nested parts of a Variable to the keys of its stored form. The quoted keys, such as
 * "$content" for Contents, are separate from the member names, so a member can be renamed without
 * changing the format.
 */
#include "core/types/Variable.h"

namespace Types {

using DeclarationsData = Variable::DeclarationsData;
using CollectionData = DeclarationsData::CollectionData;
using ContentData = CollectionData::ContentData;
using ValueData = ContentData::ValueData;

DESCRIBE(Variable, FIELD_AS(Declarations, "declarations"));
DESCRIBE(DeclarationsData, FIELD_AS(Collection, "collection"), FIELD_AS(Version, "$version"));
DESCRIBE(CollectionData, FIELD_AS(Contents, "$content"), FIELD_AS(Version, "$version"));
DESCRIBE(ContentData, FIELD_AS(Name, "name"), FIELD_AS(Value, "value"), FIELD_AS(Version, "$version"));
DESCRIBE(ValueData, FIELD_AS(Value, "$value"), FIELD_AS(Type, "$type"));

} // namespace Types
