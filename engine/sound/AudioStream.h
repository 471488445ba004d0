#pragma once

/// Sound made while it plays, by a synthesizer for example. Given to an AudioSource.
class AudioStream {
public:
    virtual ~AudioStream() = default;
    /// Writes up to 'frames' pairs of left and right, 44100 a second, into a buffer that comes silent. Fewer than asked end the
    /// sound. Runs on the sound thread while the mixer is locked: it must not allocate, nor wait but for a short lock of its own,
    /// and whoever holds that lock must not call the source.
    virtual int Read(float* stereo, int frames) noexcept = 0;
};
