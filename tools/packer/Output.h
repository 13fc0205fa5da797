#pragma once

#include "engine/values/ByteView.h"
#include "engine/values/Text.h"

// What the packer leaves behind. A run that changes nothing writes nothing, so it takes no time however much art there
// is.
namespace Output {

// Makes the folder too.
void Write(const engine::Text& path, engine::ByteView content);
// Deletes what lies below the folder and was not written by this run.
void Sweep(const engine::Text& folder);

} // namespace Output
