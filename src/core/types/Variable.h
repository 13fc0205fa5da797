/*
 * Models a stored variable as a chain of nested structs: declarations hold a collection, the
 * collection a list of contents, and each content a name and a typed value. The single links start
 * as null, so check them before following them.
 */
#pragma once

#include "engine/describe/Describe.h"

namespace Types {

// The stored form of an IVariable.
struct Variable {
    // Declared ahead of its definition, since the member below only needs the name.
    struct DeclarationsData;
    Shared<DeclarationsData> Declarations;

    DESCRIBED(Variable);
};

struct Variable::DeclarationsData {
    struct CollectionData;
    Shared<CollectionData> Collection;
    Text Version = "";

    DESCRIBED(DeclarationsData);
};

struct Variable::DeclarationsData::CollectionData {
    struct ContentData;
    List<Shared<ContentData>> Contents;
    Text Version = "";

    DESCRIBED(CollectionData);
};

struct Variable::DeclarationsData::CollectionData::ContentData {
    struct ValueData;
    Text Name = "";
    Shared<ValueData> Value;
    Text Version = "";

    DESCRIBED(ContentData);
};

struct Variable::DeclarationsData::CollectionData::ContentData::ValueData {
    JsonValue Value;
    Text Type = ""; // see Define::Common::DefineTypeHelper

    DESCRIBED(ValueData);
};

} // namespace Types
