#include "Game.h"
#include "app/SceneManager2.h"
#include "app/LocalizationCustom.h"
#include "data/SaveData.h"
#include "play/Score.h"
#include "play/StageModeManager.h"
#include "stage/StageData.h"
TEST(ZLook, Result) {
    LoadScene("Start");
    const char* language = getenv("LOOK_LANGUAGE");
    if (language) {
        LocalizationCustom::SetLanguage(language, LocalizationCustom::LocalizeType::Normal);
        LocalizationCustom::SetLanguage(language, LocalizationCustom::LocalizeType::Button);
    }
    const std::string what = getenv("LOOK") ? getenv("LOOK") : "clear", out = getenv("LOOK_OUT") ? getenv("LOOK_OUT") : "/tmp/w/look";
    SceneManager2::To("Stage");
    WaitForScene("Stage");
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "clear");
    Invoke("ReadyWindow", "EndPaper");
    Invoke("ReadyWindow", "Play");
    Steps(200);
    auto& play = Get<StageModeManager>("StageModeManager");
    Get<Score>("/Header/Score").currentValue = 18250;
    int shots = 0;
    auto shot = [&] { SavePicture(out + std::to_string(shots++) + ".png"); };
    if (what == "clear") {
        play.resultFlag = true;
        play.OpenClear();
        for (int steps : {9, 70, 80, 130, 45, 30, 60, 80}) { Steps(steps); shot(); }
    } else {
        play.resultFlag = true;
        play.ContinueAnimation();
        Steps(20); shot(); Steps(110); shot();
        Tap("Continue/Frame/Content/No");
        Steps(60); shot(); Steps(180); shot();
    }
}
TEST(ZLook, Meter) {
    LoadScene("Start");
    printf("max %d cur %d next %d\n", SaveData::instance->levelMax, bool(SaveData::instance->currentLevel), bool(SaveData::instance->nextLevel));
    SceneManager2::To("Stage");
    WaitForScene("Stage");
    WaitUntil([] { return !SceneManager2::instance->isChanging(); }, "clear");
    Invoke("ReadyWindow", "EndPaper");
    Invoke("ReadyWindow", "Play");
    Steps(60);
    auto& play = Get<StageModeManager>("StageModeManager");
    play.resultFlag = true;
    play.OpenClear();
    for (int i = 0; i < 60; i++) { Steps(10); printf("%d %s %s | ", i, Show("/Result/Card/Meter", "ratio").c_str(), Show("/Result/Card/Meter/Fill", "fillAmount").c_str()); }
}
