/*
 * Splits the backend's JSON reply by its top keys and passes the parts on. ParseAndSendToModules
 * walks the MODULES table and publishes the parts it finds as JSON text, then lets ReadGameData
 * write the country and the store's address into the runtime core data. An event without data
 * closes the round.
 */
#include "KivModulesDataServices.h"
#include "engine/data/Value.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/log/KivLogger.h"

namespace Kiv::Base::ModulesDataServices {

using namespace EventAggregator;

template <class T> static void Publish(const std::string& json) { KivBaseEventAggregator::GetEvent<T>().Publish(json); }

// The order of the rows is the order of publishing. A row ties a key to the Publish made for its
// event class.
static constexpr struct { const char* key; void (*publish)(const std::string& json); } MODULES[] = {
    {"updaterData", Publish<OnUpdaterReceiveDataEvent>},
    {"myCenterData", Publish<OnMyCenterDataReceivedEvent>},
    {"crosspromotionData", Publish<OnCPReceiveDataEvent>},
    {"crosspromotion3Data", Publish<OnCP3ReceiveDataEvent>},
    {"customGameData", Publish<OnCustomGameReceiveDataEvent>},
    {"accountData", Publish<OnAccountReceiveDataEvent>},
    {"wechatData", Publish<OnWeChatReceiveDataEvent>},
    {"referralData", Publish<OnReferralReceiveDataEvent>},
};

/// Empty for what is missing or no text.
static std::string TextOf(const Value& value, const char* key) {
    const auto part = value.Get(key);
    return part && part->IsText() ? part->Text() : "";
}

static void ReadGameData(const Value& game) {
    GameInformationData& data = KivBase::Instance()->RuntimeCoreData().gameInformationData;
    const std::string country = TextOf(game, "countryCode");
    // Set back first, so that a missing or unknown code doesn't leave the country of an earlier
    // reply standing.
    data.countryCode = KivBaseCountryCode::Unknown;
    for (const EnumName& code : NamesOf<KivBaseCountryCode>())
        if (IsSameText(code.name, country, true)) data.countryCode = KivBaseCountryCode(code.value);
    data.storeURL = TextOf(game, "storeURL");
}

void KivModulesDataServices::ParseAndSendToModules(const std::string& jsonBackEndData) {
    try {
        ReadText(jsonBackEndData, "the backend's data", [](const Value& all) {
            for (const auto& module : MODULES)
                if (const auto data = all.Get(module.key); data && !data->IsNull()) module.publish(data->Written());
            // Comes after the modules' events, so their subscribers still see the game data from
            // before; those of OnAllDataReceivedEvent see the new.
            if (const auto game = all.Get("gameData"); game && game->IsMap()) ReadGameData(*game);
        });
    } catch (const std::exception& fault) {
        // An exception that leaves ReadText stops here, so that the closing event still goes out.
        // Modules served before it have had their data already.
        KivLogger::LogException(fault);
    }
    KivBaseEventAggregator::GetEvent<OnAllDataReceivedEvent>().Publish();
}

}
