/*
 * Asks for the base data fetcher's instance on initializing, and can remove the stored access
 * point from the settings.
 */
#include "KivDeepLinker.h"
#include "engine/device/Settings.h"
#include "framework/core/data/KivBaseDataFetcher.h"

static constexpr char ACCESS_POINT_KEY[] = "AccessPointKey";

void KivDeepLinker::Initialize() { Kiv::Base::Core::KivBaseDataFetcher::Instance(); }

void KivDeepLinker::TryToRunAccessPoint() { The<Settings>().Remove(ACCESS_POINT_KEY); }
