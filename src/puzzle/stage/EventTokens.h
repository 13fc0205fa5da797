#pragma once

class PuzzleObject;

// The tokens of the running event, which lie on some of the coloured pieces.
namespace EventTokens {

void Init(PuzzleObject& piece);    // decides by chance whether the piece has a token
void Crash(PuzzleObject& piece);   // gives the player the token
void Destroy(PuzzleObject& piece); // removes the token
int32_t RunningItem();             // the item id of the tokens in this stage; 0 for none
bool CountTwice();                 // true in the first try of a stage, if the event doubles its tokens

} // namespace EventTokens
