/*
 * Puts together the address at which the backend is asked. GetUrl gathers the query from the
 * runtime core data, the project's version and the present language, adds what Parameters gives
 * for six modules, then lowers and escapes it and sets the base address before it. GetBaseAddress
 * picks that address by the tier of the test mode, which it looks up at each call.
 */
#include "KivBaseDataFetcherUrlManager.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseTestMode.h"
#include "framework/core/configuration/AppText.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include "framework/core/log/KivLogger.h"
#include <boost/algorithm/string/case_conv.hpp>
#include <glib.h>

namespace Kiv::Base::Core {

/// For each tier where its data lies: an address up to the question mark.
struct Backend {
    std::string DataUrlBaseProduction, DataUrlBasePreview, DataUrlBaseStaging;
    BOOST_DESCRIBE_CLASS(Backend, (), (DataUrlBaseProduction, DataUrlBasePreview, DataUrlBaseStaging), (), ())
};

std::string KivBaseDataFetcherUrlManager::GetBaseAddress(const std::string& text) {
    Backend backend;
    ReadAppText(text, backend);
    switch (KivBaseTestMode::Instance()->TierType()) {
        case KivBaseTestModeTierType::Production: return backend.DataUrlBaseProduction;
        case KivBaseTestModeTierType::Preview: return backend.DataUrlBasePreview;
        case KivBaseTestModeTierType::Staging: return backend.DataUrlBaseStaging;
    }
    return {};
}

// A piece brings its own leading &, so the pieces can be strung together and a disabled module
// adds nothing. The prefix "account", version "2" and the arguments "a" and "" give
// "&account-api-version=2&account-arg=a".
static std::string Parameters(const char* prefix, const ModuleInformationData& module) {
    if (!module.enabled) return {};
    std::string text = std::string("&") + prefix + "-api-version=" + module.apiVersion;
    for (const std::string& argument : module.dataFetchingArguments)
        if (!argument.empty()) text += std::string("&") + prefix + "-arg=" + argument;
    return text;
}

std::string KivBaseDataFetcherUrlManager::GetUrl() {
    const KivBaseRuntimeCoreData& core = KivBase::Instance()->RuntimeCoreData();
    std::string query = "bundle-identifier=" + core.buildInformationData.bundleIdentifier + "&bundle-version=" + World::Get().project.version +
                        "&release-platform=" + core.buildInformationData.platform + "&language=" + ToText(KivBaseLanguageManager::Instance().Language()) +
                        Parameters("mycenter", core.myCenterInformationData) + Parameters("crosspromotion3", core.crossPromotion3InformationData) +
                        Parameters("account", core.accountInformationData) + Parameters("updater", core.updaterInformationData) +
                        Parameters("wechat", core.weChatInformationData) + Parameters("referral", core.referralInformationData);
    // The classic locale changes A to Z alone, in names and values alike, and leaves the bytes of
    // UTF-8 signs whole.
    boost::to_lower(query, std::locale::classic());
    // The signs listed here stay as they are, or & and = would no longer part the parameters. A
    // space becomes %20, and the false has bytes beyond ASCII escaped too. GLib allocates the
    // result, hence g_free.
    const std::unique_ptr<char, decltype(&g_free)> escaped(g_uri_escape_string(query.c_str(), ":/?#[]@!$&'()*+,;=", false), g_free);
    return GetBaseAddress("KivBaseBackend") + escaped.get();
}

}
