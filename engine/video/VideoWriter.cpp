/*
 * Turns pictures into a Theora video inside an Ogg file. The constructor sets up the encoder and
 * writes the header packets, Add converts one picture from RGB to a light plane and two colour
 * planes and hands it in, and Close writes what is left. Packets go from the encoder into the Ogg
 * stream, and Write moves finished pages from there to the disk. The encoder runs one picture
 * behind: a picture's packet is fetched when the next one comes, or in Close, because the last
 * packet has to be marked as the end.
 */
#include "VideoWriter.h"
#include <theora/theoraenc.h>

static constexpr int QUALITY = 42;                          // of 63: flat colours keep clean edges
static constexpr int SERIAL = 1;                            // the file has one stream
static constexpr int BLOCK = 16;

struct VideoWriter::Encoder {
    th_enc_ctx* context = nullptr;
    th_info info;
    ogg_stream_state stream;
    std::vector<unsigned char> planes[3];
    bool isWaiting = false;                                 // a picture is in, and its packet is not yet out

    Encoder(int width, int height, int rate) {
        th_info_init(&info);
        info.pic_width = ogg_uint32_t(width);
        info.pic_height = ogg_uint32_t(height);
        // Theora codes whole blocks of 16 pixels, so the frame is rounded up while the picture
        // keeps its size: a width of 100 gives (100 + 15) / 16 * 16 = 112.
        info.frame_width = ogg_uint32_t((width + BLOCK - 1) / BLOCK * BLOCK);
        info.frame_height = ogg_uint32_t((height + BLOCK - 1) / BLOCK * BLOCK);
        info.fps_numerator = ogg_uint32_t(rate);
        info.fps_denominator = 1;
        info.pixel_fmt = TH_PF_420;
        info.quality = QUALITY;
        // Six bits of each position in the stream count the pictures since the last whole one.
        info.keyframe_granule_shift = 6;
        context = th_encode_alloc(&info);
        ogg_stream_init(&stream, SERIAL);
        // The encoder comes back null when it refuses the settings, such as a size of zero.
        if (!context) throw std::runtime_error("no video can be made in this size");
        ogg_uint32_t between = ogg_uint32_t(rate);          // a whole picture each second: quick to jump to
        th_encode_ctl(context, TH_ENCCTL_SET_KEYFRAME_FREQUENCY_FORCE, &between, sizeof between);
        // The highest speed level encodes fastest and compresses less well.
        int hurry = 0;
        th_encode_ctl(context, TH_ENCCTL_GET_SPLEVEL_MAX, &hurry, sizeof hurry);
        th_encode_ctl(context, TH_ENCCTL_SET_SPLEVEL, &hurry, sizeof hurry);
        planes[0].resize(std::size_t(info.frame_width) * info.frame_height);
        // The colour planes have half the width and half the height: a light plane of 112 x 112
        // has 12544 bytes, each of these 3136.
        for (int color : {1, 2}) planes[color].resize(planes[0].size() / 4);
    }
    ~Encoder() {
        th_encode_free(context);
        ogg_stream_clear(&stream);
        th_info_clear(&info);
    }
};

VideoWriter::VideoWriter(const std::filesystem::path& file, int width, int height, int rate)
    : _encoder(std::make_unique<Encoder>(width, height, rate)), _file(file, std::ios::binary) {
    th_comment comment;
    th_comment_init(&comment);
    ogg_packet packet;
    // The headers must all be in the stream before the first picture's packet. The stream copies
    // each packet, so the same variable can be filled again.
    while (th_encode_flushheader(_encoder->context, &comment, &packet) > 0) {
        ogg_stream_packetin(&_encoder->stream, &packet);
        if (packet.b_o_s) Write(true);                      // the first header has a page of its own
    }
    th_comment_clear(&comment);
    // Flushing here lets the pictures start on a fresh page, as Ogg players expect.
    Write(true);
}

// Defined here because the unique_ptr can only delete Encoder where that type is complete.
VideoWriter::~VideoWriter() = default;

