#pragma once
#include "KivAccountLogger.h"
#include "framework/core/events/OnPastServiceReported.h"

/// What parents do with their account, without a word about who they or their children are.
namespace KivAccountAnalyticEvents {

using Details = Kiv::Base::EventAggregator::TextDictionary;

inline void Report(const std::string& event, const Details& details = {}) {
    KivAccountLogger::LogEventMessage("KivAccountAnalyticEvents", "Reporting", event, details);
    Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<Kiv::Base::EventAggregator::OnAnalyticsReported>().Publish(event, details);
}
inline void ReportToPastServices(const std::string& event, const Details& details = {}) {
    Kiv::Base::EventAggregator::KivBaseEventAggregator::GetEvent<Kiv::Base::EventAggregator::OnPastServiceReported>().Publish(event, details);
}
inline void ReportError(int code) { ReportToPastServices("Account_ErrorMessageSeen", {{"ErrorID", std::to_string(code)}}); }

}
