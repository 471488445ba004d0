#pragma once
#include "JobTimeLineName.h"
#include "common/sound/SoundInfo.h"
#include "engine/motion/Director.h"
#include "game/presentation/tweens/SpecialAnimation.h"
#include "game/presentation/tweens/TweenMove.h"

namespace KivoWorld::Jobs {

/// Which film belongs to a name.
struct JobTimeline {
    JobTimeLineName TimeLineName{};
    Ref<Timeline> TimelineAsset;
    BOOST_DESCRIBE_CLASS(JobTimeline, (), (TimeLineName, TimelineAsset), (), ())
};

class JobLocalizedTimeline : public Asset {
public:
    /// Null if there is none.
    Ref<Timeline> GetTimelineAssetByName(JobTimeLineName name) const;
    std::vector<JobTimeline> LocalizedTimeline;

    BOOST_DESCRIBE_CLASS(JobLocalizedTimeline, (), (LocalizedTimeline), (), ())
};

/// Finds the films of a job by their names: those of all jobs first, then its own.
class JobTimelineManager : public Component {
public:
    static Ref<JobTimelineManager> Instance() { return World::Get().First<JobTimelineManager>(); }
    /// Null, with an error, if there is none.
    Ref<Timeline> GetTimelineAssetByName(JobTimeLineName name) const;

private:
    Ref<JobLocalizedTimeline> _generalLocalizedTimeline, _localizedTimeline;

    BOOST_DESCRIBE_CLASS(JobTimelineManager, (Component), (), (), (_generalLocalizedTimeline, _localizedTimeline))
};

/// Plays the characters' films of a block, one at a time.
class GenericTimeLine : public Component {
public:
    /// False when one of the two is missing.
    virtual bool PlayTimeLine(Ref<Timeline> timeline);
    virtual void StopTimeLine() { if (_direction) _direction->Stop(); }

protected:
    Ref<Director> _direction;

    BOOST_DESCRIBE_CLASS(GenericTimeLine, (Component), (), (_direction), ())
};

/// A character that praises and comments when it is told to.
class ActorFeedback : public GenericTimeLine {
    void OnCreate() override;
    void GiveFeedback(JobFeedback feedback);
    void Bark(JobTimeLineName name);

    std::vector<JobTimeLineName> _positiveFeedback, _negativeFeedback;
    std::optional<float> _pitch;                    // of its voice

    BOOST_DESCRIBE_CLASS(ActorFeedback, (GenericTimeLine), (), (), (_positiveFeedback, _negativeFeedback))
};

/// Asks for the main character when its block is launched.
class BlockHasKivoTimeline : public GenericTimeLine {
public:
    /// Before each start, so that characters can take their roles.
    Event<Ref<Director>, Ref<Timeline>> OnBindTimelineTracks;
    Ref<SceneObject> KivoPosition() const { return _kivoPosition; }
    bool PlayTimeLine(Ref<Timeline> timeline) override;

private:
    void OnCreate() override;
    void LaunchBlock();

    Ref<SceneObject> _kivoPosition;

    BOOST_DESCRIBE_CLASS(BlockHasKivoTimeline, (GenericTimeLine), (), (), (_kivoPosition))
};

/// The staged beginning or end of a block: things move and turn, characters play a film, an oven bakes, all at once.
class JobSequence : public Component {
public:
    void PlaySequence(const Handler<>& onEnd) { Start(Play(onEnd)); }
    /// For calls from scenes.
    void Begin() { Start(Play(std::nullopt)); }
    Event<> OnBegin, OnComplete;

private:
    void OnDestroy() override;
    Routine Play(std::optional<Handler<>> onEnd);
    void PlayFilm();

    Ref<Component> _block;                          // whose characters play; a JobBlockInteger
    std::vector<Presentation::TweenMove> _tweenMoves;
    std::vector<Presentation::TweenRotate> _tweenRotates;
    JobTimeLineName _timeLineName{};
    Ref<Presentation::SpecialAnimation> _specialAnimation;
    Ref<KivCommon::SoundInfo> _line;                // said with OnComplete; it waits for the end, since each language takes its own time
    float _extraWaitingTime = 0;                    // after OnComplete
    bool _needWaitForFinish = false;                // before it, for the longest part
    std::vector<Tween> _cachedTweens;

    BOOST_DESCRIBE_CLASS(JobSequence, (Component), (Begin, OnBegin, OnComplete), (), (_block, _tweenMoves, _tweenRotates, _timeLineName, _specialAnimation, _line, _extraWaitingTime, _needWaitForFinish))
};

}
