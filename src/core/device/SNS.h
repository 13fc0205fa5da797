#pragma once

#include "engine/describe/Enum.h"

// Other services that the player can log in to, or share with.
ENUM(SNS, int32_t, None, Facebook, GameCenter, GooglePlus, LINE, Twitter, SMS, Mail, Instagram, GooglePlayGameServices,
     Apple);
