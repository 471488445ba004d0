/*
 * Gives the parents' centre its logger, with a teal colour tag.
 */
#pragma once
#include "framework/core/log/KivModuleLogger.h"

struct KivMyCenterLogger : KivModuleLogger<KivMyCenterLogger> { static constexpr char COLOR[] = "<color=teal>"; };
