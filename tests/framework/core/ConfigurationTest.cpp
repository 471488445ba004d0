/*
 * Checks how the runtime configuration text becomes a record, and the small helpers that depend on
 * it or stand beside it. The fixture puts a JSON text into the in-memory resources, reads it
 * through KivBaseData and gathers errors from the log sink, so a test can compare both the record
 * and the complaints. Later tests go from the record to its users: the KivBase instance, which
 * keeps its own copy, and the platform lookup by name. The version tests work on real files
 * instead, in a folder of their own.
 */
#include "engine/device/Files.h"
#include "framework/core/base/KivBase.h"
#include "framework/core/base/KivBaseBoolConverter.h"
#include "framework/core/base/KivBaseRuntimePlatformHelper.h"
#include "framework/core/base/KivModuleVersionChecker.h"
#include "framework/core/configuration/KivBaseData.h"
#include "tests/tools/OwnFolder.h"
#include <fstream>
#include <gmock/gmock.h>

using namespace Kiv::Base;
using testing::HasSubstr;

struct Configuration : testing::Test {
    // Only lines of kind ERROR or above are gathered, so an empty string means that reading raised
    // no error, though it may have logged lesser things.
    Configuration() { Log::SetSink([this](const Log::Line& line) { if (line.kind >= Log::ERROR) errors += line.text; }); }
    // The sink holds this fixture's address, so it has to go before the members it writes to are
    // destroyed.
    ~Configuration() override { Log::SetSink({}); }
    KivBaseRuntimeCoreData Read(const std::string& text) {
        // The text replaces the one before it under the same key, so a test may call Read
        // repeatedly and get a record of the latest text.
        world.resources.memory["texts/KivBaseRuntimeData.json"] = text;
        return Data::KivBaseData::GetRuntimeCoreData();
    }
    World world;
    std::string errors;
};

TEST_F(Configuration, WhatATextLacksIsOff) {
    const KivBaseRuntimeCoreData missing = Data::KivBaseData::GetRuntimeCoreData();
    EXPECT_EQ(missing.buildInformationData.platform, "");
    // An unknown section and a null value are both accepted: the check of errors at the end of the
    // test covers this text too.
    const KivBaseRuntimeCoreData some = Read(R"({"baseInformationData": {"killParentsLock": true}, "futureData": 1,
        "accountInformationData": {"enabled": true, "apiVersion": null, "dataFetchingArguments": ["a", "b"]}})");
    EXPECT_TRUE(some.baseInformationData.killParentsLock);
    EXPECT_FALSE(some.baseInformationData.killOutgoingTraffic);
    EXPECT_EQ(some.accountInformationData.dataFetchingArguments.size(), 2u);
    EXPECT_EQ(some.gameInformationData.countryCode, KivBaseCountryCode::Unknown);
    std::string modules;
    // Writes one word per module, with a plus if it is enabled, so a single comparison covers the
    // keys, their order and the flags. Only KivAccount gets a plus, since its section alone says
    // so.
    for (const ModuleInformationData* module : some.GetModuleInformationData()) modules += module->ModuleKey() + (module->enabled ? "+ " : " ");
    EXPECT_EQ(modules, "KivAdvertisement KivCrosspromotion3 KivAccount+ KivUpdater KivWeChat KivAnalytics KivGameSettings KivMyCenter KivReferral ");
    EXPECT_FALSE(some.deviceInformationData.advertisingIdentifierEnabled) << "a child's phone refuses";
    // The device's answer comes from outside the text: the next read puts it into the record even
    // though that text is an empty object.
    Data::KivBaseData::DeviceAnswer() = {"ab-12", true};
    EXPECT_EQ(Read("{}").deviceInformationData.advertisingIdentifier, "ab-12");
    EXPECT_EQ(errors, "");
}

TEST_F(Configuration, ABrokenTextGivesTheDefaultsAndAnError) {
    // The texts are one cut off, one with an array at the top, and one with an object where
    // version needs a string. The last holds a valid true before the bad value, so it shows that a
    // half-read record is dropped as a whole.
    for (const char* text : {"{\"baseInformationData\": {\"killParentsLock\": true", "[1]", R"({"baseInformationData": {"killParentsLock": true, "version": {}}})"}) {
        errors.clear();
        EXPECT_FALSE(Read(text).baseInformationData.killParentsLock) << text;
        EXPECT_THAT(errors, HasSubstr("KivBaseRuntimeData can't be read")) << text;
    }
}

