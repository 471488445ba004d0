#pragma once
#include "framework/core/languages/KivBaseLanguageTextSnippet.h"

/// Words of the gate and of all pages for parents: texts/KivBase/Language. Switch it off where code writes the text.
class KivBaseLanguageTextSnippetParentsLock : public KivBaseLanguageTextSnippet {
public:
    std::string GetModuleKey() const override { return Kiv::Base::KivBaseModuleKeys::KivBase; }

    BOOST_DESCRIBE_CLASS(KivBaseLanguageTextSnippetParentsLock, (KivBaseLanguageTextSnippet), (), (), ())
};
