/*
 * Gives the panel's log lines their own colour through KivModuleLogger.
 */
#pragma once
#include "framework/core/log/KivModuleLogger.h"

struct CP3Logger : KivModuleLogger<CP3Logger> { static constexpr char COLOR[] = "<color=#BEC60D>"; };
