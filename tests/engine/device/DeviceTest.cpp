/*
 * Queues input in one burst and then runs frames one by one, comparing after each how much of it
 * the device has let through. An Ear, joined to both the struck and the typed signal, writes
 * everything into one string, so the order between keys and text is tested as well as the state of
 * the key.
 */
#include "engine/data/Enum.h"
#include "engine/device/Device.h"
#include <gtest/gtest.h>

/// Writes down what is typed.
struct Ear : Tracked {
    std::string heard;
    void Struck(Key key) { heard += "<" + std::string(NameOf(key)) + ">"; }
    void Typed(const std::string& text) { heard += text; }
};

struct DeviceTest : testing::Test {
    World world;
    Device& device = The<Device>();
    std::string State(Key key) const {
        return std::string(device.WentDown(key) ? "down " : "") + (device.IsHeld(key) ? "held " : "") + (device.WentUp(key) ? "up" : "");
    }
};

TEST_F(DeviceTest, AQuickStrokeShowsInTwoFramesAndWhatIsTypedKeepsItsOrder) {
    Ear ear;
    device.struck.Add(&ear, &Ear::Struck);
    device.typed.Add(&ear, &Ear::Typed);
    device.Type("a");
    device.Press(Key::Erase);
    device.Release(Key::Erase);
    device.Press(Key::Erase);
    device.Type("b");
    // Frame 1 takes "a" and the first press. The release waits for frame 2, so that a stroke begun
    // and ended between two frames is still seen. The second press and "b" behind it come in frame
    // 3, and in frame 4 the key is held but no longer newly down.
    const char* const EXPECTED[][2] = {{"down held ", "a<Erase>"}, {"up", "a<Erase>"}, {"down held ", "a<Erase><Erase>b"}, {"held ", "a<Erase><Erase>b"}};
    for (const auto& [state, heard] : EXPECTED) {
        world.Frame();
        EXPECT_EQ(State(Key::Erase), state);
        EXPECT_EQ(ear.heard, heard);
    }
}

TEST_F(DeviceTest, OnlyAddressesOfTheOuterWorldAreOpened) {
    std::string opened;
    device.browser = [&](const std::string& address) { opened += address + " "; };
    // The scheme counts whatever its case. A local file, an option, a bare name and an empty text
    // are dropped.
    for (const char* address : {"HTTPS://example.com/a?b=c", "mailto:kivo@example.com", "file:///etc/passwd", "--help", "example.com", ""}) device.OpenAddress(address);
    EXPECT_EQ(opened, "HTTPS://example.com/a?b=c mailto:kivo@example.com ");
}
