#pragma once
#include "IKivStarterInitializable.h"
#include "engine/video/VideoPlayer.h"

/// The film before the game. It fills the screen; on a high one it is a band across the middle.
class KivStarterVideo : public Component, public IKivStarterInitializable {
public:
    static constexpr float VideoSkipTargetTime = 7;             ///< where the film comes to its end

    Event<> OnComplete, OnInterrupted;

    void Initialize() override;
    void Play() { videoPlayer->Play(); }
    /// On to the film's end.
    void Skip();
    /// Gives it up.
    void Interrupt();
    void DisableVideo() { videoFrame->SetActive(false); }
    /// While it is seen.
    bool CanBeInterrupted() const { return canBeInterrupted; }

private:
    void OnUpdate() override;
    void Prepared() { canBeInterrupted = true; }
    void Ended();
    void Failed(const std::string& problem);
    Routine Finish(bool isComplete);

    Ref<SceneObject> videoFrame;                    // cuts the film
    Ref<VideoPlayer> videoPlayer;
    Ref<VideoClip> videoClipEnglish, videoClipChinese;
    bool canBeInterrupted = false;

    BOOST_DESCRIBE_CLASS(KivStarterVideo, (Component), (), (), (videoFrame, videoPlayer, videoClipEnglish, videoClipChinese))
};