void VideoWriter::Write(bool isAll) {
    ogg_page page;
    // A flush gives out pages that are only partly full; pageout waits until enough has gathered
    // for a page.
    while ((isAll ? ogg_stream_flush(&_encoder->stream, &page) : ogg_stream_pageout(&_encoder->stream, &page)) > 0) {
        _file.write(reinterpret_cast<const char*>(page.header), page.header_len);
        _file.write(reinterpret_cast<const char*>(page.body), page.body_len);
    }
    // The stream doesn't throw by itself. A file that couldn't be opened shows up here too, while
    // the constructor writes the headers.
    if (!_file) throw std::runtime_error("the video can't be written");
}

void VideoWriter::Add(const draw::Image& image) {
    Encoder& encoder = *_encoder;
    if (image.width != int(encoder.info.pic_width) || image.height != int(encoder.info.pic_height)) throw std::runtime_error("all pictures of a video have one size");
    ogg_packet packet;
    // Fetches the packet of the picture before this one, with 0 for "more will follow". After
    // Add(A) and Add(B), A is in the stream and B still waits in the encoder.
    for (; encoder.isWaiting && th_encode_packetout(encoder.context, 0, &packet) > 0;) ogg_stream_packetin(&encoder.stream, &packet);
    Write(false);

    const int width = int(encoder.info.frame_width), height = int(encoder.info.frame_height);
    const int right = image.width - 1;                      // what lies beyond repeats the edge
    // Theora wants the top row first, and the image is read from its last row down to row 0. With
    // a height of 100, y = 0 reads row 99, y = 99 reads row 0, and the padding from 100 to 111
    // repeats row 0.
    const auto row = [&](int y) { return image.At(0, std::max(image.height - 1 - y, 0)); };
    for (int y = 0; y < height; ++y) {
        const std::uint8_t* const pixels = row(y);
        unsigned char* const light = &encoder.planes[0][std::size_t(y * width)];
        for (int x = 0; x < width; ++x) {
            const std::uint8_t* p = pixels + 4 * std::min(x, right);
            // Video range in whole numbers: black gives 4224 >> 8 = 16, white (56100 + 4224) >> 8
            // = 235. The 128 rounds.
            light[x] = std::uint8_t((66 * p[0] + 129 * p[1] + 25 * p[2] + 128 + 16 * 256) >> 8);
        }
    }
    for (int y = 0; y < height / 2; ++y) {
        // The frame's height is a multiple of 16, so there is a second row for every pair.
        const std::uint8_t *const upper = row(2 * y), *const lower = row(2 * y + 1);
        for (int x = 0; x < width / 2; ++x) {
            const int a = 4 * std::min(2 * x, right), b = 4 * std::min(2 * x + 1, right);
            int sum[3];
            for (int k = 0; k < 3; ++k) sum[k] = upper[a + k] + upper[b + k] + lower[a + k] + lower[b + k];
            const std::size_t at = std::size_t(y * (width / 2) + x);
            // The shift of 10 divides by 256 for the weights and by 4 for the four pixels added
            // up. The weights cancel out for greys, which give 131584 >> 10 = 128; pure blue gives
            // (114240 + 131584) >> 10 = 240.
            encoder.planes[1][at] = std::uint8_t((-38 * sum[0] - 74 * sum[1] + 112 * sum[2] + 512 + 128 * 1024) >> 10);
            encoder.planes[2][at] = std::uint8_t((112 * sum[0] - 94 * sum[1] - 18 * sum[2] + 512 + 128 * 1024) >> 10);
        }
    }
    th_ycbcr_buffer planes{{width, height, width, encoder.planes[0].data()}, {width / 2, height / 2, width / 2, encoder.planes[1].data()}, {width / 2, height / 2, width / 2, encoder.planes[2].data()}};
    th_encode_ycbcr_in(encoder.context, planes);
    encoder.isWaiting = true;
}

void VideoWriter::Close() {
    ogg_packet packet;
    while (_encoder->isWaiting && th_encode_packetout(_encoder->context, 1, &packet) > 0) ogg_stream_packetin(&_encoder->stream, &packet);
    // Comes after the last packet, fetched with 1 for the end, so that the mark gets into the
    // final page.
    Write(true);
    _file.close();
}
