// The buttons that lead out of a play: those of its result, of its pause. One of them acts, however many fingers press them.
#pragma once

#include "play/StagePart.h"

class StageExits : public StagePart {
public:
    [[maybe_unused]] void Retry();
    void RetryMenu();                                  // the pause's: the same stage again
    void RetryCity();                                  // on to the next stage
    void RetrySameStage();
    void ReturnHome();
    void StageBack();

    // ---- set in the scene
    Link<SceneObject> startAgain;                      // the pause's button
    std::vector<Link<SceneObject>> besides;            // above and below it

    FIELDS(StageExits, startAgain, besides)
    CALLS(StageExits, Retry, RetryMenu, RetryCity, RetrySameStage, ReturnHome, StageBack)

    void Begin() override;

private:
    void Leave(const std::string& scene);
    bool retryFlag = false;                            // a change of scene is under way
};