TEST_F(Configuration, TheBootstrapKeepsItsOwnRecord) {
    Read(R"({"baseInformationData": {"version": "1"}})");
    // The change is made to the instance's record. Another Read must not overwrite it, and
    // GetRuntimeCoreData, which reads the text anew, must not show it.
    KivBase::Instance()->RuntimeCoreData().gameInformationData.storeURL = "x";
    Read(R"({"baseInformationData": {"version": "2"}})");
    EXPECT_EQ(KivBase::Instance()->RuntimeCoreData().gameInformationData.storeURL, "x");
    EXPECT_EQ(Data::KivBaseData::GetRuntimeCoreData().gameInformationData.storeURL, "");
    const Ref<KivBase> first = KivBase::Instance();
    first->Object().Destroy();
    // Asking after Destroy but before the next frame already gives a new instance, which has read
    // version 2. The old Ref is tested for emptiness only after that frame.
    EXPECT_EQ(KivBase::Instance()->RuntimeCoreData().baseInformationData.version, "2");
    world.Frame();
    EXPECT_FALSE(first);
}

TEST_F(Configuration, CountriesHaveTheNumbersOfTheBackend) {
    // The numbers are part of the exchange with the backend, so inserting or reordering a name
    // would shift its neighbours. Checks near the start, in the middle and at 247 catch such a
    // shift.
    EXPECT_EQ(NamesOf<KivBaseCountryCode>().size(), 248u);
    EXPECT_EQ(int(KivBaseCountryCode::AU), 1);
    EXPECT_EQ(int(KivBaseCountryCode::GB), 24);
    EXPECT_EQ(int(KivBaseCountryCode::IO), 247);
}

TEST_F(Configuration, PlatformsAreFoundByTheirName) {
    using namespace Runtime;
    Read(R"({"buildInformationData": {"platform": "Huawei"}})");
    EXPECT_TRUE(std::dynamic_pointer_cast<Platforms::Huawei>(KivBaseRuntimePlatformHelper::GetTargetPlatform()));
    Read(R"({"buildInformationData": {"platform": "Abacus"}})");
    // A name without a platform class gives a null pointer, not a default platform or an
    // exception.
    EXPECT_FALSE(KivBaseRuntimePlatformHelper::GetTargetPlatform());
}

TEST_F(Configuration, TextsBecomeFlags) {
    for (const char* yes : {"TRUE", "t", "1"}) EXPECT_TRUE(KivBaseBoolConverter::ToBoolean(yes)) << yes;
    // An empty text counts as false, whereas an unknown word such as "yes" throws.
    for (const char* no : {"False", "f", "0", ""}) EXPECT_FALSE(KivBaseBoolConverter::ToBoolean(no)) << no;
    EXPECT_THROW(KivBaseBoolConverter::ToBoolean("yes"), std::invalid_argument);
}

/// Each module names a record of its own, and a file that tells its changes.
TEST_F(Configuration, ModulesKnowTheirVersions) {
    using Data::KivModuleVersionChecker;
    const OwnFolder there;
    const auto here = std::filesystem::current_path();
    // The changelog paths are used relative to the working directory, so the test moves there
    // before writing and goes back at the end, for the sake of the tests that follow.
    std::filesystem::current_path(there);
    const auto modules = KivBaseReflectionHelper::CreateInstance<IModuleVersionInformation>();
    // Each text contains its own path, so a version stored under the wrong module would not match.
    for (const auto& module : modules) Files::Write(module->ChangelogPath(), "v 1.0 of " + module->ChangelogPath());
    KivModuleVersionChecker::GatherModulesVersions();
    for (const auto& module : modules) EXPECT_EQ(KivModuleVersionChecker::GetModuleVersion(module->TargetModuleInformationType()), "1.0 of " + module->ChangelogPath());
    EXPECT_GE(modules.size(), 4u);
    std::filesystem::current_path(here);
}

TEST_F(Configuration, VersionsStandInChangeLogs) {
    const OwnFolder folder;
    const std::string file = folder / "changelog.txt";
    const auto version = [&](const char* text) {
        // The temporary stream is closed at the end of this statement, so the text is on disk
        // before the next line reads it.
        std::ofstream(file) << text;
        return Data::KivModuleVersionChecker::GetVersionFromChangelog(file);
    };
    // The first line that starts with "v " wins, so 2.4.1 is found below a heading and 2.4.0 is
    // ignored. In the next case the inner "v " and the line end vanish too, while "version 3" does
    // not match for lack of the space.
    EXPECT_EQ(version("Changes\nv 2.4.1\nv 2.4.0"), "2.4.1");
    EXPECT_EQ(version("v 1.0 (v 2)\r\n"), "1.0 (2)");
    EXPECT_EQ(version("version 3"), "");
    std::filesystem::remove(file);
    EXPECT_EQ(Data::KivModuleVersionChecker::GetVersionFromChangelog(file), "");
}
