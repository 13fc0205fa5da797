#pragma once

// What the analytics learn when the first move of a stage can be made.
namespace StartLogs {

void SendStart(); // the record of the stage's kind; some kinds have none

} // namespace StartLogs
