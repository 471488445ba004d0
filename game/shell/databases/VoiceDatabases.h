#pragma once
#include "GenericDatabase.h"
#include "common/sound/SoundInfo.h"
#include "engine/sound/AudioClip.h"
#include "framework/core/languages/KivBaseLanguage.h"

namespace KivoWorld::House::Database {

struct LocalizedEntry {
    KivBaseLanguage Language{};
    Ref<AudioClip> Clip;
    BOOST_DESCRIBE_CLASS(LocalizedEntry, (), (Language, Clip), (), ())
};

/// A spoken line, in several languages. Without clips its key names it: "house/kivo/hello" lies below speech/LANGUAGE.
struct VoiceEntry {
    std::string Key;                                ///< in no other entry of its group
    std::vector<int> Tags;                          ///< this and 'Index' are for tools
    std::vector<LocalizedEntry> Clips;
    int Index = 0;

    VoiceEntry(std::string nameKey = {}) : Key(std::move(nameKey)) {}
    /// In the language, else in the one that all fall back to; null if neither is there.
    Ref<AudioClip> GetLocalizedClip(KivBaseLanguage language) const;
    /// In the language of the game.
    Ref<AudioClip> GetLocalizedClip() const;
    /// For tools: one clip for each language of the database, in its order.
    void ApplyLanguage();

    BOOST_DESCRIBE_CLASS(VoiceEntry, (), (Key, Tags, Clips, Index), (), ())
};

struct VoiceGroup {
    std::vector<VoiceEntry> VoiceList;

    /// Null if there is none.
    const VoiceEntry* GetCacheEntry(const std::string& key) const {
        const auto found = std::ranges::find(VoiceList, key, &VoiceEntry::Key);
        return found == VoiceList.end() ? nullptr : &*found;
    }
    std::vector<std::string> EntryNames() const;

    BOOST_DESCRIBE_CLASS(VoiceGroup, (), (VoiceList), (), ())
};

/// The lines of one occasion. Whoever speaks them refers to it directly.
class VoiceGroupDatabase : public GenericDatabase<VoiceGroup> {
public:
    /// Into the log, each in a line of its own.
    void PrintEntryNames() const;

    BOOST_DESCRIBE_CLASS(VoiceGroupDatabase, (GenericDatabase<VoiceGroup>), (), (), ())
};

class VoiceCategoryDatabase : public ListGenericDatabase<Ref<VoiceGroupDatabase>> {
public:
    std::string ObjectName() const override { return "Group"; }
    BOOST_DESCRIBE_CLASS(VoiceCategoryDatabase, (ListGenericDatabase<Ref<VoiceGroupDatabase>>), (), (), ())
};

struct SoundList {
    std::vector<Ref<KivCommon::SoundInfo>> SoundInfos;
    BOOST_DESCRIBE_CLASS(SoundList, (), (SoundInfos), (), ())
};

/// Sounds that a scene wants at hand.
class SoundDatabase : public GenericDatabase<SoundList> {
public:
    BOOST_DESCRIBE_CLASS(SoundDatabase, (GenericDatabase<SoundList>), (), (), ())
};

}
