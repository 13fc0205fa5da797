#pragma once

// The music of the stage in GetStageContext().
namespace StageMusic {

void Play(); // the first stage of all has none of its own

} // namespace StageMusic
