#pragma once

#include "engine/assets/Asset.h"

// An asset that refers to others. Its file holds its text in the first line and their addresses in the next ones.
struct Note : Asset {
    Text Content;
    List<Shared<Note>> Links;
};
