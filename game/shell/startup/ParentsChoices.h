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
    void OnStart() override;
    void Choose();

    Ref<SceneObject> _languages, _line;             // the list, and a template

    BOOST_DESCRIBE_CLASS(LanguagesPage, (Component), (), (), (_languages, _line))
};

}
