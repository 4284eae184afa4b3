#include "app/TitleManager.h"

#include "app/AndroidButtonDialogQuit.h"
#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Input.h"
#include "net/DiamondShop.h"

COMPONENT(TitleManager)

void TitleManager::OnStart() {
    SoundManager::PlayBGM("BgmCage");
    MainManager::Tell(MainManager::Moment::Title);
    UpdateSNS();
    if (SaveData::instance && SaveData::instance->unreadable()) {
        unreadable->Open();
    }
}

void TitleManager::OnStep() {
    UpdateSNS();
    const bool leaving = SceneManager2::instance && SceneManager2::instance->isChanging();
    auto& quit = Velm::Android::AndroidButtonDialogQuit::instance;
    if (quit && !leaving && Input::WentUp(Key::Back) && !MessageWindow::GoBack()) {
        quit->Show();
    }
}

void TitleManager::UpdateSNS() {
    twitterButton->active(!DiamondShop::TwitterURL().empty());
    facebookButton->active(!DiamondShop::FacebookURL().empty());
}

void TitleManager::TouchToStart() {
    SceneManager2::To("Cage");
    SceneChangeFlag = true;
}

void TitleManager::ClickTwitter() { Device::Current().OpenLink(DiamondShop::TwitterURL()); }
void TitleManager::ClickFacebook() { Device::Current().OpenLink(DiamondShop::FacebookURL()); }
