/*
 * Drives a navigator through short strings of requests and compares the trace it leaves. The
 * fixture is itself the listener, so its notes on moves and the starting and cleaning of steps end
 * up in order in one HEARD. In the trace a>b is a move forward, b<c a move back from c to b, -
 * stands for no step, and a' for a cleaned step.
 */
#include "engine/core/World.h"
#include "game/core/steps/StepNavigator.h"
#include <gmock/gmock.h>

using namespace KivoWorld::Core::StepManagement;

static std::string HEARD;

struct Chapter : Step {
    const std::string name;
    explicit Chapter(std::string name) : name(std::move(name)) {}
    void StartStepImplementation() override { HEARD += name + " "; }
    void CleanStep() override { HEARD += name + "' "; }
};

class Navigator : public testing::Test, public IStepNavigatorListener {
protected:
    Navigator() {
        HEARD.clear();
        Log::SetSink([this](const Log::Line& line) { errors += line.kind >= Log::ERROR; });
    }
    ~Navigator() override { Log::SetSink({}); }
    // The cast holds because the steps of these tests come from Chapters, which makes nothing but
    // Chapter.
    static std::string Name(const Ref<Step>& step) { return step ? static_cast<Chapter&>(*step).name : "-"; }
    void DoStepForward(Ref<Step> currentStep, Ref<Step> nextStep) override { HEARD += Name(currentStep) + ">" + Name(nextStep) + " "; }
    void DoStepBackward(Ref<Step> currentStep, Ref<Step> nextStep) override { HEARD += Name(nextStep) + "<" + Name(currentStep) + " "; }
    static std::vector<std::unique_ptr<Step>> Chapters(const std::string& names) {
        std::vector<std::unique_ptr<Step>> steps;
        for (const char name : names) steps.push_back(std::make_unique<Chapter>(std::string(1, name)));
        return steps;
    }

    World world;
    int errors = 0;
};

/// Each letter is a request: n(ext), p(revious), a number to jump to, f(inish the present step), or a frame (.).
TEST_F(Navigator, Moves) {
    // Leaving a running step by Next, Previous or Jump waits for the next frame, and further
    // requests before it are refused with an error: 0nn. moves once and logs one. FinishStep moves
    // on at once, even while a request waits, so 0nf. goes two steps, from a to c. A jump is told
    // as a forward move, even from b to a.
    const struct { const char *requests, *heard; int errors; } cases[] = {
        {"0fff", "a a>b b b>c c c>- ", 0},
        {"n.n.n.n.n.f", "a a>b b b>c c c>- a a>b b ", 0},
        {"2p.p.p.p.", "c b<c b a<b a -<a ", 0},
        {"p0p.p", "a -<a ", 0},
        {"0nn.", "a a>b b ", 1},
        {"0n2p.", "a a>b b ", 2},
        {"39", "", 2},
        {"1.0.0.", "b b>a a a>a a ", 0},
        {"0nf.", "a a>b b b>c c ", 0},
    };
    for (const auto& one : cases) {
        HEARD.clear();
        errors = 0;
        StepNavigator navigator(*this, Chapters("abc"));
        for (const char* request = one.requests; *request; ++request) {
            if (*request == 'n') navigator.Next();
            else if (*request == 'p') navigator.Previous();
            else if (*request == 'f') navigator.CurrentStep()->FinishStep();
            else if (*request == '.') world.Frame();
            else navigator.Jump(*request - '0');
        }
        EXPECT_EQ(HEARD, one.heard) << one.requests;
        EXPECT_EQ(errors, one.errors) << one.requests;
    }
}

TEST_F(Navigator, CleansAllAndCanBeEmptyOrEndWhileAStepIsInterrupted) {
    StepNavigator(*this, {}).Next();
    {
        StepNavigator navigator(*this, Chapters("ab"));
        navigator.Clean();
        navigator.Next();
        // This request still waits for a frame when the navigator is destroyed. It has to die with
        // it, so b is not started.
        navigator.Next();
    }
    world.Frame();
    EXPECT_EQ(HEARD, "a' b' a ");
}
