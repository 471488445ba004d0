/*
 * Plays a clip by keeping a time and decoding up to the picture that belongs to it. OnUpdate moves
 * the time on, by the sound's clock if there is one playing, and Show has the Decoder reach the
 * picture. Turning it into pixels waits until Picture is asked for, so pictures that are never
 * drawn cost no conversion. A failure in Show stops the player and is reported through failed.
 */
#include "VideoPlayer.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/View.h"
#include "engine/data/Describe.h"
#include <theora/theoradec.h>

COMPONENT(VideoPlayer);

/// What is known of a clip while it plays: the last picture, and which comes next.
struct VideoPlayer::Decoder {
    th_dec_ctx* context = nullptr;
    th_info info;
    std::size_t next = 0;

    explicit Decoder(const VideoClip& clip) {
        th_info_init(&info);
        th_comment comment;
        th_comment_init(&comment);
        th_setup_info* setup = nullptr;
        for (std::size_t i = 0; i < clip.headers.size(); ++i) {
            ogg_packet packet = PacketOf(clip.headers[i], i);
            // Theora accepts the first header only if it is marked as the beginning of its stream.
            packet.b_o_s = i == 0;
            th_decode_headerin(&info, &comment, &setup, &packet);
        }
        context = th_decode_alloc(&info, setup);
        th_setup_free(setup);
        th_comment_clear(&comment);
        if (!context) throw std::runtime_error("the video is broken");
    }
    ~Decoder() {
        th_decode_free(context);
        th_info_clear(&info);
    }
    Decoder(const Decoder&) = delete;

    static ogg_packet PacketOf(const std::vector<unsigned char>& bytes, std::size_t number) {
        ogg_packet packet{};
        // The bytes are borrowed, not copied: they must outlive the packet.
        packet.packet = const_cast<unsigned char*>(bytes.data());
        packet.bytes = long(bytes.size());
        packet.packetno = ogg_int64_t(number);
        packet.granulepos = -1;
        return packet;
    }
    /// Goes on until this picture has been read, from the last whole one before it if that saves work.
    void Reach(const VideoClip& clip, std::size_t picture) {
        std::size_t key = picture;
        while (key > 0 && !clip.pictures[key].isKey) --key;
        // Going back needs a fresh start at a key, and a key further ahead allows a jump. With 10
        // next and 50 wanted, a key at 48 means decoding 48 to 50; with the last key at 0, it goes
        // on from 10. Afterwards next is the wanted picture + 1.
        if (picture < next || key > next) next = key;
        for (; next <= picture; ++next) {
            ogg_packet packet = PacketOf(clip.pictures[next].bytes, next + clip.headers.size());
            if (th_decode_packetin(context, &packet, nullptr) < 0) throw std::runtime_error("the video is broken after " + std::to_string(double(next) / clip.rate) + " s");
        }
    }
    /// Turns the planes of light and colour into pixels, the lowest row first.
    void CopyTo(draw::Image& image) const {
        th_ycbcr_buffer planes;
        th_decode_ycbcr_out(context, planes);
        // Colour planes may be coarser than light: halved across unless 4:4:4, halved down only in
        // 4:2:0, where row 5 takes colour row 2. The visible picture begins at left, top within
        // the coded frame.
        const int right = info.pixel_fmt != TH_PF_444, down = info.pixel_fmt == TH_PF_420, left = int(info.pic_x), top = int(info.pic_y);
        for (int y = 0; y < image.height; ++y) {
            const unsigned char* light = planes[0].data + (top + y) * planes[0].stride + left;
            const unsigned char* blue = planes[1].data + ((top + y) >> down) * planes[1].stride;
            const unsigned char* red = planes[2].data + ((top + y) >> down) * planes[2].stride;
            std::uint8_t* pixel = image.At(0, image.height - 1 - y);
            for (int x = 0; x < image.width; ++x, pixel += 4) {
                // The usual weights, in 1/256.
                const int l = 298 * (light[x] - 16) + 128, b = blue[(left + x) >> right] - 128, r = red[(left + x) >> right] - 128;
                // Strong colours leave the range: light 235 with r = 100 gives 415 for red, cut to
                // 255.
                const auto byte = [](int value) { return std::uint8_t(std::clamp(value >> 8, 0, 255)); };
                pixel[0] = byte(l + 409 * r);
                pixel[1] = byte(l - 100 * b - 208 * r);
                pixel[2] = byte(l + 516 * b);
                pixel[3] = 255;
            }
        }
    }
};

