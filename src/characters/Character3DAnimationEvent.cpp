#include "characters/Character3DAnimationEvent.h"

#include "engine/anim/MadeUpStates.h"

COMPONENT(Character3DAnimationEvent, OPERATION(boomerang));
