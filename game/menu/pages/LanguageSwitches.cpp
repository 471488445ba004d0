#include "LanguageSwitches.h"
#include "engine/data/Describe.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Menu {

using Core::Localization::LanguageUtility;
COMPONENT(ActiveIfChinese);
COMPONENT(ActiveIfEnglish);

void ActiveIfChinese::OnCreate() {
    const bool isSpoken = _includeChineseTraditional ? LanguageUtility::IsChinese() : LanguageUtility::CurrentLanguage() == KivBaseLanguage::ChineseSimplified;
    Object().SetActive(isSpoken != _doTheOpposite);
}

void ActiveIfEnglish::OnCreate() { Object().SetActive((LanguageUtility::CurrentLanguage() == KivBaseLanguage::English) != _doTheOpposite); }

}
