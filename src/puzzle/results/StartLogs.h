#pragma once

// Reports the start of a play to analytics, when the first move can be made.
namespace StartLogs {

void SendStart(); // sends the record for this type of stage; some types have none

} // namespace StartLogs
