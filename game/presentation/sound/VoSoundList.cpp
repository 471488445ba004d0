/*
 * Builds the list of voice clips for one language and builds it anew when the language of the
 * books changes. OnStart subscribes to that change, then asks for the device language and fills
 * the list once it is loaded. Both ways end in Fill, which remembers the language for Refill.
 */
#include "VoSoundList.h"
#include "engine/data/Describe.h"
#include "game/shell/languages/LanguageManager.h"
#include "game/shell/languages/LanguageUtility.h"

namespace KivoWorld::Presentation {

COMPONENT(VoSoundList);

using namespace Core::Localization;

void VoSoundList::OnStart() {
    LanguageUtility::OnChangeBookLanguage().Add(this, &VoSoundList::FillBookLanguage);
    // The component may be gone by the time the language is loaded, so the callback checks its Ref
    // first.
    LanguageManager::Instance().LoadDeviceLanguage(LocalizeStringManager::LANGUAGE_PATH, [self = Ref(this)] {
        if (self) self->Fill(LanguageUtility::CurrentLanguageExceptTraditionalChinese());
    });
}

void VoSoundList::FillBookLanguage() { Fill(LanguageUtility::MiniBookLanguage()); }

void VoSoundList::Fill(KivBaseLanguage language) {
    _language = language;
    const KivBaseLanguage fallback = LanguageUtility::FeedbackLanguage();
    std::vector<Ref<KivCommon::SoundInfo>> all;
    auto found = std::ranges::find(SoundsLanguages, language, &SoundLanguage::Language);
    if (found == SoundsLanguages.end()) found = std::ranges::find(SoundsLanguages, fallback, &SoundLanguage::Language);
    if (found != SoundsLanguages.end()) all = found->Sounds;
    const Resources& resources = World::Get().resources;
    for (const std::string& line : Lines) {
        const auto file = [&](KivBaseLanguage spoken) { return "speech/" + ToText(spoken) + "/" + line; };
        if (line.ends_with('/')) {                          // each language has words of its own; where it has none, those of the other are shown
            for (const KivBaseLanguage spoken : {language, fallback})
                for (const std::string& clip : resources.List(std::filesystem::path(file(spoken)).parent_path(), ".ogg"))
                    all.push_back(World::Get().Load<KivCommon::SoundInfo>(clip.substr(0, clip.size() - 4)));
            continue;
        }
        // A line may be one file, "red.ogg", or several beginning with "red_1.ogg"; either counts
        // as spoken. Otherwise the name in the fallback language is loaded.
        const bool isSpoken = resources.Has(file(language) + ".ogg") || resources.Has(file(language) + "_1.ogg");
        all.push_back(World::Get().Load<KivCommon::SoundInfo>(file(isSpoken ? language : fallback)));
    }
    // When nothing was found, the earlier sounds stay.
    if (!all.empty()) sounds = std::move(all);
    Initialize(CONCCURENT_SOUNDS_AMOUNT);
}

}
