#pragma once
#include "engine/core/World.h"

namespace KivoWorld::Core::StartUp {

/// What the settings' page has beside the framework's own switches: voices, and the language.
class ParentsChoices : public Tracked {
public:
    /// At each launch, once the settings are there.
    void Begin();

private:
    void Toggled(const std::string& id, bool isOn);
    void Tapped(const std::string& id);

    bool _isListening = false;
};

/// The languages to choose from. The game begins anew in the one that is tapped.
class LanguagesPage : public Component {
public:
    /// A locale.
    void Choose(const std::string& language);

private:
    void OnStart() override;

    Ref<SceneObject> _languages;

    BOOST_DESCRIBE_CLASS(LanguagesPage, (Component), (Choose), (), (_languages))
};

}
