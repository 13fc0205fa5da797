#pragma once

// Bytes that the unit takes in Shift_JIS, as the servers of old count them: 1 or 2, and 1 for what it cannot write.
int ShiftJisBytes(char16_t unit);
