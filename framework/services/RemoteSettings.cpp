/*
 * Reads the server's address from the app's texts, asks there in a routine and replaces the whole
 * map with the JSON answer. Text and IsOn read that map, so they keep the old values until a good
 * answer is in.
 */
#include "RemoteSettings.h"
#include "engine/net/HttpRequest.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseBoolConverter.h"
#include "framework/core/configuration/AppText.h"
#include "framework/core/log/KivLogger.h"

struct Where {
    std::string address;
    BOOST_DESCRIBE_CLASS(Where, (), (address), (), ())
};

std::string RemoteSettings::Text(const std::string& key) const {
    const auto found = _all.find(key);
    return found == _all.end() ? "" : found->second;
}

bool RemoteSettings::IsOn(const std::string& key) const try {
    return Kiv::Base::KivBaseBoolConverter::ToBoolean(Text(key));
} catch (const std::invalid_argument&) {
    return false;
}

void RemoteSettings::Fetch() {
    Where where;
    ReadAppText("RemoteSettings", where);
    const bool isForbidden = Kiv::Base::KivBase::Instance()->RuntimeCoreData().baseInformationData.killOutgoingTraffic;
    // Asks nothing without an address, when outgoing traffic is forbidden, or while an earlier
    // request is still running.
    if (!where.address.empty() && !isForbidden && !_asking.Running()) _asking = World::Get().Start(Ask(where.address));
}

// The address is taken by value: Fetch's local is gone while the routine still waits.
Routine RemoteSettings::Ask(std::string address) {
    HttpRequest request(address);
    request.Send();
    AWAIT(Until([&request] { return request.IsDone(); }));
    std::string problem = request.Error();
    if (problem.empty()) try {
        // Parsed into a local map first, so that a DataError halfway leaves the old settings
        // whole.
        std::map<std::string, std::string> all;
        FromJson(request.Bytes(), all);
        _all = std::move(all);
    } catch (const DataError& error) {
        problem = error.what();
    }
    if (problem.empty()) fetched();
    else KivLogger::Log("RemoteSettings", "no answer: " + problem);
}
