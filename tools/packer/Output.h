#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Text.h"

// Writes the packer's files. Unchanged files aren't written again, so a run without changes is fast.
namespace Output {

// Writes a file if its content has changed. Creates the folder if necessary.
void Write(const engine::Text& path, engine::ByteView content);
// Deletes all files below the folder that this run hasn't written.
void Sweep(const engine::Text& folder);

} // namespace Output
