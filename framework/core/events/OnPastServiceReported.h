#pragma once
#include "KivFrameworkEvents.h"

namespace Kiv::Base::EventAggregator {

// Like OnAnalyticsReported, but meant for services that the game no longer speaks with.
class OnPastServiceReported : public KivBaseEventBase<const std::string&, const TextDictionary&> {};
class OnEngineAnalyticsReported : public KivBaseEventBase<const std::string&, const TextDictionary&> {};

/// What all of them are to hear.
inline void ReportToAllServices(const std::string& event, const TextDictionary& details = {}) {
    On<OnPastServiceReported>().Publish(event, details);
    On<OnEngineAnalyticsReported>().Publish(event, details);
    On<OnAnalyticsReported>().Publish(event, details);
}

}
