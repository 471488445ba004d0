#pragma once
#include "KivBaseLanguageManager.h"

class Text;

/// Puts a module's words into the text of its object, or into the first below it; what stands there before is their id. Each module has a class
/// of its own that names its key.
class KivBaseLanguageTextSnippet : public Component {
public:
    virtual std::string GetModuleKey() const = 0;
    virtual void Localize();

protected:
    void OnStart() override;
    virtual void OnModuleLanguageLoaded(const std::string& moduleKey);

    bool isCustomLocalization = false;                  // looks among the game's own texts first
    bool autoLocalize = true;                           // as soon as the module's texts are there
    Ref<Text> text;

    BOOST_DESCRIBE_CLASS(KivBaseLanguageTextSnippet, (Component), (Localize), (isCustomLocalization, autoLocalize), ())
};
