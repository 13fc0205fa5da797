#pragma once

// Returns how many bytes a character takes in Shift_JIS, as the old servers counted: 1 or 2. Characters that don't
// exist there count 1.
int ShiftJisBytes(char16_t unit);