VideoPlayer::VideoPlayer() = default;
VideoPlayer::~VideoPlayer() = default;

void VideoPlayer::Play() {
    if (!clip || !clip->problem.empty()) {
        Stop();
        return failed(clip ? clip->problem : "there is no video to play");
    }
    // After the end it starts over; after a pause it goes on from where it was.
    if (_time >= clip->Length()) _time = 0;
    _isPlaying = true;
    if (sound) sound->Play();
}

void VideoPlayer::Pause() {
    _isPlaying = false;
    if (sound) sound->Pause();
}

void VideoPlayer::Stop() {
    _isPlaying = _isPrepared = false;
    _time = 0;
    // The decoder is kept, but without a picture Show must decode again.
    _picture.reset();
    if (sound) sound->Stop();
}

void VideoPlayer::SetTime(double seconds) {
    _time = std::clamp(seconds, 0.0, clip ? clip->Length() : 0);
    if (sound) sound->SetTime(_time);
    // Before the first picture only the time is kept; OnUpdate then begins there.
    if (_isPrepared) Show();
}

void VideoPlayer::OnUpdate() {
    if (!_isPlaying) return;
    if (!_isPrepared) {                                     // time begins with the first picture
        Show();
        // Show may have failed and stopped the player; then nothing is prepared.
        if (_isPlaying) {
            _isPrepared = true;
            prepared();
        }
        return;
    }
    // If the sound is shorter than the pictures, the time runs on from its last value by the
    // frame's delta.
    _time = sound && sound->IsPlaying() ? sound->Time() : _time + World::Get().time.delta;
    if (_time < clip->Length()) return Show();
    if (isLooping) {
        _time = 0;
        if (sound) sound->Play();
        return Show();
    }
    _isPlaying = false;
    // The last picture stays visible, and the next Play begins at 0.
    _time = clip->Length();
    ended();
}

void VideoPlayer::Show() {
    try {
        if (!clip || clip->pictures.empty()) throw std::runtime_error("the video is gone");
        if (!_decoder || !(_decoded == clip)) {
            _decoder = std::make_unique<Decoder>(*clip);
            _picture.reset();                               // of another size, perhaps
            _decoded = clip;
        }
        // The small addend keeps 2.9999999 from falling back to picture 2. At the very end, 10 s
        // at 25 a second gives 250, one too many for 250 pictures, hence the limit.
        const std::size_t picture = std::min(std::size_t(_time * clip->rate + 1e-6), clip->pictures.size() - 1);
        if (_picture && _decoder->next == picture + 1) return;
        _decoder->Reach(*clip, picture);
        if (!_picture) _picture = std::make_unique<Texture>(clip->width, clip->height);
        _isNew = true;
    } catch (const std::exception& problem) {
        Log::Error(problem.what(), clip ? clip->Path() : Object().Path());
        // Stops before telling, so that listeners find the player already reset.
        Stop();
        failed(problem.what());
    }
}

const Texture* VideoPlayer::Picture() const {
    // The flag is taken down here, so each decoded picture is converted once, however often it is
    // drawn.
    if (_picture && std::exchange(_isNew, false)) _decoder->CopyTo(_picture->Paint());
    return _picture.get();
}

Box VideoPlayer::Area() const {
    const Vec2 half = clip ? Vec2(clip->width, clip->height) / Sprite::UNITS / 2.0f : Vec2(0);
    return {-half, half};
}

void VideoPlayer::Paint(const View& view, draw::Studio&) {
    if (const Texture* picture = Picture()) view.Draw(picture->Region(), Area(), Tint());
}
