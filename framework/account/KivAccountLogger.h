#pragma once
#include "framework/core/log/KivModuleLogger.h"

/// Never says who somebody is, nor what they typed.
struct KivAccountLogger : KivModuleLogger<KivAccountLogger> { static constexpr char COLOR[] = "<color=magenta>"; };
