/*
 * Components that bring translated texts, fonts and timelines into a scene. Some translate once on
 * creation with whatever is loaded; LocalizeObject waits for its folder and hands the text to
 * ApplyLocalization, which derived classes override. ObjectLocalizer instead owns a translator.
 */
#include "LocalizedComponents.h"
#include "LanguageManager.h"
#include "LanguageUtility.h"
#include "engine/data/Describe.h"
#include <boost/algorithm/string/replace.hpp>

namespace KivoWorld::Core {

namespace Helpers {

COMPONENT(LocalizeMe_UiText);
COMPONENT(LocalizeMe_WorldText);
COMPONENT(AccountLocalized);

void LocalizeMe_UiText::OnCreate() {
    if (const auto text = Get<::Text>()) text->Set(Localization::LocalizeStringManager::Translate(text->source));
    else Log::Error("there is no text to localise", Object().Path());
}

void AccountLocalized::OnCreate() { _titleText->Set(Localization::LocalizeStringManager::Translate(_titleText->source)); }

}

namespace Localization::Implementation {

BASE(LocalizeObject);
COMPONENT(LocalizeTextMesh);
COMPONENT(FontLocalizer);
BASE(ObjectLocalizer);
COMPONENT(TimelineLocalizedList);
COMPONENT(UiLanguageSwitcher);

void LocalizeObject::OnStart() {
    // Called once by hand, because the event tells only of later changes.
    LanguageUtilityOnOnChangeLanguage();
    LanguageUtility::OnChangeBookLanguage().Add(this, &LocalizeObject::LanguageUtilityOnOnChangeLanguage);
}

void LocalizeObject::LanguageUtilityOnOnChangeLanguage() {
    LanguageManager::Instance().LoadDeviceLanguage(_languagePath, Handler<>(this, &LocalizeObject::Localize));
}

void LocalizeObject::Localize() { ApplyLocalization(LanguageManager::Instance().Translate(_languagePath, _translation)); }

void LocalizeObject::ApplyLocalization(const std::string& localizedField) { Log::Info(localizedField, Object().Path()); }

void LocalizeTextMesh::ApplyLocalization(const std::string& localizedField) {
    // The parser takes texts line by line and as they stand, so a break needs this mark:
    // "Hi[line]Kivo" is shown in two lines.
    if (const auto text = Get<::Text>()) text->Set(boost::replace_all_copy(localizedField, "[line]", "\n"));
}

void FontLocalizer::LoadFonts() {
    if (const auto text = Get<::Text>()) text->font = LanguageUtility::IsChinese() ? _chineseFont : _otherFont;
}

void ObjectLocalizer::OnStart() {
    if (!_autoLoad) return;
    Initialize();
    // Must follow Initialize, which makes the Translator that an override may use here. Until the
    // file has been read, that translator gives back the keys.
    OnLocalizationLoaded();
}

void ObjectLocalizer::Initialize() {
    Translator = std::make_unique<Localization::Translator>(_filesPath);
    // Traditional Chinese asks for the Simplified file here, whereas LocalizeObject gets its texts
    // in CurrentLanguage.
    Translator->Load(LanguageUtility::CurrentLanguageExceptTraditionalChinese(), Handler<>(this, &ObjectLocalizer::OnLocalizationLoaded));
}

Ref<::Timeline> TimelineLocalizedList::Spoken(const List& all) {
    // For Traditional Chinese this tries Traditional, then Simplified, then the fallback. The
    // first entry found ends the search, even if its timeline is null.
    for (const KivBaseLanguage language : LanguageUtility::SpokenLanguages())
        if (const auto* found = House::Database::Base::LocalizedTimeline::For(language, all)) return found->TimelineAsset;
    return nullptr;
}

// The number is taken as the enum's value; SetBookLanguage later replaces a language that the
// database does not support.
void UiLanguageSwitcher::OnDropDownUpdate(int languageId) { LanguageUtility::ChangeLanguage(KivBaseLanguage(languageId)); }

}
}
