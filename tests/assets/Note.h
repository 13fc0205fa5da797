#pragma once

#include "engine/assets/Asset.h"

// An asset that refers to other notes. The first line of its file is the text, and the next ones are the addresses.
struct Note : Asset {
    Text Content;
    List<Shared<Note>> Links;
};
