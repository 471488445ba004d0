#pragma once
#include "engine/data/Enum.h"

/// The languages of the framework's texts, by the names that files, configuration and backend know, each with its tag; three have none.
#define KIV_BASE_LANGUAGES(MEMBER) \
    MEMBER(ChineseSimplified, 1, "zh-CN") MEMBER(ChineseTraditional, 2, "zh-TW") MEMBER(Danish, 3, "da") MEMBER(Dutch, 4, "nl") \
    MEMBER(English, 5, "en") MEMBER(EnglishAU, 6, "en-AU") MEMBER(EnglishGB, 7, "en-GB") MEMBER(Finnish, 8, "fi") MEMBER(French, 9, "fr") \
    MEMBER(German, 10, "de") MEMBER(Indonesian, 11, "id") MEMBER(Italian, 12, "it") MEMBER(Japanese, 13, "ja") MEMBER(Korean, 14, "ko") \
    MEMBER(Norwegian, 15, "") MEMBER(Polish, 16, "") MEMBER(Portuguese, 17, "pt-BR") MEMBER(Russian, 18, "ru") MEMBER(Spanish, 19, "es") \
    MEMBER(Swedish, 20, "sv") MEMBER(Thai, 21, "") MEMBER(Turkish, 22, "tr")
ENUM_TABLE(KivBaseLanguage, KIV_BASE_LANGUAGES)

struct KivBaseLanguageTagToName {
#define KIV_BASE_LANGUAGE_TAG(name, value, tag) static constexpr char name[] = tag;
    KIV_BASE_LANGUAGES(KIV_BASE_LANGUAGE_TAG)
#undef KIV_BASE_LANGUAGE_TAG
};

/// What the device speaks.
class KivBaseLanguageChecker {
public:
    static KivBaseLanguage GetLanguage();
    static bool IsChinese() { return GetLanguage() == KivBaseLanguage::ChineseSimplified || GetLanguage() == KivBaseLanguage::ChineseTraditional; }
};
