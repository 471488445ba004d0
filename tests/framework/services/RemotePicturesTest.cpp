/*
 * Asks for one picture again and again while the server's mood changes, to see that a good answer
 * is kept for later and a bad one is not handed on.
 */
#include "engine/core/Workers.h"
#include "engine/device/Files.h"
#include "engine/draw/Image.h"
#include "framework/core/cache/KivBaseCacher.h"
#include "framework/services/RemotePictures.h"
#include "tests/tools/Internet.h"

TEST_F(Internet, OnlyPicturesAreKept) {
    backend.ServeFile("/icon.png", draw::Image(2, 2).ToPng(), "image/png");
    RemotePictures pictures("Test");
    const auto fetch = [&](Backend::Mood mood) {
        backend.SetMood(mood);
        // An empty answer is an answer too: the optional tells it from none at all, so the wait
        // can end.
        std::optional<std::string> answer;
        pictures.Fetch(backend.Address() + "/icon.png", [&](const std::string& bytes) { answer = bytes; });
        Until([&] {
            The<Workers>().Finish();                            // who read the cache
            return answer.has_value();
        });
        return answer.value_or("").size();
    };
    EXPECT_EQ(fetch(Backend::WRONG), 0u);
    EXPECT_GT(fetch(Backend::WELL), 0u);
    EXPECT_GT(fetch(Backend::BROKEN), 0u) << "it is here already";
    // With the server broken only this spoilt copy is left, so the empty result shows that kept
    // bytes are checked as well.
    Files::Write(Kiv::Base::Caching::KivBaseCacher::GetCacheFilePath("Test", "icon.png"), "a bad disk");
    EXPECT_EQ(fetch(Backend::BROKEN), 0u);
    EXPECT_GT(fetch(Backend::WELL), 0u);
    EXPECT_GT(fetch(Backend::BROKEN), 0u);
}
