/*
 * Registers the page proxies and the framework's listeners in OnCreate, and in OnStart loads the
 * words and launches the framework, so the listeners stand before the launch. News of readiness
 * ends in Tick, which fills the ring of a line, and news with contents ends in BringLetter. Both
 * find their line by name below _lines, so module keys double as names of scene objects there.
 */
#include "LaunchPad.h"
#include "ModulePage.h"
#include "engine/canvas/Picture.h"
#include "engine/data/Json.h"
#include "engine/motion/Tween.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/events/KivFrameworkEvents.h"
#include "framework/core/languages/KivBaseLanguageTextSnippet.h"
#include "framework/core/modules/IKivBaseModuleProxy.h"

using namespace Kiv::Base;
using namespace Kiv::Base::EventAggregator;

COMPONENT(LaunchPad);

/// Words of the workbench, by their id.
class WorkbenchText : public KivBaseLanguageTextSnippet {
public:
    std::string GetModuleKey() const override { return "Workbench"; }
    BOOST_DESCRIBE_CLASS(WorkbenchText, (KivBaseLanguageTextSnippet), (), (), ())
};
COMPONENT(WorkbenchText);

/// Lets a page of the scene be a module.
template <const char* Key> class PageProxy : public IKivBaseModuleProxy {
    std::string GetModuleKey() const override { return Key; }
    void LoadAndInitializeModule() override { if (const auto page = ModulePage::Of(Key)) page->GetReady(); }
    bool IsModuleOnScreen() const override { return Is(ModulePage::SHOWN); }
    bool IsModuleInTheBackground() const override { return Is(ModulePage::ASIDE); }
    // Works only for a page that has stepped aside. One that is GONE comes through
    // ModulePage::Granted instead.
    bool TryMoveModuleToScreen() override { return Move(ModulePage::ASIDE, ModulePage::SHOWN); }
    bool TryMoveModuleToBackground() override { return Move(ModulePage::SHOWN, ModulePage::ASIDE); }

    static bool Is(ModulePage::State state) { const auto page = ModulePage::Of(Key); return page && page->Where() == state; }
    static bool Move(ModulePage::State from, ModulePage::State to) { const auto page = ModulePage::Of(Key); return page && page->Move(from, to); }
};

/// What the backend sends to the updater.
struct WorkbenchUpdate {
    std::string version;
    BOOST_DESCRIBE_CLASS(WorkbenchUpdate, (), (version), (), ())
};

void LaunchPad::OnCreate() {
    // Assigns the whole list, so these two proxies replace whatever implementers it held before.
    KivBaseReflectionHelper::GetInterfaceImplementers<IKivBaseModuleProxy>() =
        KivBaseReflectionHelper::ListOf<IKivBaseModuleProxy, PageProxy<KivBaseModuleKeys::KivUpdater>, PageProxy<KivBaseModuleKeys::KivMyCenter>>();
    KivBaseEventAggregator::GetEvent<OnModuleInitializedEvent>().Subscribe(this, &LaunchPad::Tick);
    KivBaseEventAggregator::GetEvent<OnMyCenterDataReceivedEvent>().Subscribe(this, &LaunchPad::BringNews);
    KivBaseEventAggregator::GetEvent<OnUpdaterReceiveDataEvent>().Subscribe(this, &LaunchPad::BringVersion);
    KivBaseEventAggregator::GetEvent<OnAllDataReceivedEvent>().Subscribe(this, &LaunchPad::TickPost);
    KivBaseEventAggregator::GetEvent<OnDataFetchFailureEvent>().Subscribe(this, &LaunchPad::MissPost);
}

void LaunchPad::OnStart() {
    KivBaseLanguageManager& languages = KivBaseLanguageManager::Instance();
    // Added before the load below, which may raise it; the same order holds for
    // OnUtilitiesAndModulesLaunched and the launch.
    languages.OnModuleLanguageLoaded.Add(this, &LaunchPad::TickLanguage);
    languages.LoadModuleLanguage("Workbench");
    KivBase::Instance()->OnUtilitiesAndModulesLaunched.Add(this, &LaunchPad::TickLaunch);
    KivBase::Instance()->LaunchUtilitiesAndModules();
}

void LaunchPad::Tick(const std::string& line) {
    if (!_lines->Find(line)) return;                // a module that another scene has brought
    const auto ring = _lines->Find(line + "/Ring")->Get<Picture>();
    // Starts from the present fill, so a second tick for the same line doesn't empty a full ring
    // first.
    To(*ring, ring->filled, 1, 0.4f);
    const auto thing = _lines->Find(line + "/Thing");
    Punch(*thing, thing->scale, Vec3(0.25f), 0.5f);
}

// The event carries the key of the module whose words were loaded, and other modules' words must
// not tick this line.
void LaunchPad::TickLanguage(const std::string& module) { if (module == "Workbench") Tick("Languages"); }

void LaunchPad::TickLaunch() {
    Tick("Launch");
    launched();
}

// Changes only the picture. Tick isn't called, so the ring of this line stays as it was.
void LaunchPad::MissPost() { _lines->Find("Post/Thing")->Get<Picture>()->SetArt("pictures/cloud"); }

void LaunchPad::BringVersion(const std::string& json) {
    WorkbenchUpdate update;
    FromJson(json, update);
    _version->Set(update.version);
    BringLetter("KivUpdater");
}

// A second delivery changes nothing here, as the letter is then active already.
void LaunchPad::BringLetter(const std::string& line) { _lines->Find(line + "/Letter")->SetActive(true); }
