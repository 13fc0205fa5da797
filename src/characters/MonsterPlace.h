#pragma once

#include "characters/Monster.h"

// Holds the monster among the displays of a battle. While there is no monster, every act ends at once.
class MonsterPlace : public Component {
public:
    // Loads the monster, unless it is already here. An empty address removes the present one.
    void Show(PuzzleGame& game, const Text& address);
    void Play(Monster::Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace);
    Vector3 HeadPosition() const; // relative to this object

private:
    Ref<Monster> m_Monster;
    Text m_Address; // of the monster that is here or loading; empty for none
    DESCRIBED(MonsterPlace);
};
