/*
 * Switches an object on or off by the language of the game, and a flag can turn the answer round.
 */
#include "LanguageSwitches.h"
#include "engine/data/Describe.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Menu {

using Core::Localization::LanguageUtility;
COMPONENT(ActiveIfChinese);
COMPONENT(ActiveIfEnglish);

void ActiveIfChinese::OnCreate() {
    const bool isSimplified = LanguageUtility::CurrentLanguage() == KivBaseLanguage::ChineseSimplified;
    // In English, isSimplified and IsChinese() are false, and false != true leaves the opposite
    // object active.
    Object().SetActive((_includeChineseTraditional ? LanguageUtility::IsChinese() : isSimplified) != _doTheOpposite);
}

void ActiveIfEnglish::OnCreate() { Object().SetActive((LanguageUtility::CurrentLanguage() == KivBaseLanguage::English) != _doTheOpposite); }

}
