/*
 * Creates the proxies of the enabled modules, starts them and decides which one gets the screen.
 * Modules answer by events: they report ready, ask for the screen, and say that they came or went.
 * Loading ends when the list of pending keys is empty or the time limit runs out, and
 * OnAllModulesInitialized follows either way. Modules that step aside go on a stack, from which
 * the latest is asked back first once another closes.
 */
#include "KivBaseModuleProxyManager.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/log/KivLogger.h"

namespace Kiv::Base::Core {

using namespace EventAggregator;

static constexpr char loaderLogTag[] = "<color=orange>KivBaseModuleProxyManager</color>";

const std::vector<std::string> KivBaseModuleProxyManager::ModulePriorityList{KivBaseModuleKeys::KivMyCenter, KivBaseModuleKeys::KivAnalytics};

KivBaseModuleProxyManager::KivBaseModuleProxyManager() : moduleProxies(InstantiateEnabledModuleProxies()) {
    KivBaseEventAggregator::GetEvent<OnModuleInitializedEvent>().Subscribe(this, &KivBaseModuleProxyManager::HandleOnModuleInitialized);
    KivBaseEventAggregator::GetEvent<OnModuleScreenRequestEvent>().Subscribe(this, &KivBaseModuleProxyManager::HandleOnModuleScreenRequest);
    KivBaseEventAggregator::GetEvent<OnModuleOnScreenEvent>().Subscribe(this, &KivBaseModuleProxyManager::HandleOnModuleOnScreenEvent);
}

std::vector<std::string> KivBaseModuleProxyManager::GetEnabledModulesKeys() {
    std::vector<std::string> keys;
    for (const ModuleInformationData* module : KivBase::Instance()->RuntimeCoreData().GetModuleInformationData())
        if (module->enabled) keys.push_back(module->ModuleKey());
    return keys;
}

std::vector<KivBaseModuleProxyManager::Proxy> KivBaseModuleProxyManager::InstantiateEnabledModuleProxies() {
    std::vector<std::string> keys = GetEnabledModulesKeys();
    keys.push_back(KivBaseModuleKeys::KivGameProxy);
    std::vector<Proxy> proxies = KivBaseReflectionHelper::CreateInstance<IKivBaseModuleProxy>();
    // Each kept proxy uses up its key, and going backwards keeps the indices valid while erasing.
    // With the keys A and game and the proxies A1, C, A2, game, the loop keeps game and A2, drops
    // C as not enabled, and drops A1 because A is used up.
    for (std::size_t i = proxies.size(); i-- > 0;) {            // of two with one key the later stays
        const std::string key = proxies[i]->GetModuleKey();
        if (std::erase(keys, key)) {
            KivLogger::Log(loaderLogTag, "Module proxy " + key + " instantiated properly.");
        } else {
            proxies.erase(proxies.begin() + std::ptrdiff_t(i));
            KivLogger::Log(loaderLogTag, "Removing module proxy for " + key + ". Module is disabled or its key duplicated.");
        }
    }
    // Gives 0 for KivMyCenter, 1 for KivAnalytics and 2, the length of the list, for others; the
    // stable sort leaves those in the order they had.
    const auto priority = [](const Proxy& proxy) { return std::ranges::find(ModulePriorityList, proxy->GetModuleKey()) - ModulePriorityList.begin(); };
    std::ranges::stable_sort(proxies, {}, priority);
    return proxies;
}

KivBaseModuleProxyManager::Proxy KivBaseModuleProxyManager::GetModuleOnScreen() const {
    // Searched from the back, so if several say that they are on the screen, the last in load
    // order counts.
    for (std::size_t i = moduleProxies.size(); i-- > 0;)
        if (moduleProxies[i]->IsModuleOnScreen()) {
            KivLogger::Log(loaderLogTag, "Module with key " + moduleProxies[i]->GetModuleKey() + " is on screen.");
            return moduleProxies[i];
        }
    return nullptr;
}

KivBaseModuleProxyManager::Proxy KivBaseModuleProxyManager::GetModuleByKey(const std::string& key) const {
    const auto found = std::ranges::find(moduleProxies, key, &IKivBaseModuleProxy::GetModuleKey);
    return found == moduleProxies.end() ? nullptr : *found;
}

// Loading

void KivBaseModuleProxyManager::LoadAndInitializeEnabledModules() {
    // A repeated call starts over, and the old limit must not end the new wait.
    _limit.Cancel();
    pendingModulesKeys.clear();
    if (moduleProxies.empty()) {
        KivLogger::Log(loaderLogTag, "Could not find any enabled modules to initialize. Skipping the step. ");
        return OnAllModulesInitialized();
    }
    // All are awaited before the first is loaded, so that one which is ready at once does not end the wait.
    for (const Proxy& proxy : moduleProxies) pendingModulesKeys.push_back(proxy->GetModuleKey());
    _limit = After(ModuleInitializationLimit, [self = Ref(this)] { if (self) self->GoOnWithoutPendingModules(); });
    // The copy shares ownership of the proxies, so the loop holds whatever the calls set off.
    for (const Proxy& proxy : std::vector(moduleProxies)) {
        KivLogger::Log(loaderLogTag, "Loading a module with key " + proxy->GetModuleKey());
        proxy->LoadAndInitializeModule();
    }
}

void KivBaseModuleProxyManager::HandleOnModuleInitialized(const std::string& moduleKey) {
    KivLogger::Log(loaderLogTag, "Loaded and initialized a module with key " + moduleKey);
    // With A and B pending, A's report leaves B and the wait goes on; B's report ends it. A key
    // that is not pending removes nothing.
    std::erase(pendingModulesKeys, moduleKey);
    if (!pendingModulesKeys.empty()) {
        if (KivLogger::IsEnabled()) KivLogger::Log(loaderLogTag, "Waiting for following modules." + PendingModules());
        return;
    }
    _limit.Cancel();
    KivLogger::Log(loaderLogTag, "There are no more pending modules. All modules are initialized.");
    OnAllModulesInitialized();
}

void KivBaseModuleProxyManager::GoOnWithoutPendingModules() {
    KivLogger::LogWarning(loaderLogTag, "Going on without modules that do not say that they are ready." + PendingModules());
    // Emptied, or a late report would go on waiting for the others with no limit running any more.
    pendingModulesKeys.clear();
    OnAllModulesInitialized();
}

std::string KivBaseModuleProxyManager::PendingModules() const {
    std::string text;
    for (const std::string& key : pendingModulesKeys) text += "\n\t-> " + key;
    return text;
}

// The screen

void KivBaseModuleProxyManager::HandleOnModuleScreenRequest(const std::string& moduleKey) {
    if (const Proxy present = GetModuleOnScreen()) {
        // The present module goes on the stack only after it has agreed. KivBaseGameProxy never
        // does, so a request that meets it is denied.
        if (!present->TryMoveModuleToBackground()) return KivBaseEventAggregator::GetEvent<OnModuleScreenDeniedEvent>().Publish(moduleKey);
        moduleProxiesInBackground.push_back(present);
    }
    KivBaseEventAggregator::GetEvent<OnModuleScreenGrantedEvent>().Publish(moduleKey);
}

void KivBaseModuleProxyManager::HandleOnModuleOnScreenEvent(const std::string& moduleKey, bool isModuleOnScreen) {
    if (!isModuleOnScreen) {
        if (const Proxy module = GetModuleByKey(moduleKey); module && module->IsModuleInTheBackground()) return;     // moved aside, not closed
        // With A and B in the background, B is asked first. If it refuses, it is dropped from the
        // stack and A is asked. The first to agree ends the search, and the closing of the other
        // module is then not passed on to OnModuleOnScreen.
        while (!moduleProxiesInBackground.empty()) {
            const Proxy next = moduleProxiesInBackground.back();
            moduleProxiesInBackground.pop_back();
            if (next->TryMoveModuleToScreen()) return;          // it says itself that it is back
        }
    }
    OnModuleOnScreen(moduleKey, isModuleOnScreen);
}

}
