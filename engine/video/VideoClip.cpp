/*
 * Takes an OGV file apart into the packets that a Theora decoder needs, without decoding any
 * picture: three headers, then the pictures, each marked if it is a key. LoadVideo builds the
 * clip, and the constructor turns what Read throws into a problem text. So a broken file can still
 * yield a clip, and its problem must be looked at before it is played.
 */
#include "VideoClip.h"
#include "engine/data/Check.h"
#include "engine/data/Describe.h"
#include <cstring>
#include <theora/theoradec.h>

static std::unique_ptr<Asset> LoadVideo(const std::string& name) {
    const std::string file = name + ".ogv";
    const auto bytes = World::Get().resources.Read(file);
    auto clip = std::make_unique<VideoClip>(bytes.value_or(""));
    // An absent file was parsed as an empty one; this names the real cause instead.
    if (!bytes) clip->problem = "no such video";
    if (!clip->problem.empty() && Faults::AreNoted()) throw DataError(file + ": " + clip->problem);
    if (!clip->problem.empty()) Log::Error(clip->problem, file);
    return clip;
}

ASSET(VideoClip, LoadVideo);

VideoClip::VideoClip(const std::string& bytes) {
    try {
        Read(bytes);
        if (pictures.empty()) throw std::runtime_error("the video has no pictures");
    } catch (const std::exception& found) {
        problem = found.what();
        pictures.clear();
    }
}

void VideoClip::Read(const std::string& bytes) {
    ogg_sync_state sync;
    ogg_sync_init(&sync);
    const std::unique_ptr<ogg_sync_state, int (*)(ogg_sync_state*)> endSync(&sync, ogg_sync_clear);
    if (bytes.empty()) throw std::runtime_error("the video is empty");
    std::memcpy(ogg_sync_buffer(&sync, long(bytes.size())), bytes.data(), bytes.size());
    ogg_sync_wrote(&sync, long(bytes.size()));

    th_info info;
    th_comment comment;
    th_setup_info* setup = nullptr;
    th_info_init(&info);
    th_comment_init(&comment);
    ogg_stream_state stream{};
    // A shared_ptr calls its deleter even for null, so this cleans up on every way out, exceptions
    // included. The stream is zeroed above because it may be cleared before it was ever begun.
    const std::shared_ptr<void> done(nullptr, [&](void*) {
        ogg_stream_clear(&stream);
        th_setup_free(setup);
        th_comment_clear(&comment);
        th_info_clear(&info);
    });

    bool isOurs = false;                                    // whether the stream of pictures has been found among others
    ogg_page page;
    while (ogg_sync_pageout(&sync, &page) > 0) {
        if (!isOurs && ogg_page_bos(&page)) {
            ogg_stream_clear(&stream);
            ogg_stream_init(&stream, ogg_page_serialno(&page));
        }
        // Once our stream is found, pages with another serial number are refused here.
        if (ogg_stream_pagein(&stream, &page) != 0) continue;
        ogg_packet packet;
        while (ogg_stream_packetout(&stream, &packet) > 0) {
            // The packet only points into the stream's buffer, which later pages overwrite.
            const std::vector<unsigned char> copy(packet.packet, packet.packet + packet.bytes);
            if (headers.size() < 3) {
                const int found = th_decode_headerin(&info, &comment, &setup, &packet);
                if (found < 0 && !isOurs) break;            // sound, or what else lies in the file
                if (found <= 0) throw std::runtime_error("the video is broken");
                isOurs = true;
                headers.push_back(copy);
            } else pictures.push_back({copy, th_packet_iskeyframe(&packet) == 1});
        }
    }
    if (headers.size() < 3) throw std::runtime_error("no video in this file");
    width = int(info.pic_width);
    height = int(info.pic_height);
    // 30000 / 1001 gives about 29.97; a zero denominator gives 0, which is refused below.
    rate = info.fps_denominator ? double(info.fps_numerator) / info.fps_denominator : 0;
    if (width <= 0 || height <= 0 || rate <= 0) throw std::runtime_error("the video has no size or no speed");
}
