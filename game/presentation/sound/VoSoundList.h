#pragma once
#include "common/sound/SoundList.h"
#include "framework/core/languages/KivBaseLanguage.h"

namespace KivoWorld::Presentation {

struct SoundLanguage {
    KivBaseLanguage Language{};
    std::vector<Ref<KivCommon::SoundInfo>> Sounds;
    BOOST_DESCRIBE_CLASS(SoundLanguage, (), (Language, Sounds), (), ())
};

/// Voices in the language that the game speaks; in mini-books in the one chosen for them. A line has the same name in all languages.
class VoSoundList : public KivCommon::SoundList {
public:
    static constexpr int CONCCURENT_SOUNDS_AMOUNT = 3;

    std::vector<SoundLanguage> SoundsLanguages;
    std::vector<std::string> Lines;                         ///< "red" stands for "speech/LANGUAGE/red", in any language; "icebreaker/words/" is all below it

    /// Once more: a language may have learned to speak meanwhile.
    void Refill() { Fill(_language); }

private:
    void OnStart() override;
    void FillBookLanguage();
    void Fill(KivBaseLanguage language);

    KivBaseLanguage _language{};

    BOOST_DESCRIBE_CLASS(VoSoundList, (SoundList), (SoundsLanguages, Lines), (), ())
};

}
