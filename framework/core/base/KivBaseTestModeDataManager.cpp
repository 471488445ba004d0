/*
 * Holds the test mode's switch and tier and writes both to the settings at each change. The
 * record's name and its JSON are both combined with the project's title and then written as
 * base64. LoadData reverses this, then applies the forced mode and the tier rule. A changed title
 * therefore means that the old record is no longer found.
 */
#include "KivBaseTestModeDataManager.h"
#include "KivBase.h"
#include "engine/data/Json.h"
#include "engine/device/Settings.h"
#include "framework/core/log/KivLogger.h"
#include <glib.h>

static constexpr char PrefsStoringKey[] = "TestModeData";

static std::string Combined(std::string text, const std::string& key) {
    // The key repeats along the text: with a key of 3 characters, text[4] meets key[1]. Doing it
    // twice with the same key gives the text back, so both directions share this function.
    for (std::size_t i = 0; i < text.size() && !key.empty(); ++i) text[i] = char(text[i] ^ key[i % key.size()]);
    return text;
}

std::string KivBaseTestModeDataManager::XORencrypt(const std::string& text, const std::string& key) {
    const std::string bytes = Combined(text, key);
    // Combining can yield any byte, even zero where text and key agree, so base64 makes it
    // storable as text. GLib allocates the result, hence g_free.
    const std::unique_ptr<char, decltype(&g_free)> base64(g_base64_encode(reinterpret_cast<const guchar*>(bytes.data()), bytes.size()), g_free);
    return base64.get();
}

std::string KivBaseTestModeDataManager::XORdecrypt(const std::string& text, const std::string& key) {
    gsize size = 0;
    const std::unique_ptr<guchar, decltype(&g_free)> bytes(g_base64_decode(text.c_str(), &size), g_free);
    // The size has to be passed along, since a zero byte would otherwise end the string early.
    return Combined({reinterpret_cast<const char*>(bytes.get()), size}, key);
}

void KivBaseTestModeDataManager::LoadData() {
    const std::string& key = World::Get().project.title;
    const std::string kept = The<Settings>().Text(XORencrypt(PrefsStoringKey, key));
    if (!kept.empty()) try {
        FromJson(XORdecrypt(kept, key), _data);
    } catch (const DataError&) {
        KivLogger::Log("<color=yellow>KivBaseTestMode</color>", "What was kept can't be read: it is off.");
    }
    // Forcing comes after reading, so it wins over a kept "off", and before the tier check, so a
    // forced mode keeps its kept tier.
    if (IsForcedModeOn()) SetIsEnabled(true);
    if (!_data.isTestModeEnabled) SetTierType(KivBaseTestModeTierType::Production);
}

void KivBaseTestModeDataManager::SaveData() const {
    const std::string& key = World::Get().project.title;
    The<Settings>().Set(XORencrypt(PrefsStoringKey, key), XORencrypt(ToJson(_data), key));
    The<Settings>().Save();
}

void KivBaseTestModeDataManager::SetIsEnabled(bool isEnabled) {
    _data.isTestModeEnabled = isEnabled;
    SaveData();
}

void KivBaseTestModeDataManager::SetTierType(KivBaseTestModeTierType tierType) {
    _data.testModeTierType = tierType;
    SaveData();
}

bool KivBaseTestModeDataManager::IsForcedModeOn() { return Kiv::Base::KivBase::Instance()->RuntimeCoreData().baseInformationData.forceTestModeOn; }
