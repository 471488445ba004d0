/*
 * Gives one spelling to folder prefixes and to the names of dialogue variables, so that whoever
 * writes a value and whoever reads it use the same text. The folders end in a slash, so a file
 * name can be appended directly.
 */
#pragma once
#include <string>

namespace KivoWorld {

/// Names that many files share: folders of assets, and variables of the dialogues.
struct GlobalKeys {
    static constexpr char GameSpecificPath[] = "KivoWorld/GameSpecific/";
    static constexpr char UpdaterPath[] = "KivoWorld/Updater/";
    static constexpr char DifficultyPath[] = "KivoWorld/Difficulty/";
    static constexpr char LibraryPath[] = "KivoWorld/Libraries/";
    static constexpr char CorePath[] = "KivoWorld/Core/";
    static constexpr char GeneratorPath[] = "KivoWorld/LevelGenerators/";
    static constexpr char ModifierPath[] = "KivoWorld/Modifiers/";
    static constexpr char ActivitiesPath[] = "KivoWorld/Activities/";
    static constexpr char MessageReceiverIdentifiersPath[] = "KivoWorld/MessageIdentifiers/";
    static constexpr char MessageBundlePath[] = "KivoWorld/MessageBundle/";

    static constexpr char HasGift[] = "hasGift";
    static constexpr char GiftWaits[] = "giftWaits";        // at home, though it may have been seen in the menu
    static constexpr char GiftIsUnlockable[] = "giftIsUnlockable";
    static constexpr char LastChangedLightSourceType[] = "lastChangedLightSourceType";
    static constexpr char LastChangedLightSourceState[] = "lastChangedLightSourceState";
    static constexpr char HasInternet[] = "hasInternet";
    static constexpr char FloorIndex[] = "floorIndex";
    // Begins with a capital, unlike the other variable names here. GlobalVariables tells upper
    // from lower case, so the spelling has to stay exact.
    static constexpr char HasNativeRateReminder[] = "HasNativeRateReminder";
    // One name for each number: 3 gives "lightLevel3".
    static std::string LightLevel(int ID) { return "lightLevel" + std::to_string(ID); }
};

}
