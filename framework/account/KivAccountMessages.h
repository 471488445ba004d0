#pragma once
#include "framework/core/configuration/KivBaseModuleKeys.h"
#include "framework/core/languages/KivBaseLanguageManager.h"
#include <boost/algorithm/string/replace.hpp>

/// Pictures that a page-wide message may show.
struct KivAccountGenericPopupIconPaths { static constexpr char KivoHi[] = "KivAccount_UI_Kivo_Hi"; };

/// The account's messages. Each goes by its English text: texts/KivAccount/Language.
namespace KivAccountMessages {

inline std::string GetLocalizedMessage(const std::string& text) {
    return boost::replace_all_copy(KivBaseLanguageManager::Instance().GetModuleLocalizedText(Kiv::Base::KivBaseModuleKeys::KivAccount, text), "\\n", "\n");
}

/// In the game's own words, if it has any for this.
inline std::string GetCustomMessageLocalization(const std::string& text, bool replacesLineBreaks) {
    const std::string found = KivBaseLanguageManager::Instance().GetModuleLocalizedText(Kiv::Base::KivBaseModuleKeys::KivAccount, text, true);
    return replacesLineBreaks ? boost::replace_all_copy(found, "\\n", "\n") : found;
}

/// One of the words that the pages themselves are written with: texts/KivBase/Language.
inline std::string OfThePages(const char* id) { return KivBaseLanguageManager::Instance().GetModuleLocalizedText(Kiv::Base::KivBaseModuleKeys::KivBase, id); }

/// With a value in its place, as often as it stands there.
inline std::string Fill(const std::string& text, const char* place, const std::string& value) { return boost::replace_all_copy(text, place, value); }

#define MESSAGE(name, text) inline constexpr char name[] = text;
#include "KivAccountMessages.inc"
#undef MESSAGE

/// For whoever shows or checks all.
inline constexpr const char* All[] = {
#define MESSAGE(name, text) name,
#include "KivAccountMessages.inc"
#undef MESSAGE
};

}
