/*
 * Turns taps into MIDI events for one player, while a second plays song files from the same bank;
 * both get the same effect. During a song, OnUpdate follows its messages up to the sequencer's
 * time and lights the bars that the melody strikes. Show alone changes which song counts as
 * playing, and sets the cards, the notes and the dancers to match.
 */
#include "Concert.h"
#include "engine/data/Describe.h"
#include "game/minigames/synth/bank/Descriptors.h"

COMPONENT(Concert);

namespace Effects = MIDISynthesis::Bank::Components::Effects;
using ::External::MIDIPlayer::MidiPlayerBase;
using MIDISynthesis::MidiMessage;

// The place in this list is the number of the bar, both ways: bar 2 sends 76, and a 76 in a song
// lights bar 2.
static constexpr std::array<std::uint8_t, 8> KEYS{72, 74, 76, 77, 79, 81, 83, 84};      // c5 to c6
static constexpr int RATE = 44100, BLOCK = 128;
static constexpr float GLOW = 0.5f;                             // seconds
static constexpr int BELLS = 0, BIRDS = 123;                    // programs of the bank
static constexpr float LOUD = 1;                                // songs leave room for eight bells, which they seldom need

void Concert::OnStart() {
    for (const auto& glow : _glows) glow->Fade(0, 0);
    _hand->Setup(RATE, 2, BLOCK, _bank);
    _hand->Get<AudioSource>()->Play();
    // Needs at least one song, as at(0) throws on an empty list. Play loads the chosen file later.
    _orchestra->Setup(RATE, 2, BLOCK, _bank, _songs.at(0).file);
    _hand->GetSynthesizer()->SetMixGain(LOUD);
    _orchestra->GetSynthesizer()->SetMixGain(LOUD);
    Show(-1);
}

void Concert::Strike(int bar) {
    // 0x90 is note on. A bar outside 0 to 7 throws here, before anything is sent.
    Send(0x90, KEYS.at(std::size_t(bar)), 110);
    const auto& glow = _glows.at(std::size_t(bar));
    // A fade without length lights the bar at once, so one struck again while it dims starts from
    // full.
    glow->Fade(1, 0);
    glow->Fade(0, GLOW);
}

void Concert::Release(int bar) { Send(0x80, KEYS.at(std::size_t(bar))); }

void Concert::Sing() {
    _isSinging = !_isSinging;
    // 0xC0 changes the program and has a single data byte, so the velocity stays 0.
    Send(0xC0, _isSinging ? BIRDS : BELLS);
    _bird->Set("dancing", _isSinging);
}

void Concert::Send(int command, int data, int velocity) {
    // Without a sequencer the event is dropped silently; Strike still lights its bar.
    if (const auto sequencer = _hand->Sequencer()) sequencer->AddMidiEvent({0, 0, std::uint8_t(command), std::uint8_t(data), std::uint8_t(velocity)});
}

/// Sways so often a second, between two delays.
template <class Effect> static std::unique_ptr<Effect> Swaying(float often, double from, double to) {
    auto effect = std::make_unique<Effect>(RATE, from, to);
    MIDISynthesis::Bank::Descriptors::LfoDescriptor wave;
    wave.Frequency = often;
    effect->Lfo.QuickSetup(RATE, wave);
    return effect;
}

void Concert::Change(int effect) {
    // The effect that is on becomes -1, which falls through to the last branch below and takes it
    // off both players.
    _effect = effect == _effect ? -1 : effect;
    // Effects are made inside the loop because each player takes over one of its own.
    for (MidiPlayerBase* const player : std::initializer_list<MidiPlayerBase*>{&*_hand, &*_orchestra})
        if (_effect == 0) player->SetEffect(std::make_unique<Effects::Delay>(RATE, 0.3, 0.33), 1, 0.5f);
        else if (_effect == 1) player->SetEffect(Swaying<Effects::Flanger>(0.5f, 0.0005, 0.006));
        else if (_effect == 2) player->SetEffect(Swaying<Effects::Chorus>(1.5f, 0.02, 0.023));
        else player->SetEffect(nullptr);
    for (std::size_t i = 0; i < _effects.size(); ++i) _effects[i]->Set("dancing", int(i) == _effect);
}

void Concert::Play(int song) {
    if (!_orchestra->Sequencer()) return;                       // its bank is broken
    const int next = song == _playing ? -1 : song;
    if (next < 0) _orchestra->Sequencer()->Stop();
    else {
        _orchestra->LoadMidi(_orchestra->ReadSong(_songs.at(std::size_t(song)).file));
        _orchestra->Play();
    }
    Show(next);
}

void Concert::Show(int song) {
    _playing = song;
    // Back to the first message: a count left from the song before would skip the start of the
    // next.
    _heard = 0;
    _notes->SetActive(song >= 0);
    if (song >= 0) _notes->SetParent(*_songs[std::size_t(song)].card);
    for (std::size_t i = 0; i < _songs.size(); ++i) _songs[i].card->Get<StateMachine>()->Set("dancing", int(i) == song);
    for (const auto& dancer : _dancers) dancer->Set("dancing", song >= 0);
}

void Concert::OnUpdate() {
    if (_playing < 0) return;
    const auto& sequencer = *_orchestra->Sequencer();
    // A song that ends by itself is cleared away just as a stopped one.
    if (!sequencer.IsPlaying()) return Show(-1);
    const auto& messages = sequencer.MidiMessages();
    // The count outlives the frame, so a message is handled once, and several may pass in one
    // update. With _heard at 4, the time at 2 and the next messages at 1.9, 1.95 and 2.1, two are
    // handled and _heard becomes 6.
    for (; _heard < messages.size() && messages[_heard].delta < sequencer.CurrentTime(); ++_heard) {
        const MidiMessage& message = messages[_heard];          // the melody has the first channel
        // A note without a bar gives 8, the length of KEYS, which the size check below sorts out
        // when there are eight glows.
        const auto bar = std::size_t(std::find(KEYS.begin(), KEYS.end(), message.data1) - KEYS.begin());
        if (message.channel != 0 || !message.IsNoteOn() || bar >= _glows.size()) continue;
        _glows[bar]->Fade(1, 0);
        _glows[bar]->Fade(0, GLOW);
    }
}
