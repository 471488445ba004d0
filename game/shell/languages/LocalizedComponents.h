#pragma once
#include "Translator.h"
#include "engine/text/Text.h"
#include "game/shell/databases/LocalizedTimeline.h"

namespace KivoWorld::Core {

namespace Helpers {

/// Translates the text of its object once, when that is created: what the scene file says there is the key. Use LocalizeTextMesh where
/// the texts may not be loaded yet.
class LocalizeMe_UiText : public Component {
    void OnCreate() override;
    BOOST_DESCRIBE_CLASS(LocalizeMe_UiText, (Component), (), (), ())
};

/// The same for texts in the world.
class LocalizeMe_WorldText : public LocalizeMe_UiText {
    BOOST_DESCRIBE_CLASS(LocalizeMe_WorldText, (LocalizeMe_UiText), (), (), ())
};

/// The same for a title that stands elsewhere.
class AccountLocalized : public Component {
    void OnCreate() override;
    Ref<::Text> _titleText;

    BOOST_DESCRIBE_CLASS(AccountLocalized, (Component), (), (), (_titleText))
};

}

namespace Localization::Implementation {

/// Waits for the texts of a folder and applies one of them.
class LocalizeObject : public Component {
protected:
    virtual void ApplyLocalization(const std::string& localizedField);
    void OnStart() override;

private:
    void Localize();
    void LanguageUtilityOnOnChangeLanguage();

    std::string _languagePath;                      ///< of the folder, "ContentLocalization/"
    std::string _translation = "NONO";              ///< the key

    BOOST_DESCRIBE_CLASS(LocalizeObject, (Component), (), (), (_languagePath, _translation))
};

/// Writes it into the object's text. "[line]" begins a new line.
class LocalizeTextMesh : public LocalizeObject {
    void ApplyLocalization(const std::string& localizedField) override;
    BOOST_DESCRIBE_CLASS(LocalizeTextMesh, (LocalizeObject), (), (), ())
};

/// Gives the object's text another font where the game speaks Chinese.
class FontLocalizer : public LocalizeObject {
    void OnEnable() override { LoadFonts(); }
    void ApplyLocalization(const std::string&) override { LoadFonts(); }
    void LoadFonts();

    std::string _chineseFont, _otherFont;           ///< families

    BOOST_DESCRIBE_CLASS(FontLocalizer, (LocalizeObject), (), (), (_chineseFont, _otherFont))
};

/// For components with texts of their own.
class ObjectLocalizer : public Component {
protected:
    virtual void Initialize();
    /// Read the texts here. It also comes once before they are there.
    virtual void OnLocalizationLoaded() {}
    void OnStart() override;

    std::unique_ptr<Localization::Translator> Translator;

private:
    std::string _filesPath = "ContentLocalization/";
    bool _autoLoad = false;

    BOOST_DESCRIBE_CLASS(ObjectLocalizer, (Component), (), (), (_filesPath, _autoLoad))
};

/// Timelines that say the same in several languages.
class TimelineLocalizedList : public Component {
public:
    using List = std::vector<House::Database::Base::LocalizedTimeline>;
    /// The one for the game's language, else for the fallback; null if there is neither.
    static Ref<::Timeline> Spoken(const List& all);
    Ref<::Timeline> Timeline() const { return Spoken(SoundsLanguages); }

private:
    List SoundsLanguages;

    BOOST_DESCRIBE_CLASS(TimelineLocalizedList, (Component), (), (), (SoundsLanguages))
};

/// Takes the choice of the mini-books' language from a dropdown: the number of a language.
class UiLanguageSwitcher : public Component {
public:
    void OnDropDownUpdate(int languageId);

    BOOST_DESCRIBE_CLASS(UiLanguageSwitcher, (Component), (OnDropDownUpdate), (), ())
};

}
}
