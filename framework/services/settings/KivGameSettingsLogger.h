/*
 * Gives the shared module logger a type for the settings, coloured brown.
 */
#pragma once
#include "framework/core/log/KivModuleLogger.h"

struct KivGameSettingsLogger : KivModuleLogger<KivGameSettingsLogger> { static constexpr char COLOR[] = "<color=brown>"; };
