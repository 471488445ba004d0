#pragma once
#include "KivFrameworkEvents.h"

namespace Kiv::Base::EventAggregator {

/// Like OnAnalyticsReported, but meant for services that the game no longer speaks with.
class OnPastServiceReported : public KivBaseEventBase<const std::string&, const TextDictionary&> {};

}
