#pragma once
#include "engine/core/World.h"

/// What the backend says about newer versions.
struct KivUpdaterData {
    struct AlertData {
        std::string title, message, buttonOkay, buttonCancel;
        bool hasTwoButtons = false;
        bool isRequired = false;                    ///< without the update the app can't be used
        std::string appStoreUrl;
    };
    AlertData core, gameCustomisable;
};

/// Tells that there is a newer version. There is no such module before somebody brings this component into the world.
class KivUpdater : public Component {
public:
    /// Null without the module.
    static Ref<KivUpdater> Instance() { return World::Get().First<KivUpdater>(); }
    static bool IsInitialized() { return bool(Instance()); }
    /// The one that the game shows in its own way.
    const KivUpdaterData::AlertData& GameCustomisableAlert() const { return data.gameCustomisable; }
    Event<> OnGameCustomisableAlertReceived;

    KivUpdaterData data;

    BOOST_DESCRIBE_CLASS(KivUpdater, (Component), (), (), ())
};
