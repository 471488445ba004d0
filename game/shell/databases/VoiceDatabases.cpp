/*
 * Finds the recording of a voice entry: by language among its own clips, or by its key among the
 * speech files if it has none. The rest fills in and lists entries for tools.
 */
#include "VoiceDatabases.h"
#include "LanguageDatabase.h"
#include "Resource.h"
#include "game/shell/languages/LanguageUtility.h"
#include "game/shell/languages/SpokenLine.h"

namespace KivoWorld::House::Database {

static Ref<AudioClip> ClipIn(const std::vector<LocalizedEntry>& clips, KivBaseLanguage language) {
    const auto found = std::ranges::find(clips, language, &LocalizedEntry::Language);
    return found == clips.end() ? nullptr : found->Clip;
}

Ref<AudioClip> VoiceEntry::GetLocalizedClip(KivBaseLanguage language) const {
    const Ref<AudioClip> clip = ClipIn(Clips, language);
    // A clip that is listed but null counts as missing too, so it also gives way to the fallback
    // language.
    return clip ? clip : ClipIn(Clips, Resource::LanguageDatabase()->FallBackLanguage);
}

Ref<AudioClip> VoiceEntry::GetLocalizedClip() const {
    if (Clips.empty()) return Core::Localization::SpokenLine(Key);
    return GetLocalizedClip(Core::Localization::LanguageUtility::CurrentLanguageExceptTraditionalChinese());
}

void VoiceEntry::ApplyLanguage() {
    const auto& languages = Resource::LanguageDatabase()->Database;
    // Goes by position: a clip already there stays at its index and takes the language found
    // there, and surplus clips are cut off.
    Clips.resize(languages.size());
    for (std::size_t i = 0; i < Clips.size(); ++i) Clips[i].Language = languages[i].Value;
}

void VoiceGroupDatabase::PrintEntryNames() const {
    std::string all;
    for (const std::string& name : Database.EntryNames()) all += name + "\n";
    Log::Info(all, Path());
}

std::vector<std::string> VoiceGroup::EntryNames() const {
    std::vector<std::string> names;
    for (const VoiceEntry& entry : VoiceList) names.push_back(entry.Key);
    return names;
}

}
