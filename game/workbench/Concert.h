#pragma once
#include "engine/draw/Graphic.h"
#include "engine/motion/StateMachine.h"
#include "game/minigames/midi/MidiPlayers.h"

/// Music on the meadow: eight bars to strike, and songs that strike them by themselves. All may sound as if from far away.
class Concert : public Component {
public:
    struct Song {
        Ref<SceneObject> card;
        Ref<RawFile> file;
        BOOST_DESCRIBE_CLASS(Song, (), (card, file), (), ())
    };

    /// From the lowest, 0, to the highest, 7.
    void Strike(int bar);
    void Release(int bar);
    /// The bars sing like birds, or ring again.
    void Sing();
    /// 0 is an echo, 1 the wind, 2 a choir. Chosen again, it ends.
    void Change(int effect);
    /// The one that plays ends. Chosen again, it only ends.
    void Play(int song);

private:
    void OnStart() override;
    void OnUpdate() override;
    void Show(int song);
    void Send(int command, int data, int velocity = 0);

    Ref<RawFile> _bank;
    Ref<KivoWorld::External::MIDIPlayer::MidiPlayerByInput> _hand;
    Ref<::External::MIDIPlayer::MidiPlayer> _orchestra;
    std::vector<Ref<Graphic>> _glows;               // one on each bar
    std::vector<Song> _songs;
    Ref<SceneObject> _notes;                        // stand on the card of the song that plays
    std::vector<Ref<StateMachine>> _dancers;
    Ref<StateMachine> _bird;
    std::vector<Ref<StateMachine>> _effects;
    bool _isSinging = false;
    int _effect = -1;
    int _playing = -1;
    std::size_t _heard = 0;                         // messages of the song

    BOOST_DESCRIBE_CLASS(Concert, (Component), (Strike, Release, Sing, Change, Play), (), (_bank, _hand, _orchestra, _glows, _songs, _notes, _dancers, _bird, _effects))
};
