#pragma once
#include "LocalizedComponents.h"

namespace KivoWorld::Core::Localization::Example {

/// Shows how a component comes by texts of its own: a greeting in the game's language, and a colour that is always Danish.
class ResourceExample : public Implementation::ObjectLocalizer {
    void Initialize() override;
    void OnLocalizationLoaded() override { _hello->Set(Translator->Translate("Hello")); }
    void OnDanishLoaded() { _red->Set(_danish->Translate("Red")); }

    Ref<::Text> _hello, _red;
    std::unique_ptr<Localization::Translator> _danish;

    BOOST_DESCRIBE_CLASS(ResourceExample, (ObjectLocalizer), (), (), (_hello, _red))
};

}
