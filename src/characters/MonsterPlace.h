#pragma once

#include "characters/Monster.h"

// Where a monster stands among the displays of a battle. Without a body everything that is asked of it ends at once.
class MonsterPlace : public Component {
public:
    // One that stands here already stays. No address for none.
    void Show(PuzzleGame& game, const Text& address);
    void Play(Monster::Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace);
    Vector3 HeadPosition() const; // here

private:
    Ref<Monster> m_Monster;
    Text m_Address; // as long as it stands here or is on its way
    DESCRIBED(MonsterPlace);
};
